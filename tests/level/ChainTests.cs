/*
 * Checks how a bumper gains and loses points at either end, tells which way an end points, and is
 * cloned and compared. The bumpers under test come from Create, with a spare slot in their array.
 * The first test is one sequence, in which the outcome of a step depends on the points left by the
 * steps before it.
 */
using com.tessarunvald.level;
using kx.core.math;

namespace Zarvo.Tests.level;

public class ChainTests
{
    static readonly Vector3 A = new(0, 0, 0), B = new(2, 0, 0), C = new(2, 0, 2), P = new(9, 0, 9);

    /// <summary>
    /// Three points give an array of four with point_count 3, so one more point fits and the next
    /// is refused.
    /// </summary>
    static Bumper Create(params Vector3[] points) => new() { point_count = points.Length, points = [.. points, default] };

    [Fact]
    public void Points_come_and_go_at_both_ends()
    {
        var bumper = Create(A, B, C);
        Assert.True(bumper.AddPoint(Chain.Points.Start, P));
        Assert.Equal([P, A, B, C], bumper.points!);
        Assert.True(bumper.CheckAddPoint(out var valid) && !valid);
        Assert.False(bumper.AddPoint(Chain.Points.End, P));
        Assert.True(bumper.SubPoint(Chain.Points.Start));
        // The points moved down one place and the last slot kept its old C; only point_count tells
        // that it no longer counts.
        Assert.Equal([A, B, C, C], bumper.points!);
        Assert.True(bumper.SubPoint(Chain.Points.End));
        Assert.Equal((2, Chain.States.Update), (bumper.point_count, bumper.state));
        Assert.Equal(default, bumper.points![2]);
        Assert.False(new Way().AddPoint(Chain.Points.End, P));
    }

    [Fact]
    public void Both_ends_point_away_from_the_chain()
    {
        var bumper = Create(A, B, C);
        Assert.True(bumper.GetSegmentDirection(Chain.Points.Start, out var start));
        Assert.True(bumper.GetSegmentDirection(Chain.Points.End, out var end));
        Assert.Equal((new Vector3(-1, 0, 0), new Vector3(0, 0, 1)), (start, end));
        // A direction needs two points that differ: one point alone has none, nor have two equal
        // ones.
        Assert.False(Create(A).GetSegmentDirection(Chain.Points.End, out _));
        Assert.False(Create(A, A).GetSegmentDirection(Chain.Points.End, out _));
    }

    [Fact]
    public void A_clone_has_its_own_points()
    {
        var bumper = Create(A, B);
        bumper.use = true;
        Assert.True(bumper.Clone(out Bumper clone));
        Assert.Equal((false, -1), (clone.use, clone.id));
        Assert.True(bumper.Same(clone, out var same) && same);
        clone.points![0] = P;
        Assert.True(bumper.Same(clone, out same) && !same);
        Assert.Equal(A, bumper.points![0]);
        Assert.True(bumper.Same(Create(B, A), out same) && !same);
        Assert.False(bumper.Same(new Bumper(), out _));
    }
}
