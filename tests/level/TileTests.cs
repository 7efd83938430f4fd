using com.tessarunvald.level;
using kx.core.math;
using rna.tessarunvald.level;

namespace Zarvo.Tests.level;

public class TileTests
{
    [Theory]
    [InlineData(44, Directions.North)]
    [InlineData(45, Directions.North)]
    [InlineData(46, Directions.East)]
    [InlineData(135, Directions.South)]
    [InlineData(315, Directions.North)]
    [InlineData(-90, Directions.West)]
    public void Angles_turn_into_the_nearest_facing(double degrees, Directions direction) =>
        Assert.Equal(direction, Direction.AngleToDirection(Scalar.Radians(degrees)));

    [Fact]
    public void Directions_add_up_and_reverse()
    {
        Assert.Equal(Directions.East, Direction.AddDirection(Directions.South, Directions.West));
        Assert.Equal(Directions.Unknown, Direction.AddDirection(Directions.North, Directions.Top));
        Assert.Equal(Directions.West, Direction.DirectionToDirections(new(-1, 0, 0)));
        Assert.Equal(Directions.Unknown, Direction.DirectionToDirections(new(0, 0, 2)));
        for (var side = Directions.North; side < Directions.Max; side++)
            Assert.Equal(new TilePoint(0, 0, 0), TilePoint.directions[(int)side] + TilePoint.directions[(int)Direction.ReverseDirections(side)]);
    }

    [Fact]
    public void Points_round_to_whole_tiles()
    {
        var point = new TilePoint(3, 0, 4);
        Assert.True(point.Normalize());
        Assert.Equal(new(1, 0, 1), point);
        Assert.False(point.NormalToTilePoint(new Vector3(0.5, 0, 0)));
        Assert.Equal(new(-3, 2, 0), 7 / new TilePoint(-2, 3, 8));
    }

    [Fact]
    public void Level_settings_need_a_grid_and_name_the_attributes()
    {
        Assert.False(default(SystemParameter).Valid());
        Assert.True(SystemParameter.SetupDefault(out var parameter));
        Assert.True(parameter.Valid());
        Assert.True(parameter.attribute!.GetAttribute("col_cancelspin", out var attribute));
        Assert.Equal(14, (int)attribute);
        Assert.False(parameter.attribute.GetAttribute("col_Ground", out _));
    }
}
