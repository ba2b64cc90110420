namespace Oathfield.Tests;

public class MenuStagingTests
{
    [Fact]
    public void TheDollyWrapsAndTheCorridorLosesNoBlockInALongStep()
    {
        using var stage = new Stage();
        var dolly = new Entity("Dolly") { Position = new(0, 0, 199.95f) }.Add(new sc_menu_camera { speed = 6 });
        var corridor = new Entity("Corridor");
        var (block, ground) = (corridor.AddChild("Block", new(0, 0, -49)), corridor.AddChild("Ground", new(0, 0, -49)));
        corridor.Add(new sc_menu_location { speed = 180, block = [block], ground = ground });
        stage.Tick();

        Assert.Equal(0.05f, dolly.Entity.Position.Z, 0.001f);
        Assert.Equal(150, block.Position.Z, 0.001f);
        Assert.Equal(-2, ground.Position.Z, 0.001f);
    }

    [Fact]
    public void ThePresetDecidesFireLightAndSnow()
    {
        using var stage = new Stage();
        var ambience = Scenes.MenuBackdrop.Build();
        (ambience.particle_snow, ambience.max_particles) = (new Entity("Snow").Add<ParticleSystem>(), 7);

        ambience.SetQuality(new ClassQuality { rain_snow = 2 });
        Assert.Equal((true, false, 14, 6f),
            (ambience.fire!.Active, ambience.fire_light!.Enabled, ambience.particle_snow.MaxParticles, ambience.particle_snow.Rate));
        ambience.SetQuality(new ClassQuality { post_process = true });
        Assert.Equal((false, true, false), (ambience.fire.Active, ambience.fire_light.Enabled, ambience.particle_snow.Entity.Active));
    }
}
