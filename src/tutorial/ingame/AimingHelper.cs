/*
 * Counts starts of aiming and, once the count reaches the interval in FreePlayData, shows a
 * message. A subclass supplies the interval and the text, and its public Notify method leads to
 * RequestPlay. From there the machine goes from Wait to Playing and back when the message has been
 * read, or, below the interval, CompletedHelperEvent is raised directly without a change of state.
 */
using static kx.gameplay.language.MessageDefine;

namespace com.tessarunvald.game.tutorial;

/// <summary>Counts the starts of aiming in one situation of a free play, and from its interval on gives advice at each of them.</summary>
public abstract class AimingHelper : COM
{
    /// <summary>
    /// Not reset by a shown message, so once the interval is reached the advice comes at each later
    /// start until ResetApperanceInterval is called.
    /// </summary>
    int _appearanceIntervalCount;

    public enum States { Wait, Playing }
    public enum Events { Play, CompletedTalk }

    public Action? PlayedHelperEvent { get; set; }
    /// <summary>The message has been read, or there was none to show.</summary>
    public Action? CompletedHelperEvent { get; set; }

    public void AdvanceApperanceInterval() => _appearanceIntervalCount++;
    public void ResetApperanceInterval() => _appearanceIntervalCount = 0;
    /// <summary>
    /// With an interval of 3 the first two starts pass silently and the third shows the message; 0
    /// and 1 both show it from the first start. Without data the answer is false.
    /// </summary>
    public bool IsAppearanceMessage() => GetFreePlayData(out var data) && _appearanceIntervalCount >= GetMessageAppearanceInterval(data);
    public bool GetFreePlayData([NotNullWhen(true)] out FreePlayData? data) => (data = IsInitialized() ? FreePlayData.Current : null) != null;

    /// <summary>
    /// Starts the count over and leaves the state of the machine as it is.
    /// </summary>
    public override bool InitialState()
    {
        ResetApperanceInterval();
        return true;
    }

    protected abstract int GetMessageAppearanceInterval(FreePlayData data);
    protected abstract (TypeDefine[] types, int[] ids) GetText(FreePlayData data);

    protected void RequestPlay()
    {
        // Counted before the comparison, so the first start already counts as 1.
        AdvanceApperanceInterval();
        if (IsAppearanceMessage()) UpdateFSM((int)Events.Play);
        else DoCompletedHelperEvent();
    }

    protected override bool WithFSM() => true;
    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, SetupFSMPhase);
    protected override void Shutdown() => PlayedHelperEvent = CompletedHelperEvent = null;

    bool SetupFSMPhase(double time_step, out bool completed)
    {
        AddFSMStep((int)States.Wait, (int)Events.Play, (int)States.Playing, PlayMessage);
        AddFSMStep((int)States.Playing, (int)Events.CompletedTalk, (int)States.Wait, DoCompletedHelperEvent);
        return completed = SetupFirstFSMState((int)States.Wait);
    }

    void PlayMessage()
    {
        // The data is present here because RequestPlay raises Play only after IsAppearanceMessage
        // has found it.
        var (types, ids) = GetText(FreePlayData.Current!);
        // With no ids the callback runs inside this call, so CompletedTalk is then raised before
        // PlayedHelperEvent.
        FreePlayData.Say(types, ids, () => UpdateFSM((int)Events.CompletedTalk));
        PlayedHelperEvent?.Invoke();
    }

    void DoCompletedHelperEvent() => CompletedHelperEvent?.Invoke();
}

/// <summary>Gives advice while no target has been taken.</summary>
public sealed class AimingHelperTargetIsZero : AimingHelper
{
    public void NotifyStartAimingForTargetIsZeroEvent() => RequestPlay();

    protected override int GetMessageAppearanceInterval(FreePlayData data) => data.MessageAppearanceIntervalAtAimingStartForTargetIsZero;
    protected override (TypeDefine[], int[]) GetText(FreePlayData data) =>
        (data.StartAimingForTargetIsZeroTextTypes, data.StartAimingForTargetIsZeroTextIds);
}

/// <summary>Gives advice between the first target and the cup.</summary>
public sealed class AimingHelperHaveTargets : AimingHelper
{
    public void NotifyStartAimingForHaveTargetsEvent() => RequestPlay();

    protected override int GetMessageAppearanceInterval(FreePlayData data) => data.MessageAppearanceIntervalAtAimingStartForHaveTargets;
    protected override (TypeDefine[], int[]) GetText(FreePlayData data) =>
        (data.StartAimingForHaveTargetsTextTypes, data.StartAimingForHaveTargetsTextIds);
}

/// <summary>Gives advice once the cup has appeared.</summary>
public sealed class AimingHelperAppearedCup : AimingHelper
{
    public void NotifyStartAimingForAppearedCupEvent() => RequestPlay();

    protected override int GetMessageAppearanceInterval(FreePlayData data) => data.MessageAppearanceIntervalAtAimingStartForAppearedCup;
    protected override (TypeDefine[], int[]) GetText(FreePlayData data) =>
        (data.StartAimingForAppearedCupTextTypes, data.StartAimingForAppearedCupTextIds);
}
