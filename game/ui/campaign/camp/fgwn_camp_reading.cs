/*
 * Raises the read share of the chosen book while the army camps, and pays out its skills at the
 * end. AddBooks lists the books carried and settles the choice, Work follows a new choice and adds
 * progress, and ReadedBook gives the reward. Progress and the read mark belong to the kind of
 * book, looked up by type2, so copies share them.
 */
using Oathfield.Campaign;

/// <summary>Reading in camp. A kind of book teaches its skills once, however many copies of it are read.</summary>
public class fgwn_camp_reading : CampActivity
{
    private const int Shelf = (int)EnumInventoryType.Other;
    private const int BookType = (int)EnumObjectType.Books;

    public List<ClassInventoryItem> books = [];
    public ui_list list_books;

    /// <summary>The catalogue's entry for the book in hand.</summary>
    public ClassObject? Volume => books.ElementAtOrDefault(Chosen) is { } book ? script_info.objects[book.index] : null;

    /// <summary>
    /// A position in books, not a catalogue number.
    /// </summary>
    private ref int Chosen => ref script_info.save_info.camp_book;

    public override void Activate()
    {
        list_books.script_info = script_info;
        // Without a book Work never draws the bar, so it is emptied here.
        WindowKit.ScaleBar(bar, 0);
        Entitle(language[CampaignText.Reading], language[CampaignText.ReadShare]);
        AddBooks();
    }

    public void AddBooks()
    {
        books = script_info.CheckTypesInInventory(Shelf, BookType);
        list_books.Clear();
        foreach (var (row, book) in books.Index())
        {
            var listed = script_info.objects[book.index];
            list_books.AddElement(row, PictureOf(book), language.object_name[listed.name_index], script_info.book[listed.type2].process, 0);
        }

        // The saved choice may outlast its book: 2 becomes 1 when two books are left. The inner
        // Max keeps the bounds at 0 to 0 for an empty list, where Math.Clamp would otherwise
        // throw.
        Chosen = Math.Clamp(Chosen, 0, Math.Max(books.Count - 1, 0));
        list_books.Select(Chosen);
    }

    public void ReadedBook()
    {
        if (Volume is not { } volume)
        {
            return;
        }

        var book = script_info.book[volume.type2];
        book.readed = true;
        Report(ReportText.BookRead, InfoColour.Success);
        script_global_game.AddSkillScore(book.skill_first, (int)volume.info[0]);
        if (book.skill_second != EnumSkill.None)
        {
            script_global_game.AddSkillScore(book.skill_second, (int)volume.info[0]);
        }

        audio_source.Play();
    }

    protected override void Work(float seconds)
    {
        if (list_books.selected)
        {
            (list_books.selected, Chosen) = (false, list_books.select_index);
        }

        if (Volume is not { } volume)
        {
            return;
        }

        var book = script_info.book[volume.type2];
        WindowKit.ScaleBar(bar, book.process);
        list_books.slot[Chosen].SetBar0(book.process);
        if (book.process >= 100)
        {
            return;
        }

        int intelligence = script_global_game.player.GetBaseSkill(EnumBaseSkill.Intellect);
        // Intellect 40 gives 1 percent a second, so 100 seconds for a book; Intellect 0 still
        // gives 0.2.
        book.process = MathF.Min(book.process + seconds * (intelligence / 50f + 0.2f), 100);
        if (book.process >= 100 && !book.readed)
        {
            ReadedBook();
        }
    }
}
