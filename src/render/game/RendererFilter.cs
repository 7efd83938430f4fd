using com.tessarunvald.level;
using Zarvo.Engine;

namespace com.tessarunvald.renderer;

/// <summary>How the editor tints what is selected, and what belongs to another level.</summary>
public static class Filter
{
    public static bool GetColor(Filters filter, out Colour color)
    {
        color = (filter & (Filters.Another | Filters.Hide)) != 0 ? new(1, 1, 1, 0.8f)
            : (filter & Filters.Selected) != 0 ? new(1, 0.8f, 0)
            : Colour.White;
        return true;
    }
}
