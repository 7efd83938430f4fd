using kx.core.math;
using Zarvo.Engine;

namespace com.tessarunvald.renderer;

/// <summary>Squashes balls against what they hit, by moving their bones while their animators are switched off.</summary>
public sealed class BallSoftBody : COM
{
    readonly Dictionary<int, BallModel> _balls = [];

    /// <param name="nodes">The bones, depth first; the first is "root" and stays in its place.</param>
    sealed class BallModel(int index, Animator animator, BallNode[] nodes, float radius)
    {
        public readonly int index = index;
        public readonly Animator animator = animator;
        public readonly BallNode[] nodes = nodes;
        public readonly float radius = radius;
        public Impact impact;
    }

    struct BallNode
    {
        public Node node;
        /// <summary>The local position before the squash.</summary>
        public Vec3 rest;
        /// <summary>The world position before the squash, and the way from there to the full squash.</summary>
        public Vec3 origin, way;
    }

    struct Impact
    {
        public Vec3 normal;
        public float power;
        /// <summary>How long the whole squash takes, and how much of its present half has passed, in seconds.</summary>
        public double playTime, stepTime;
        public Steps step;
    }

    /// <summary>A rebound stands for the other three steps at once: it begins flat, and moves with the ball.</summary>
    enum Steps { None, Rebound, Start, Compress, Release }

    /// <summary>Called with the ball's index when a squash has ended or was abandoned.</summary>
    public Action<int>? CompletedImpactEvent { get; set; }

    /// <summary>False for a model without an animator or without the child "root".</summary>
    public bool InitializeBall(int ball_index, Node? ballRoot, double ballRadius)
    {
        _balls.Remove(ball_index);
        if (ballRoot?.Child("root") is not { } bones || !ballRoot.TryGet<Animator>(out var animator)) return false;
        _balls[ball_index] = new(ball_index, animator, [.. bones.All<Node>().Select(node => new BallNode { node = node })], (float)ballRadius);
        return true;
    }

    /// <summary>Starts a squash with the next update, unless one is running.</summary>
    /// <param name="impactVelocity">How far the ball is pressed flat, from 0 to 1.</param>
    /// <param name="impactTime">How long it takes to flatten the ball and to let it spring back, together, in seconds.</param>
    public bool NotifyImpact(int ball_index, Vector3 impactNormal, double impactVelocity, double impactTime)
    {
        if (!IsInitialized() || !_balls.TryGetValue(ball_index, out var ball)) return false;
        if (ball.impact.step == Steps.Rebound) Finish(ball);
        if (ball.impact.step == Steps.None)
            ball.impact =
                new() { normal = impactNormal.ToEngine().Normalized, power = (float)impactVelocity, playTime = impactTime, step = Steps.Start };
        return true;
    }

    /// <summary>Flattens a ball that rolls or flies on; it springs back within the time. Ignored while another squash is running.</summary>
    public void NotifyRebound(int ball_index, Vec3 normal, float power, double time)
    {
        if (!_balls.TryGetValue(ball_index, out var ball) || ball.impact.step != Steps.None) return;
        ball.impact = new() { normal = normal, power = power, playTime = time, step = Steps.Rebound };
        Begin(ball);
    }

    /// <summary>Whether the ball's bones are pinned in the world, so that its model must not move.</summary>
    public bool IsSquashed(int ball_index) => _balls.TryGetValue(ball_index, out var ball) && ball.impact.step > Steps.Start;

    /// <summary>Gives every ball its shape back.</summary>
    public void StopAll()
    {
        foreach (var ball in _balls.Values)
            if (ball.impact.step != Steps.None) Finish(ball);
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.RealtimeUpdate, ProcessPhase);

    protected override void Shutdown()
    {
        CompletedImpactEvent = null;
        _balls.Clear();
    }

    bool ProcessPhase(double time_step, out bool completed)
    {
        foreach (var ball in _balls.Values)
        {
            if (ball.impact.step == Steps.None) continue;
            if (!ball.animator.Exists()) Finish(ball);
            else if (ball.impact.step == Steps.Rebound) StepRebound(ball);
            else Step(ball);
            ball.impact.stepTime += time_step;
        }
        return completed = true;
    }

    void Step(BallModel ball)
    {
        ref var impact = ref ball.impact;
        var half = impact.playTime * 0.5;
        if (impact.step == Steps.Start)
        {
            Begin(ball);
            impact.step = Steps.Compress;
        }
        if (impact.step == Steps.Compress && impact.stepTime >= half)
        {
            impact.step = Steps.Release;
            impact.stepTime = 0;
        }
        if (impact.stepTime >= half)
        {
            Finish(ball);
            return;
        }
        PlaceBones(ball, impact.step == Steps.Compress ? impact.stepTime / half : 1 - impact.stepTime / half);
    }

    void StepRebound(BallModel ball)
    {
        if (ball.impact.stepTime >= ball.impact.playTime)
        {
            Finish(ball);
            return;
        }
        // The ball has moved and turned since the last step.
        RestoreBones(ball);
        Begin(ball);
        PlaceBones(ball, 1 - ball.impact.stepTime / ball.impact.playTime);
    }

    static void PlaceBones(BallModel ball, double ratio)
    {
        foreach (ref var bone in ball.nodes.AsSpan(1)) bone.node.WorldPosition = bone.origin + bone.way * (float)ratio;
    }

    static void RestoreBones(BallModel ball)
    {
        foreach (ref var bone in ball.nodes.AsSpan(1)) bone.node.Position = bone.rest;
    }

    /// <summary>Finds where each bone goes: towards the plane through the ball's centre, outwards along it, and towards the surface.</summary>
    static void Begin(BallModel ball)
    {
        var normal = ball.impact.normal;
        var power = ball.impact.power;
        var centre = ball.nodes[0].node.WorldPosition;
        foreach (ref var bone in ball.nodes.AsSpan())
        {
            bone.rest = bone.node.Position;
            bone.origin = bone.node.WorldPosition;
            var to_plane = normal * Vec3.Dot(normal, centre - bone.origin);
            var outward = bone.origin + to_plane - centre;
            var spread = outward.Length <= 0.0001f ? Vec3.Zero : outward.Normalized * 0.5f;
            bone.way = (to_plane + spread - normal * ball.radius) * power;
        }
        ball.animator.Enabled = false;
    }

    void Finish(BallModel ball)
    {
        if (ball.impact.step != Steps.Start && ball.animator.Exists())
        {
            RestoreBones(ball);
            ball.animator.Enabled = true;
        }
        ball.impact.step = Steps.None;
        CompletedImpactEvent?.Invoke(ball.index);
    }
}
