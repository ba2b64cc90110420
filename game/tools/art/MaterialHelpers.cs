/*
 * Repaints materials in bulk from settings held in public fields, through two tools that share the
 * Repaint method of their base class. One walks its own list of materials and can also hand out
 * textures by position or reset splat layers; the other searches beneath the children of its
 * entity for meshes and repaints their materials. The chosen type governs both: it names the
 * shader, and where it names none, Repaint returns false and leaves the material untouched.
 */
using Oathfield.Tools;

namespace M_Tools;

public enum EnumMaterialType
{
    LegasyDefuse,
    LegasySpecular,
    Standard,
    Unlit,
    Transparent,
    TransparentCutout,
    QR_LegasyDefuse,
    QR_LegasySpecular,
    QR_SplatMapSetSimpleTextures,
}

/// <summary>Rewrites a list of materials, or gives splat materials plain layers that show where each is painted.</summary>
public class sc_materials_helper : MaterialHelper
{
    private const int SplatLayers = 8;

    /// <summary>A label for the author.</summary>
    public string NAME = "";
    public bool set_textures;

    /// <summary>Each for the material at the same place of the list.</summary>
    public Texture?[] textures = [];
    public Texture?[] textures_normal = [];
    public Material?[] materials = [];

    [Replayed]
    public void SetMaterials()
    {
        foreach (var (i, material) in materials.Index())
        {
            // A gap is skipped but still counted, so the textures after it stay paired with their
            // materials.
            if (material is null)
            {
                continue;
            }

            // This type never reaches Repaint, so the shader, colour and texture settings have no
            // effect on it.
            if (type == EnumMaterialType.QR_SplatMapSetSimpleTextures)
            {
                ResetSplats(material);
            }
            else if (Repaint(material, set_shader) && set_textures)
            {
                // A list shorter than the materials yields null here, and SetTexture then keeps
                // the texture that the material has.
                SetTexture(material, "_MainTex", textures.ElementAtOrDefault(i));
                SetTexture(material, "_NormalMap", textures_normal.ElementAtOrDefault(i));
            }
        }

        Log.Info(nameof(SetMaterials));
    }

    private static void SetTexture(Material material, string property, Texture? texture)
    {
        if (texture is not null && material.Has(property))
        {
            material.SetTexture(property, texture);
        }
    }

    private static void ResetSplats(Material material)
    {
        for (int layer = 1; layer <= SplatLayers; layer++)
        {
            // Slots count from 1 and textures from 0, and the last texture serves all slots beyond
            // the supply. With seven textures, slot 1 gets number 0, slot 7 gets 6, and slot 8
            // gets 6 again.
            Replace($"_Splat{layer}", $"{SimpleTextures.Stem}{Math.Min(layer, SimpleTextures.Count) - 1}");
            Replace($"_Splat{layer}_bumpMap", SimpleTextures.FlatNormals);
        }

        void Replace(string property, string resource)
        {
            // An empty slot stays empty, so a material does not gain layers that it never had.
            if (material.GetTexture(property) is not null)
            {
                material.SetTexture(property, Resources.Load<Texture>(resource));
            }
        }
    }
}

/// <summary>Rewrites the shared material of one rigid mesh under each of its children.</summary>
public class sc_mesh_materials_helper : MaterialHelper
{
    private const int DeepestSearch = 5;

    [Replayed]
    public void SetMaterials()
    {
        // Only the two QR types swap the shader here; LegasyDefuse and LegasySpecular still go
        // through Repaint for their colours.
        bool setsShader = set_shader && type is EnumMaterialType.QR_LegasyDefuse or EnumMaterialType.QR_LegasySpecular;
        foreach (var child in Entity.Children)
        {
            if (MeshUnder(child) is var mesh && mesh.Alive() && mesh.Material is { } material)
            {
                Repaint(material, setsShader);
            }
        }

        Log.Info(nameof(SetMaterials));
    }

    private static MeshRenderer? MeshUnder(Entity child)
    {
        if (child.ChildCount == 0)
        {
            return null;
        }

        var at = child.Find("root") is var root && root.Alive() ? root : child.Child(0);
        // Follows first children only and never tries their siblings. It stops at a rigid mesh, at
        // a leaf or after five steps, so the last entity reached still needs the check in the
        // return.
        for (int step = 0; step < DeepestSearch && !RigidMesh(at).Alive() && at.ChildCount > 0; step++)
        {
            at = at.Child(0);
        }

        return RigidMesh(at);
    }

    /// <summary>
    /// A skinned mesh counts as none, and so does a figure's part unless its fit is Held, which
    /// makes MeshUnder search on below it.
    /// </summary>
    private static MeshRenderer? RigidMesh(Entity entity) =>
        entity.Get<MeshRenderer>() is var mesh && mesh is SkinnedRenderer or FigureRenderer { Fit: not PartFit.Held } ? null : mesh;
}

/// <summary>The shader and colours that both helpers give a material.</summary>
public abstract class MaterialHelper : ToolComponent
{
    public bool set_shader;
    public EnumMaterialType type;
    public bool set_color;
    public Color color = Color.White;
    public bool set_color_surface;
    public Color color_surface = Color.Black;
    public bool set_color_specular;
    public Color color_specular = Color.White;
    public bool set_shininess;
    public float shininess = 0.5f;

    private string? ShaderName => type switch
    {
        EnumMaterialType.LegasyDefuse => NamedShader.Diffuse,
        EnumMaterialType.LegasySpecular => NamedShader.Specular,
        EnumMaterialType.QR_LegasyDefuse => NamedShader.Legacy,
        EnumMaterialType.QR_LegasySpecular => NamedShader.LegacySpecular,
        _ => null,
    };

    /// <summary>False for a kind that leaves materials alone.</summary>
    protected bool Repaint(Material material, bool setsShader)
    {
        if (ShaderName is not { } shader)
        {
            return false;
        }

        bool shines = type is EnumMaterialType.LegasySpecular or EnumMaterialType.QR_LegasySpecular;
        if (setsShader)
        {
            // Comes before the colours, so that the check for _SurfaceColor is made with the new
            // shader in place. If nothing loads, the old shader stays and the colours are still
            // applied.
            Resources.Load<NamedShader>(shader)?.GiveTo(material);
        }

        if (set_color)
        {
            material.SetColor("_Color", color);
        }

        if (set_color_surface && material.Has("_SurfaceColor"))
        {
            material.SetColor("_SurfaceColor", color_surface);
        }

        if (shines && set_color_specular)
        {
            material.SetColor("_SpecColor", color_specular);
        }

        if (shines && set_shininess)
        {
            material.SetFloat("_Shininess", shininess);
        }

        // True even when no setting was switched on, so the caller may still set textures.
        return true;
    }
}
