using Oathfield.Content;

namespace Oathfield.Campaign;

/// <summary>One town, castle, village or port, with the records that its marker holds.</summary>
public sealed class Place
{
    public Vector3 Position;
    public int Radius;
    public ClassGlobalMapUnit Unit = new();
    public ClassGlobalBuild Build = new();

    public Vector2 Spot => new(Position.X, Position.Z);
}

/// <summary>A road between two places, by their positions in the list.</summary>
public sealed class Road
{
    public int From;
    public int To;
}

/// <summary>A square of open land that idle lords roam.</summary>
public sealed class WanderArea
{
    public Vector2 Centre;
    public float HalfSide;
}

/// <summary>What people have built on the land of one campaign.</summary>
public sealed class CampaignPlaces
{
    public List<Place> Places = [];
    public List<Road> Roads = [];
    public List<WanderArea> WanderAreas = [];

    public static string FileOf(EnumMod set) => $"{Catalogue.Folder}/places/{set}.json";

    /// <summary>Records of their own at every reading.</summary>
    public static CampaignPlaces Read(EnumMod set) => ContentJson.Read<CampaignPlaces>(FileOf(set));
}
