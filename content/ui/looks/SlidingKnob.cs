using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>Slides the knob of a switch to the right when it is on, and to the left when it is off.</summary>
public sealed class SlidingKnob : Behaviour
{
    const float Way = 22;

    public RectNode? Knob { get; set; }

    protected override void OnEnabled() => Move(1);
    protected override void LateStep() => Move(0.4f);

    void Move(float part)
    {
        if (Knob is null) return;
        var target = Get<Toggle>().IsOn ? Way : -Way;
        var way = target - Knob.Anchored.X;
        if (way != 0) Knob.Anchored = new(MathF.Abs(way) < 0.5f ? target : Knob.Anchored.X + way * part, 0);
    }
}
