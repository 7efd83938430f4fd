using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>Makes a figure hop on the spot while its canvas is shown. With different delays, neighbours take turns.</summary>
public sealed class Hopping : Behaviour
{
    const float RoundSeconds = 0.9f, AirSeconds = 0.45f, LandingSeconds = 0.15f;

    /// <summary>How much later it starts than others, in seconds.</summary>
    public float Delay { get; set; }
    /// <summary>How high it hops, in heights of the figure.</summary>
    public float Height { get; set; } = 0.55f;

    Canvas? canvas;

    protected override void OnStarted()
    {
        for (var node = Node; node != null && !node.TryGet(out canvas);) node = node.Parent;
    }

    protected override void LateStep()
    {
        if (canvas is not { Enabled: true }) return;
        var time = (float)((Time.Now + RoundSeconds - Delay) % RoundSeconds);
        var rise = time < AirSeconds ? MathF.Sin(time / AirSeconds * MathF.PI) : 0;
        var squash = 0.16f * MathF.Sin(Math.Clamp((time - AirSeconds) / LandingSeconds, 0, 1) * MathF.PI);
        // The position stays the same. The pivot is at its feet, and below them while it is in the air.
        ((RectNode)Node).Pivot = new(0.5f, -rise * Height);
        Node.Scale = new(1 + squash, 1 - squash, 1);
    }
}
