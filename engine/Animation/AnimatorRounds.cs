namespace Zarvo.Engine;

/// <summary>
/// Moves all animators in phase 6. In phases 6 and 8 it also gives further rounds of 0 seconds to those that were triggered or switched on
/// meanwhile, so that a trigger set anywhere in a step has taken effect before the next Update.
/// </summary>
sealed class AnimatorRounds
{
    /// <summary>The most extra rounds in one phase, so that two animators that keep triggering each other cannot stop the step.</summary>
    const int MostRounds = 8;

    // In the order in which they were first switched on.
    readonly List<Animator> all = [];
    readonly HashSet<string> reported = [];
    bool isAsked, hasGone;

    /// <summary>Counts the rounds. An animator that is switched on during a round takes part from the next one.</summary>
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

    /// <summary>Runs rounds of 0 seconds until no animator waits for one.</summary>
    public void Settle()
    {
        for (var round = 0; round < MostRounds && isAsked; round++) Move(0, onlyWaiting: true);
    }

    /// <summary>Logs what a clip cannot find, once for each text, however many animators play the clip.</summary>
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
            // It was switched on during this round, so its turn comes in the next one.
            if (animator.RunsSinceRound == Number) isAsked = true;
            else animator.Move(seconds);
        }
    }
}
