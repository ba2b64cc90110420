using Oathfield.Art.Skinning;
using static Oathfield.Scenes.MenuParts;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

/// <summary>The layouts of the two forms of the choice of a save slot.</summary>
internal static class SlotPages
{
    private const int LongestName = 20;
    private const int HardestDifficulty = 4;

    private static sc_main_menu Manager => sc_main_menu.instance;

    [Resource(MenuScene.Folder + "save-slots")]
    private static Entity Slots()
    {
        var screen = Ui.Screen("Save slots").Shade();
        var window = screen.Root.Add<wn_save_slots>();
        var page = screen.Window(Title(texts => texts[Manager.new_game ? MainMenuText.NewGame : MainMenuText.ContinueGame]), 960, 640,
            window.Back);
        var (back, _, next) = Footer(page);
        back.Button(BackWord, window.Back, "left");
        window.txt_button_play = next.Button("", window.Play, "crown", main: true).Entity.GetInChildren<UiText>()!;
        var rows = page.Left(420, 28).Panel(Ground.Well).Rows(sc_info.SlotCount, 4);
        window.save_slots = [.. rows.Select((row, number) => Row(row, number, window))];

        Follow(Framed(page.Top(248, 4)), () => WorldOf(window.current_slot).res_image.path);
        window.txt_info = page.Bottom(48, 0).Paragraph(size: 17, align: Align.Center);
        window.txt_info.Font = Typeface.Strong;
        page.Top(32, 4).Strong(Title(texts => sc_menu_mod.NameOf(WorldOf(window.current_slot), texts)), 20, Align.Center);
        var form = page.Group("Campaign");
        window.slot_params = form.Entity;
        window.if_name = form.Line(Title(texts => texts[ButtonText.Name]), 0.65f).Input(maxLength: LongestName);
        window.if_clan = form.Line(Title(texts => texts[ButtonText.State]), 0.65f).Input(maxLength: LongestName);
        window.txt_difficulty = form.Top(28, 0).Text();
        window.slider_difficulty = form.Top(28).Slider(0, HardestDifficulty);
        Rename(screen.Layer("Rename"), window);
        return screen.Root.Add(new HotKey(Key.Enter, () => (window.slot_edit.Active ? window.ApplySlot : (Action)window.Play)())).Entity;
    }

    /// <summary>The world that is about to begin, or the one that the slot was played in.</summary>
    private static ClassMenuMod WorldOf(int slot)
    {
        var set = Manager.new_game ? Manager.script_info_simple.current_mod : (EnumMod)Prefs.GetInt(PrefKey.OfSlot(slot, PrefKey.World));
        return Manager.mods.Find(world => world.mod == set) ?? Manager.mods[0];
    }

    private static ui_save_slot Row(Area row, int number, wn_save_slots window)
    {
        row.Right(row.Height, 4).IconButton("scroll", () => window.EditSlot(number));
        var room = row.Clickable("skin/row", () => window.SelectSlot(number), out _);
        var slot = room.Entity.Add(new ui_save_slot { img_select = room.Image("skin/white", Palette.Gold.WithAlpha(0.6f)) });
        slot.img_select.Enabled = false;
        Follow(room.Left(44).Middle(28, 28).Image(), () => new SaveSlot(number).IsUsed ? "crown" : "");
        slot.txt_name = room.Strong(size: 18);
        slot.txt_name.RichText = false;
        return slot;
    }

    private static void Rename(Area layer, wn_save_slots window)
    {
        window.slot_edit = layer.Root;
        var page = layer.Shade().Window(Title(texts => texts[ButtonText.Name]), 520, 220, window.Back);
        var (back, _, next) = Footer(page);
        back.Button(Menu(MenuText.Cancel), window.Back, "cross");
        next.Button(Menu(MenuText.Ready), window.ApplySlot, "check", main: true);
        window.if_edit_slot = page.Middle(page.Width, 40).Input(maxLength: LongestName, ended: _ =>
        {
            if (Input.Pressed(Key.Enter))
            {
                window.ApplySlot();
            }
        });
    }

    [Resource(MenuScene.Folder + "slot-list")]
    private static Entity SlotList()
    {
        var screen = Ui.Screen("Slot list").Shade();
        var page = screen.Window(Title(texts => texts[MainMenuText.ContinueGame]), 880, 570, Manager.Back);
        var (back, _, next) = Footer(page);
        var window = new sc_menu_save_slots
        {
            script_menu = Manager,
            script_language = Manager.language,
            but_back = back.GuiButton(BackWord, icon: "left"),
            but_play = next.GuiButton("", icon: "crown", main: true),
            slots_list = page.Left(380, 28).GuiList<gui_list>(),
            input_label = page.Top(38, 24).GuiField(),
            label_info = page.Bottom(64).GuiLabel(size: 17, align: Align.Center, wrap: true),
            tex_difficulty = [.. ((string[])["food", "dagger", "sword", "crown", "skull"]).Select(Ui.Picture)],
        };
        var form = page.Group("Campaign");
        window.set_params = form.Entity;
        window.input_name = form.Line(Title(texts => texts[ButtonText.Name]), 0.65f).GuiField();
        window.input_clan = form.Line(Title(texts => texts[ButtonText.State]), 0.65f).GuiField();
        window.slider_difficulty = form.Top(52, 16).GuiSlider(0, HardestDifficulty);
        window.slider_difficulty.draw_value = false;
        window.lab_difficulty = form.Middle(96, 96).GuiPicture();
        return screen.Root.Add(window).Entity;
    }
}
