using kx.core.math;
using Zarvo.Engine;

namespace com.tessarunvald.ui;

/// <summary>The three markers of a chain that is being reshaped: one on each end, and one under the finger.</summary>
public abstract class Pivot(string kind) : EditorCOM
{
    /// <summary>The markers. Their numbers are not those that a chain gives its ends.</summary>
    public enum Points { Start, End, Free, Max }
    public enum Resources { Pivot, Max }

    readonly resource.Set<Resources> resources_ = new();

    public Node? root_pivot { get; private set; }

    public void SetEnable(bool enabled) => root_pivot?.Active = enabled;

    /// <summary>Puts a marker on the ground of the course, or where there is none at the position itself; the result is its place.</summary>
    public Vector3 SetPivotPoint(Points point, Vector3 position)
    {
        course.GetGroundTransform(position, out var ground, out _, out var contact);
        var place = contact ? ground : position;
        root_pivot?.Children[(int)point].Position = place.ToEngine();
        return place;
    }

    protected override bool SetupPhase() =>
        AddLoad(resources_, () => Request<Resources, Node>(resources_, Resources.Pivot, $"model/tessarunvald/{kind}_pivot"))
        && AddSetup(CreatePivots);

    protected override void Shutdown()
    {
        DisposeGameObject(root_pivot);
        root_pivot = null;
        resources_.Term();
    }

    bool CreatePivots()
    {
        root_pivot = CreateNode("pivot_" + kind, root);
        root_pivot.Active = false;
        for (var point = Points.Start; point < Points.Max; point++)
        {
            if (!Instantiate(resources_, Resources.Pivot, out Node marker)) return false;
            marker.SetLayer(gpu.Layers.game, all: true);
            marker.SetParent(root_pivot, keepWorld: false);
        }
        return true;
    }
}

/// <summary>The markers of a bumper.</summary>
public sealed class PivotBumper() : Pivot("bumper");

/// <summary>The markers of a conveyor.</summary>
public sealed class PivotConveyor() : Pivot("conveyor");

/// <summary>The markers of a way.</summary>
public sealed class PivotWay() : Pivot("way");
