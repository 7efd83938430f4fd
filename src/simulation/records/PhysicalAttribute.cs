namespace DNA.Physical;

/// <summary>Names that a model gives to the nodes whose triangles a ball can touch.</summary>
public static class Attribute
{
    public enum TID { kNormal, kWall00, kWall01, kWall02, kNormalCup, kSlopeCup, kGuard, kArrow, kGoal, kAll }

    /// <summary>The names by <see cref="TID"/>.</summary>
    public static readonly string[] TString =
        ["col_normal", "col_wall00", "col_wall01", "col_wall02", "col_cup", "col_cup", "col_guard", "col_arrow", "col_goal"];
}
