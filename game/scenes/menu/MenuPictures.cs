namespace Oathfield.Scenes;
internal static class MenuPictures { public static void OrderAll(sc_info_simple lists) { } }
