/// <summary>Which buildings a search takes.</summary>
public enum EnumFNBtype
{
    All = 0,
    NoVillages = 1,
}
