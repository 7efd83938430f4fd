using kx.core.math;

namespace Zarvo.Tests;

/// <summary>
/// Records named values of a run, step by step. Two runs are compared to the last bit, and a failure names the first value that differs.
/// </summary>
sealed class StateTrace
{
    readonly List<List<(string name, object value)>> steps = [];

    public int Count => steps.Count;

    public void Clear() => steps.Clear();

    /// <summary>Begins a step. The values that are added next belong to it.</summary>
    public StateTrace NextStep()
    {
        steps.Add([]);
        return this;
    }

    public StateTrace Add(string name, object value)
    {
        steps[^1].Add((name, value));
        return this;
    }

    public StateTrace Add(string name, Vector3 value) => Add($"{name}.x", value.x).Add($"{name}.y", value.y).Add($"{name}.z", value.z);

    public StateTrace AddBody(string name, kx.physics.highlevel.World world, int id)
    {
        world.GetRigidBodyPosition(id, out var position);
        world.GetRigidBodyLinearVelocity(id, out var velocity);
        world.GetRigidBodyWorldOrientation(id, out var q);
        world.IsRigidBodySleeping(id, out var sleeps);
        return Add($"{name} position", position).Add($"{name} velocity", velocity)
            .Add($"{name} orientation", (q.x, q.y, q.z, q.w)).Add($"{name} sleeps", sleeps);
    }

    /// <param name="from">The step of this run at which the other one begins.</param>
    /// <param name="except">The name of a value that may differ.</param>
    public void AssertSameAs(StateTrace actual, int from = 0, string? except = null)
    {
        foreach (var (step, (expected, found)) in steps.Skip(from).Zip(actual.steps).Index())
            foreach (var (one, other) in expected.Zip(found))
                if (one.name != except && !one.Equals(other))
                    Assert.Fail($"Step {step + 1} differs first in {one.name}: expected {one.value}, found {other.value}.");
        Assert.True(Count - from == actual.Count, $"The runs agree, but one has {Count - from} steps and the other {actual.Count}.");
    }
}
