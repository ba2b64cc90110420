namespace Oathfield.Scenes;

/// <summary>For a conversation the camera looks over the player's shoulder, with the speaker beside the page.</summary>
internal sealed class CloseUp(sc_game game) : Component
{
    /// <summary>The rig looks straight at the speaker; the lens turns so many degrees from him, as the page fills the right.</summary>
    private const float Aside = 9;
    private const float Dip = 5;
    private const float Ease = 5;

    /// <summary>Whoever stands this near to the line from the lens to the speaker would fill the picture.</summary>
    private const float Clearance = 0.8f;

    private readonly ClassCameraType shoulder = new()
    {
        name = "conversation",
        type = EnumCameraType.TPS,
        target_type = EnumCameraTargetType.man,
        zoom = 42,
        distance = -1.7f,
        height = 1.6f,
        flang = 0.55f,
        ray_offset = 0.2f,
    };

    private readonly List<Renderer> hidden = [];
    private float share;

    protected override void OnFrame()
    {
        var (rig, player, speaker) = (game.script_camera!, game.script_man, game.script_windows!.script_man_talk);
        bool talking = game.script_windows.current_window == EnumWindow.dialog && player.Alive() && speaker.Alive();
        if (talking && rig.camera_type.type == EnumCameraType.TPS)
        {
            rig.camera_type = shoulder;
        }
        else if (rig.camera_type == shoulder)
        {
            rig.camera_type = rig.camera_type_man[rig.index];
        }

        if (talking)
        {
            player!.RotateTo((speaker!.Entity.Position - player.Entity.Position).Heading, 1);
        }

        share = Maths.Lerp(share, talking ? 1 : 0, Ease * Time.Delta);
        rig.camera_main_transform.LocalEuler = new Vector3(Dip, Aside, 0) * share;

        hidden.ForEach(part => WindowKit.Enable(part, true));
        hidden.Clear();
        if (talking)
        {
            HideBystanders(rig.camera_main_transform.Position.WithY(0), speaker!);
        }
    }

    private void HideBystanders(Vector3 lens, sc_bot_town speaker)
    {
        var sight = speaker.Entity.Position.WithY(0) - lens;
        foreach (var person in game.man.Where(person => person.Alive() && person != game.script_man && person != speaker.script_man))
        {
            var offset = person.Entity.Position.WithY(0) - lens;
            float along = Vector3.Dot(offset, sight) / sight.LengthSquared();
            if (along < 1 && Vector3.Distance(offset, sight * MathF.Max(along, 0)) < Clearance)
            {
                hidden.AddRange(person.Entity.GetAllInChildren<Renderer>().Where(part => part.Enabled));
            }
        }

        hidden.ForEach(part => part.Enabled = false);
    }
}
