/*
 * Puts every acquired target in a queue and lets a state machine decide when it goes on to
 * DoAcquiredTarget. The first target raises RequestTargetIntroductionEvent;
 * NotifyCompletedTargetIntroduction then starts the message, and the end of the message leads to
 * Free. Entering Free empties the queue, and from then on each new target triggers that emptying
 * itself.
 */
using com.tessarunvald.game.tutorial;

namespace com.tessarunvald.game.target;

/// <summary>Holds the shot at the first target of a free play, to show and explain it. Later targets are confirmed at once.</summary>
public class AcquiredTargetCheckerTargetIntroduction : AcquiredTargetChecker
{
    /// <summary>The targets that wait for the end of the introduction, the introduced one first.</summary>
    readonly Queue<(int index, int count)> _waitingTargets = [];

    public enum States { WaitAcquiredTarget, TargetIntroduction, TargetIntroductionMessage, Free }
    public enum Events { AcquiredTarget, CompletedTargetIntroduction, CompletedTargetIntroductionMessage }

    public Action<int>? RequestTargetIntroductionEvent { get; set; }
    public Action? CompletedAcquireTargetIntroductionEvent { get; set; }

    public void NotifyCompletedTargetIntroduction() => UpdateFSM((int)Events.CompletedTargetIntroduction);

    protected override bool WithFSM() => true;

    protected override void PlayAcquiredTarget()
    {
        // Queued before the event is raised, because in Free the action of that event empties the
        // queue. During the introduction the event has no transition, so the target just waits: if
        // tiles 3 and 5 are taken in turn, 3 is introduced and later both are confirmed, 3 first.
        _waitingTargets.Enqueue((GetTilePointIndex(), GetCatcingTargetCount()));
        UpdateFSM((int)Events.AcquiredTarget);
    }

    protected override bool SetupFSMPhase(double time_step, out bool completed)
    {
        (States from, Events on, States to, Action action)[] transitions =
        [
            (States.WaitAcquiredTarget, Events.AcquiredTarget, States.TargetIntroduction,
                () => RequestTargetIntroductionEvent?.Invoke(GetTilePointIndex())),
            (States.TargetIntroduction, Events.CompletedTargetIntroduction, States.TargetIntroductionMessage, PlayMessage),
            (States.TargetIntroductionMessage, Events.CompletedTargetIntroductionMessage, States.Free, EndIntroduction),
            (States.Free, Events.AcquiredTarget, States.Free, ConfirmTargets),
        ];
        foreach (var (from, on, to, action) in transitions) AddFSMStep((int)from, (int)on, (int)to, action);
        return completed = SetupFirstFSMState((int)States.WaitAcquiredTarget);
    }

    void PlayMessage()
    {
        // Without data the ids are null and Say completes at once, so the introduction still
        // reaches Free.
        var data = FreePlayData.Current;
        FreePlayData.Say(data?.TargetIntroductionTextTypes, data?.TargetIntroductionTextIds,
            () => UpdateFSM((int)Events.CompletedTargetIntroductionMessage));
    }

    void EndIntroduction()
    {
        // Listeners hear of the end before the held targets are confirmed.
        CompletedAcquireTargetIntroductionEvent?.Invoke();
        ConfirmTargets();
    }

    void ConfirmTargets()
    {
        while (_waitingTargets.TryDequeue(out var target)) DoAcquiredTarget(target.index, target.count);
    }
}
