namespace Zarvo.Engine;

/// <summary>One finger from landing to lifting. Each step shows only one change, so a tap between two steps is still seen as both.</summary>
/// <param name="key">Identifies the source of the finger: a finger on glass, one of a script, or one that the mouse makes.</param>
/// <param name="mouse">The mouse's position, when this finger is only made up for a gesture. Such fingers appear in <see cref="Touches"/>,
/// but widgets don't react to them.</param>
sealed class Finger(long key, Vec2 landedAt, int taps, Vec2? mouse = null, bool fromWheel = false)
{
    readonly Vec2 landedAt = landedAt;
    bool isLifted, isCanceled;
    double changedAt;

    public long Key => key;
    /// <summary>The lowest number that was free when the finger was first shown.</summary>
    public int Id { get; set; }
    public bool IsEmulated => mouse is not null;
    /// <summary>The keys of fingers on glass and in scripts begin with 0.</summary>
    public bool IsOfMouse => key < 0;
    /// <summary>The point that decides what the finger lands on.</summary>
    public Vec2 Point => mouse ?? Now.Position;

    /// <summary>The finger's latest position, or the one where it lifted.</summary>
    public Vec2 Position { get; private set; } = landedAt;
    public bool IsDown => !isLifted;
    /// <summary>Whether the program has seen it.</summary>
    public bool IsShown { get; private set; }
    /// <summary>What the program sees of it in this step.</summary>
    public Touch Now { get; private set; }
    public bool HasLeft => IsShown && Now.Phase is TouchPhase.Ended or TouchPhase.Canceled;

    public void Move(Vec2 to)
    {
        if (!isLifted) Position = to;
    }

    public void Lift(bool canceled = false)
    {
        isLifted = true;
        isCanceled |= canceled;
    }

    public void Step()
    {
        var position = IsShown ? Position : landedAt;
        var delta = IsShown ? position - Now.Position : Vec2.Zero;
        // Gestures use the point before the latest move. So a finger that stops is reported once more as moved, by a distance of 0.
        var phase = !IsShown ? TouchPhase.Began
            : isLifted ? isCanceled ? TouchPhase.Canceled : TouchPhase.Ended
            : delta != Vec2.Zero || Now.Phase == TouchPhase.Moved && Now.Delta != Vec2.Zero ? TouchPhase.Moved
            : TouchPhase.Stationary;
        var since = IsShown ? (float)(Time.Now - changedAt) : 0;
        if (phase != TouchPhase.Stationary) changedAt = Time.Now;
        IsShown = true;
        Now = new(Id, phase, position, delta, since, taps, fromWheel, IsEmulated);
    }
}
