/// <summary>Takes the item lists of the shop window on its own object into fields where an author can read them.</summary>
public class ComanderCopyElement : Component, IAuthored
{
    /// <summary>The shop category to take.</summary>
    public int array_int_index;
    /// <summary>A copy of the category; the other two are the window's own lists.</summary>
    public int[]? array_int;
    public List<int> list_int = [];
    public ClassListInt[]? classList_int;

    public void CommandCopyArayInt() => Take(shop => array_int = [.. shop.objects[array_int_index].value], nameof(CommandCopyArayInt));

    public void CommandCopyListInt() => Take(shop => list_int = shop.objects[array_int_index].value, nameof(CommandCopyListInt));

    public void CommandCopyClassListInt() => Take(shop => classList_int = shop.objects, nameof(CommandCopyClassListInt));

    public void CommandPasteArrayInt() => Log.Info(nameof(CommandPasteArrayInt));

    public void CommandPasteListInt() => Log.Info(nameof(CommandPasteListInt));

    public void CommandPasteClassListInt() => Log.Info(nameof(CommandPasteClassListInt));

    private void Take(Action<gwn_shop_objects> copy, string command)
    {
        var shop = Get<gwn_shop_objects>();
        if (shop.Alive())
        {
            copy(shop);
        }

        Log.Info(command);
    }
}

/// <summary>Links the catalogue beside it to the profile object, for the commands that need both.</summary>
public class CommanderHelper : Component, IAuthored
{
    public sc_info_simple? script_info_simple;

    public void CommandSetAvatars()
    {
        if (Get<sc_info>().Alive())
        {
            Log.Info(nameof(CommandSetAvatars));
        }
    }
}

/// <summary>Keeps one clan's record at an author's hand.</summary>
public class sc_copy_clan : Component, IAuthored
{
    public ClassClan? clan;
}
