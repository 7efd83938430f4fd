using com.tessarunvald.level;
using com.tessarunvald.level.collision;

namespace com.tessarunvald.ui;

// A pinch lengthens or shortens every line of lands by one tile, at the end that its direction points to.
public sealed partial class LevelTransformer
{
    /// <summary>False, and no line changes, when one of them cannot be lengthened.</summary>
    /// <param name="extend">Above zero lengthens, below zero shortens.</param>
    /// <param name="extend_direction">Its x counts, or its z when x is 0.</param>
    public bool ExtendLands(int extend, TilePoint extend_direction)
    {
        var outwards = extend_direction.x != 0 ? TilePoint.right * Math.Sign(extend_direction.x) : TilePoint.front * Math.Sign(extend_direction.z);
        if (extend == 0 || outwards.Equal(TilePoint.zero) || !workspace.GetExistLands(out _, out var lands)) return false;
        var lines = lands!.OrderByDescending(land => land.point.Dot(outwards)).GroupBy(land => outwards.x != 0 ? land.point.z : land.point.x);
        return Change(() => lines.All(line => extend > 0 ? DoExtendLands(line.First(), outwards) : DoShortenLands(line, outwards)));
    }

    /// <summary>A shape that rises in that direction goes on rising.</summary>
    bool DoExtendLands(Land outermost, TilePoint outwards)
    {
        var shape = outermost.top_shape;
        var rises = shape.type is not (ShapeTypes.Wall or ShapeTypes.Flat)
            && Direction.IsReverseDirection(shape.direction, Direction.DirectionToDirections(outwards));
        return workspace.AddLand(outermost.point + outwards, shape.type, shape.direction, shape.step, outermost.height + (rises ? shape.step : 0));
    }

    /// <summary>Removes the outermost land that has another right behind it, so that no line vanishes.</summary>
    bool DoShortenLands(IEnumerable<Land> line, TilePoint outwards)
    {
        foreach (var land in line)
            if (workspace.GetLand(land.point - outwards, out _)) return workspace.RemoveLand(land.point);
        return true;
    }
}
