using Oathfield.Art.Skinning;

namespace Oathfield.Scenes;

/// <summary>Every widget in every state, page by page, to look at and to try.</summary>
[Scene("Widgets")]
public sealed partial class WidgetsScene : Scene
{
    public override void Build()
    {
        var screen = Ui.Screen("Widgets");
        screen.Backdrop("skin/oak");
        ShowCanvas(screen.Window("Widgets", 1200, 660, App.Quit));
    }

    private static void ShowCanvas(Area page)
    {
        var form = page.Left(420, 24);
        form.Top(34, 0).Left(320).Tabs(null, "Picture", "Sound", "Keys");
        form = form.Panel(Ground.Well, 16);
        form.Line("Name").Input("Wulfstan", 20);
        form.Line("Brightness").Slider(0, 100).Value = 55;
        form.Line("Full screen").Toggle(on: true);
        form.Line("Shadows").DropDown(null, "Off", "Hard", "Soft");
        form.ScrollingText("ศัตรูข้ามแม่น้ำแล้วปิดประตูเมืองและส่งพลธนูขึ้นกำแพงศัตรูข้ามแม่น้ำแล้วปิดประตูเมืองและส่งพลธนูขึ้นกำแพง");
        var side = page.Right(280, 24).Panel(Ground.Board);
        side.Heading("Aldermoor Spears");
        var arms = side.Top(100).Columns(3);
        arms[0].Image("arms/4");
        arms[1].Image("banners/4");
        arms[2].Image("flags/4");
        side.Top(12).Bar(Palette.Blood).Fill = 0.6f;
        side.Top(24).Count("money", "2 310");
        side.Top(56).Left(56).Slot("sword");
        side.Top(56).Left(56).IconButton("bow", ground: "skin/disc");
        side.Bottom(44).Button("Promote", icon: "star", main: true);
        side.Bottom(44).Button("Disband", icon: "cross").Interactable = false;
        var list = page.Panel(Ground.Well).List();
        for (var i = 0; i < 30; i++)
        {
            var row = Ui.Element("Row", 400, 40, i > 3 ? Ground.Board : Ground.Page);
            row.AsButton(i > 3 ? "skin/plank" : "skin/row").Selected = i is 1 or 5;
            row.Left(40).Inset(4).Image("sword");
            row.Text("Name");
            row.Root.SetParent(list.Content.Entity, false);
        }
    }
}
