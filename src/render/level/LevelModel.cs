using Zarvo.Engine;

namespace com.tessarunvald.renderer.level;

/// <summary>Hides the parts of models that only serve collision and bounds.</summary>
public static class Model
{
    public const string kHideNodeNameWithCollision = "col_";
    public const string kHideNodeNameWithCollision2 = "coll_";
    public const string kHideNodeNameWithBB = "bb_";

    public static bool HideDevelopmentNodes(Node? model) => CalcHideDevelopmentNodes(model);

    /// <summary>Hides such parts of a whole tree. A node without a name ends the search.</summary>
    public static bool CalcHideDevelopmentNodes(Node? model)
    {
        if (model == null || !model.Children.All(CalcHideDevelopmentNodes) || !IsHideNodeName(model.Name, out var hide))
            return false;
        if (hide)
            model.Active = false;
        return true;
    }

    public static bool IsHideNodeName(string? name, out bool hide)
    {
        hide = name != null
            && (name.Contains(kHideNodeNameWithCollision) || name.Contains(kHideNodeNameWithCollision2) || name.Contains(kHideNodeNameWithBB));
        return !string.IsNullOrEmpty(name);
    }
}
