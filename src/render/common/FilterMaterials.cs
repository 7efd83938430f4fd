using com.tessarunvald.level;

namespace com.tessarunvald.renderer;

using EngineMaterial = Zarvo.Engine.Material;

/// <summary>One material in the three looks of the editor's filters: normal, selected and dimmed.</summary>
public sealed class FilterMaterials
{
    readonly EngineMaterial selected, another;

    FilterMaterials(EngineMaterial unknown, EngineMaterial selected, EngineMaterial another)
    {
        this.unknown = unknown;
        this.selected = selected;
        this.another = another;
    }

    public EngineMaterial unknown { get; }

    /// <summary>Three copies, each in the colour of its filter.</summary>
    public static FilterMaterials? Tint(EngineMaterial? material)
    {
        return material == null ? null : new(Copy(Filters.Unknown), Copy(Filters.Selected), Copy(Filters.Another));

        EngineMaterial Copy(Filters filter)
        {
            var copy = material.Copy();
            Filter.GetColor(filter, out var color);
            copy.Colour = color;
            return copy;
        }
    }

    /// <summary>For play, where filters do not show: the material itself, three times.</summary>
    public static FilterMaterials? Share(EngineMaterial? material) => material == null ? null : new(material, material, material);

    public EngineMaterial Get(Filters filter) =>
        (filter & (Filters.Another | Filters.Hide)) != 0 ? another : (filter & Filters.Selected) != 0 ? selected : unknown;

    /// <summary>Destroys the copies; a shared material stays.</summary>
    public void Destroy()
    {
        if (unknown == selected) return;
        unknown.Destroy();
        selected.Destroy();
        another.Destroy();
    }
}
