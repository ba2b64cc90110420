// A row by its name, as in language[TownText.Market]. The names of each table's rows stand in the folder rows.
public partial class sc_language
{
    public string this[CaptionText row] => GetText(captions, (int)row);
}
