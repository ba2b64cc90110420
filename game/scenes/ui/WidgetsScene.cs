using Oathfield.Art.Skinning;

namespace Oathfield.Scenes;

/// <summary>Every widget in every state, page by page, to look at and to try. It speaks the language that is set.</summary>
[Scene("Widgets")]
public sealed partial class WidgetsScene : Scene
{
    private static readonly string[] Icons =
        ["sword", "axe", "mace", "spear", "bow", "crossbow", "shield", "helmet", "armour", "boots", "horse"];

    private static readonly Color[] Colors = [Color.Hex(0xF08A70), Color.Hex(0x8FB8F0), Color.Hex(0xA5D178), Palette.PaleGold];

    private Sample words;
    private sc_language language;
    private sc_info info;

    public override void Build()
    {
        language = CoreObjects.Language();
        CoreObjects.Settings();
        sc_info.instance = info = SampleCatalogue();
        words = Sample.In(Prefs.GetInt(PrefKey.Language));

        var screen = Ui.Screen("Widgets");
        screen.Backdrop("skin/oak");
        var window = screen.Window(words.Title, 1224, 672, App.Quit);
        (string Name, Action<Area> Fill)[] pages =
        [
            ("Canvas", ShowCanvas), ("Buttons", ShowButtons), ("Lists", ShowLists), ("Armies", ShowArmies),
            ("Grids", ShowGrids), ("Choosers", ShowChoosers), ("Battle", ShowBattle), ("Touch", ShowTouch),
            ("Helpers", ShowHelpers), ("Kit", ShowKit), ("Older", ShowOlder), ("States", ShowStates),
        ];
        var tabs = window.Top(34, 12);
        var groups = pages.Select(page => window.Group(page.Name)).ToArray();
        void Open(int page) => Array.ForEach(groups, group => group.Entity.Active = group == groups[page]);

        tabs.Tabs(Open, [.. pages.Select(page => (Words)page.Name)]);
        for (int i = 0; i < pages.Length; i++)
        {
            pages[i].Fill(groups[i]);
        }

        Open(0);
    }

    private static Sprite? Icon(int number) => Ui.Picture(Icons[number % Icons.Length]);

    private static Color Tint(int number) => Colors[number % Colors.Length];

    private static IEnumerable<T> Many<T>(int count, Func<int, T> make) => Enumerable.Range(0, count).Select(make);

    /// <summary>A few items and soldiers. Its object is never active, so no saved game is read or written.</summary>
    private sc_info SampleCatalogue() => new Entity("Samples") { Active = false }.Add(new sc_info
    {
        language = language,
        objects = [.. Many(20, i => new ClassObject
        {
            image_res = "icons/" + Icons[i % Icons.Length],
            condition_type = (EnumObjectConditionType)(i % 2),
            newest = i == 4,
            purchase = i == 7,
            dellete = i == 9,
        })],
        clan = [.. Many(3, i => new ClassClan
        {
            color = Tint(i),
            nation = "Townsman",
            units = [.. Many(8, type => new ClassGlobalUnit
            {
                soldier_type = (EnumSoldierTypes)type,
                nation = (EnumUnitNation)i,
                next_solder = [1],
            })],
        })],
    });

    private string Named(int number) => words.Names[number % words.Names.Length];

    private void ShowCanvas(Area page)
    {
        var form = page.Left(420, 24).Panel(Ground.Well, 16);
        form.Line(Named(0)).Input(Named(1), 20);
        form.Line(Named(1)).Input(content: FieldContent.Password).Text = "secret";
        form.Line(Named(2)).Slider(0, 100).Value = 55;
        form.Line(Named(3)).Slider(0, 100).Interactable = false;
        form.Line(Named(0)).Toggle(words.Attack, on: true);
        form.Line(Named(1)).Toggle(words.Retreat).Interactable = false;
        form.Line(Named(2)).DropDown(null, [.. Many(12, Named)]);
        form.Top(12).Rule();
        form.ScrollingText(string.Join(' ', Many(8, _ => words.Sentence)));
        ShowBoard(page.Right(300, 24).Panel(Ground.Board));

        var cells = page.Bottom(152).Panel(Ground.Well).Grid(56, 56);
        var rows = page.Panel(Ground.Well).List();
        for (int i = 0; i < 30; i++)
        {
            var row = Ui.Element("Row", 340, 40, i > 3 ? Ground.Board : Ground.Page);
            row.AsButton(i > 3 ? "skin/plank" : "skin/row").Selected = i is 1 or 5;
            row.Left(40).Inset(5).Image().Sprite = Icon(i);
            row.Text(Named(i));
            row.Root.SetParent(rows.Content.Entity, false);

            var cell = Ui.Element("Cell", 56, 56);
            cell.AsButton("skin/slot").Selected = i == 2;
            cell.Inset(7).Image().Sprite = Icon(i);
            cell.Root.SetParent(cells.Content.Entity, false);
        }
    }

    private void ShowBoard(Area side)
    {
        side.Heading(Named(1));
        var arms = side.Top(96).Columns(4);
        string[] pictures = ["arms/4", "banners/4", "flags/4", "initials/1"];
        for (int i = 0; i < arms.Length; i++)
        {
            arms[i].Image(pictures[i]);
        }

        side.Top(14).Bar(Palette.Blood).Fill = 0.6f;
        side.Top(14).Bar(Palette.Gold).Entity.LocalScale = new Vector3(0.35f, 1, 1);
        side.Top(24).Count("money", "2 310");
        var buttons = side.Top(56).Columns(4);
        buttons[0].Slot("sword");
        buttons[1].IconButton("bow");
        buttons[2].IconButton("horse", ground: "skin/disc");
        buttons[3].Seal(null);
        side.Bottom(44).Button(words.Attack, icon: "attack", main: true);
        side.Bottom(44).Button(words.Retreat, icon: "follow");
        side.Bottom(44).Button(words.Retreat, icon: "cross").Interactable = false;
    }

    private void ShowButtons(Area page)
    {
        var columns = page.Columns(3, 24);
        var (buttons, inputs, labels) = (columns[0], columns[1], columns[2]);
        buttons.Top(44).GuiButton(words.Attack, icon: "attack", main: true);
        buttons.Top(44).GuiButton(words.Retreat, icon: "follow");
        buttons.Top(44).GuiNewButton(words.Retreat);
        buttons.Top(44).GuiActiveButton(words.Attack).pressed = true;
        var small = buttons.Top(56).Columns(6);
        small[0].GuiButton(icon: "settings");
        small[1].GuiPictureButton("chat").select = true;
        small[2].GuiPictureButton("star");
        small[3].GuiSlot("helmet");
        small[4].GuiSlot().blocked = true;
        var slot = small[5].GuiSlot();
        (slot.texture, slot.pressed) = (Icon(0), true);

        var scrolling = buttons.GuiScrolling(520);
        for (int i = 0; i < 10; i++)
        {
            scrolling.Top(44).GuiButton(Named(i));
        }

        inputs.Top(34).GuiField(Named(0));
        inputs.Top(34).GuiField().text = "<color=red>Wulfstan</color>";
        inputs.Top(34).GuiToggle(Named(1)).pressed = true;
        inputs.Top(34).GuiToggle(Named(2));
        inputs.Top(44, 16).GuiSlider(0, 100, " %").value = 40;
        inputs.Top(40).GuiDropDown().names.AddRange(Many(12, Named));
        inputs.GuiChat()
            .element.AddRange(Many(12, i => new ClassGLS { text = i % 3 == 0 ? words.Sentence : Named(i), color = Palette.Cream }));

        labels.Top(28).GuiLabel(Named(0), 20, font: Typeface.Strong);
        labels.Top(24).GuiNewLabel($"<color=#A5301FFF>{Named(1)}</color> <{Named(2)}>");
        labels.Top(48).GuiText(words.Sentence);
        labels.Top(22).GuiBar(Palette.Blood, "64 / 100").count_1 = 64;
        labels.Top(22).GuiBar(Palette.Leaf, Named(3));
        labels.Top(100).GuiBox(words.Sentence);
        labels.Top(56).Left(56).GuiPicture("catapult").rotate = 20;
        labels.GuiScrollingBox(string.Join(' ', Many(8, _ => words.Sentence)));
    }

    /// <summary>The grounds of all controls in every look, without a hand to bring them about.</summary>
    private static void ShowStates(Area page)
    {
        Look[] looks = [Look.Normal, Look.Hovered, Look.Pressed, Look.Disabled, Look.Selected];
        var columns = page.Columns(looks.Length, 16);
        foreach (var (look, column) in looks.Zip(columns))
        {
            column.Top(28).Strong(look.ToString(), align: Align.Center);
            foreach (string wide in new[] { "button", "tab", "row", "plank", "field" })
            {
                column.Top(40, 16).Image("skin/" + wide).Look = look;
            }

            string[] small = ["slot", "cell", "disc", "seal", "toggle", "ticked", "handle", "arrow"];
            var cells = column.Rows(4).SelectMany(row => row.Columns(2));
            foreach (var (i, cell) in cells.Index())
            {
                (i < 4 ? cell.Middle(48, 48) : cell.Middle(28, 28)).Image("skin/" + small[i]).Look = look;
            }
        }
    }

    /// <summary>A few words in the languages that strain a layout most.</summary>
    private sealed record Sample(string Title, string Attack, string Retreat, string Sentence, params string[] Names)
    {
        public static Sample In(int language) => language switch
        {
            1 => new("Оружейная", "Атака", "Отступить", "Враг перешёл реку. Закройте ворота и отправьте лучников на стены!",
                "Всадники марки", "Копейщики Олдермура", "Старая дружина", "Горные лучники"),
            2 => new("军械库", "进攻", "撤退", "敌军已经渡过河流。关闭城门，派弓箭手上城墙，不要让任何人通过！", "边境骑兵", "长矛兵", "老兵连", "山地弓箭手"),
            6 => new(Turned("مستودع السلاح"), Turned("هجوم"), Turned("انسحاب"),
                Turned("عبر العدو النهر. أغلقوا الأبواب وأرسلوا الرماة إلى الأسوار!"),
                Turned("فرسان الحدود"), Turned("حملة الرماح"), Turned("السرية القديمة"), Turned("رماة التلال")),
            8 => new("Rüstkammer", "Angreifen", "Rückzug",
                "Der Feind hat den Fluss überquert. Schließt die Tore und schickt die Bogenschützen auf die Mauern!",
                "Reiter der Grenzmark", "Speerträger von Erlenmoor", "Alte Gefolgschaft", "Hochlandbogenschützen"),
            _ => new("Armoury", "Attack", "Retreat", "The enemy has crossed the river. Close the gates and send the archers to the walls!",
                "Riders of the March", "Aldermoor Spears", "Old Company", "Hill Bowmen"),
        };

        /// <summary>Strings hold Arabic back to front.</summary>
        private static string Turned(string text) => ReadingOrder.Turn(text);
    }
}
