namespace Zarvo.Engine;

/// <summary>
/// Phase 6 and phase 8. After everybody has moved, those who were triggered or switched on meanwhile get rounds of their own
/// without time: a trigger set anywhere in a step has taken effect before the next Update.
/// </summary>
sealed class AnimatorRounds
{
    /// <summary>Two that trigger each other without end must not stop the step.</summary>
    const int MostRounds = 8;

    // In the order in which they were first switched on.
    readonly List<Animator> all = [];
    readonly HashSet<string> reported = [];
    bool isAsked, hasGone;

    /// <summary>Counts the rounds. Who is switched on during one takes part from the next.</summary>
    public int Number { get; private set; }

    public void Add(Animator animator) => all.Add(animator);
    public void Ask() => isAsked = true;
    public void Forget() => hasGone = true;

    public void Step()
    {
        if (hasGone) all.RemoveAll(static animator => animator.IsLeaving);
        hasGone = false;
        Move(Time.Step, onlyWaiting: false);
        Settle();
    }

    /// <summary>Rounds with 0 seconds, until nobody waits.</summary>
    public void Settle()
    {
        for (var round = 0; round < MostRounds && isAsked; round++) Move(0, onlyWaiting: true);
    }

    /// <summary>What a clip cannot find is logged once, however many play it.</summary>
    public void ReportMissing(string what)
    {
        if (reported.Add(what)) Log.Warning(what);
    }

    void Move(float seconds, bool onlyWaiting)
    {
        Number++;
        isAsked = false;
        var count = all.Count;
        for (var i = 0; i < count; i++)
        {
            var animator = all[i];
            if (!animator.IsRunning || (onlyWaiting && !animator.IsWaiting)) continue;
            // Its turn comes in the next round.
            if (animator.RunsSinceRound == Number) isAsked = true;
            else animator.Move(seconds);
        }
    }
}
