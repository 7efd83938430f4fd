using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>Counts from 0 up to the number that code has put into the text of its node.</summary>
public sealed class CountingUp : Behaviour
{
    const float Seconds = 0.6f;

    int? target;
    float time;

    /// <summary>How long it waits before it starts, in seconds.</summary>
    public float Delay { get; set; }

    protected override void LateStep()
    {
        var text = Get<Text>();
        if (time >= Delay + Seconds) return;
        if (target == null && int.TryParse(text.Content, out var number)) target = number;
        if (target == null) return;
        time += Time.Step;
        text.Content = $"{(int)(target.Value * (double)Math.Clamp((time - Delay) / Seconds, 0, 1) + 0.5)}";
    }
}
