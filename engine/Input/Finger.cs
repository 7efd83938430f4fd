namespace Zarvo.Engine;

/// <summary>One finger from landing to lifting. What happens to it between two steps is shown in as many steps as it takes.</summary>
/// <param name="key">Tells it from others: a finger on glass, of a script or of the mouse.</param>
/// <param name="mouse">Where the mouse is, when it makes this finger up. Only <see cref="Touches"/> show such a finger; widgets don't feel
/// it.</param>
sealed class Finger(long key, int id, Vec2 landedAt, int taps, Vec2? mouse = null, bool fromWheel = false)
{
    readonly Vec2 landedAt = landedAt;
    bool isShown, isLifted, isCanceled;
    double changedAt;

    public long Key => key;
    public int Id => id;
    public bool IsEmulated => mouse is not null;
    /// <summary>What it lands on is decided here.</summary>
    public Vec2 Point => mouse ?? Now.Position;

    /// <summary>Where it is, or was when it lifted.</summary>
    public Vec2 Position { get; private set; } = landedAt;
    public bool IsDown => !isLifted;
    /// <summary>As it stands in this step.</summary>
    public Touch Now { get; private set; }
    public bool HasLeft => isShown && Now.Phase is TouchPhase.Ended or TouchPhase.Canceled;

    public void Move(Vec2 to)
    {
        if (!isLifted) Position = to;
    }

    public void Lift(bool canceled = false) => (isLifted, isCanceled) = (true, isCanceled || canceled);

    public void Step()
    {
        var position = isShown ? Position : landedAt;
        var delta = isShown ? position - Now.Position : Vec2.Zero;
        // Gestures report the point before the latest move. So a finger that stops moves once more, by nothing.
        var phase = !isShown ? TouchPhase.Began
            : isLifted ? isCanceled ? TouchPhase.Canceled : TouchPhase.Ended
            : delta != Vec2.Zero || Now.Phase == TouchPhase.Moved && Now.Delta != Vec2.Zero ? TouchPhase.Moved
            : TouchPhase.Stationary;
        var since = isShown ? (float)(Time.Now - changedAt) : 0;
        if (phase != TouchPhase.Stationary) changedAt = Time.Now;
        isShown = true;
        Now = new(id, phase, position, delta, since, taps, fromWheel);
    }
}
