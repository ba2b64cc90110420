using Oathfield.Campaign;

namespace Oathfield.Scenes;

/// <summary>The building markers of each content set, in one group for each clan.</summary>
public static class CampaignBuildings
{
    [Resource("campaign/buildings/*")]
    private static Template? Of(string name) =>
        CampaignLand.SetNamed(name) is { } set ? new(name, () => Build(set)) : null;

    private static Entity Build(EnumMod set)
    {
        var root = new Entity("Buildings");
        var survey = Survey.Of(set);
        root.Add<sc_add_global_builds>();
        foreach (var realm in CampaignPlaces.Read(set).Places.GroupBy(place => place.Unit.clan))
        {
            var region = root.AddChild($"{(EnumClanName)realm.Key}");
            foreach (var place in realm)
            {
                var marker = region.AddChild(place.Unit.name, survey.On(place.Spot));
                place.Build.landscape_point = marker;
                marker.Add(new sc_global_build_set { unit = place.Unit, build = place.Build });
                marker.Add(new sc_point_radius { radius = place.Radius });
            }
        }

        return root;
    }
}
