/*
 * Checks the directions, positions and scales of nodes against values worked out by hand. Near
 * allows for rounding, so results are compared by distance and not for equality.
 */
using Zarvo.Engine;

namespace Zarvo.Tests.engine;

public class TransformTests
{
    static void Near(Vec3 expected, Vec3 actual) => Assert.True(Vec3.Distance(expected, actual) < 1e-4f, $"{expected} expected, {actual} found");

    public static TheoryData<Vec3, Vec3, Vec3, Vec3> Turned => new()
    {
        { new(0, 180, 30), new(-0.8660254f, 0.5f, 0), new(0.5f, 0.8660254f, 0), new(0, 0, -1) },
        { new(90, 0, 0), new(1, 0, 0), new(0, 0, 1), new(0, -1, 0) },
        { new(0, 90, 0), new(0, 0, -1), new(0, 1, 0), new(1, 0, 0) },
    };

    /// <summary>
    /// In the first row, z turns right to (0.866, 0.5, 0), then 180 degrees about y make it
    /// (-0.866, 0.5, 0). Another order would give other vectors.
    /// </summary>
    [Theory, MemberData(nameof(Turned))]
    public void Angles_turn_about_z_then_x_then_y(Vec3 angles, Vec3 right, Vec3 up, Vec3 forward)
    {
        var node = new Node { Angles = angles };
        Near(right, node.Right);
        Near(up, node.Up);
        Near(forward, node.Forward);
        // Different angles can describe the same rotation, so their effect is compared and not the
        // numbers.
        Near(right, (Quaternion.Euler(node.Rotation.Angles) * Vec3.Right));
    }

    [Theory]
    [InlineData(1, -1)]
    [InlineData(-1, 1)]
    public void Looking_straight_up_or_down_keeps_right(float y, float upZ)
    {
        var node = new Node { Position = new(1, 1, 1) };
        node.LookAt(new(1, 1 + y, 1));
        Near(new(1, 0, 0), node.Right);
        Near(new(0, 0, upZ), node.Up);
        Near(new(0, y, 0), node.Forward);
    }

    [Fact]
    public void Looking_along_its_up_takes_that_of_the_world()
    {
        // Direction and up are the same here and cannot fix a rotation together.
        var turned = Quaternion.Look(Vec3.Right, Vec3.Right);
        Near(Vec3.Right, turned * Vec3.Forward);
        Near(Vec3.Up, turned * Vec3.Up);
    }

    [Fact]
    public void World_and_parent_agree_after_any_move()
    {
        var child = new Node { Position = new(0, 0, 2), Angles = new(0, 90, 0) };
        var parent = new Node { Position = new(10, 0, 0), Scale = new(2, 2, 2) }.WithChildren(child);
        // The parent doubles the child's offset of 2: 10 + (0, 0, 4). Turned by 90 degrees about
        // y, that offset becomes (4, 0, 0).
        Near(new(10, 0, 4), child.WorldPosition);
        parent.Angles = new(0, 90, 0);
        Near(new(14, 0, 0), child.WorldPosition);
        Near(new(0, 0, -1), child.Forward);
        Near(new(2, 2, 2), child.WorldScale);

        var before = child.ToWorld;
        child.SetParent(null);
        Near(before.Point(new(1, 2, 3)), child.PointToWorld(new(1, 2, 3)));
        child.SetParent(parent);
        Near(new(0, 0, 2), child.Position);
        Near(new(1, 2, 3), child.PointFromWorld(child.PointToWorld(new(1, 2, 3))));
        child.WorldPosition = new(10, 0, -2);
        // The offset (0, 0, -2) is turned back to (2, 0, 0) and halved by the parent's scale.
        Near(new(1, 0, 0), child.Position);
        // Without keepWorld the local numbers stay and now count as world numbers.
        child.SetParent(null, keepWorld: false);
        Near(new(1, 0, 0), child.WorldPosition);
    }
}
