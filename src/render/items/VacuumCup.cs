using com.tessarunvald.renderer.game;

namespace com.tessarunvald.renderer;

/// <summary>The performance that turns the cup into a vacuum cup. Its sequence scales the cup and says when the models change.</summary>
public sealed class VacuumCup() : CupPerformance("asm/item/vacuumcup/asm_item_disappear")
{
    public bool SetVisibleVacuumModel(bool visible) =>
        IsInitialized() && cup is { } c && c.GetVacuumCupModel(out var model) && model.SetVisible(visible);
    public bool SetVisibleModel(bool visible) => IsInitialized() && cup is { } c && c.GetCupModel(out var model) && model.SetVisible(visible);

    /// <summary>A resumed game shows the change again, and reports its end again.</summary>
    public override bool ResetLatestTurnState()
    {
        if (cup is { valid_vacuumcup: true }) DoPlay(counts_turns: false);
        return cup != null;
    }

    protected override bool SetupPhase() => base.SetupPhase() && AddPhase(PhaseCategories.TurnbaseIndependentUpdate, CupScaleProcessPhase);

    protected override void Apply(RenderCup cup)
    {
        // A fast replay ends the performance before its cues have come.
        SetVisibleVacuumModel(true);
        SetVisibleModel(false);
        cup.ReplaceVacuumCup();
    }

    protected override bool AfterLoadingResourcePhase(double time_step, out bool completed)
    {
        if (!base.AfterLoadingResourcePhase(time_step, out completed)) return false;
        animation_!.PlaySourceEvent += (_, _, parameter) => OnPlayNode(parameter);
        return true;
    }

    void OnPlayNode(string? parameter)
    {
        if (parameter == "vacuum_visible") SetVisibleVacuumModel(true);
        else if (parameter == "cup_unvisible") SetVisibleModel(false);
    }

    bool CupScaleProcessPhase(double time_step, out bool completed)
    {
        if (playing) cup?.FollowScale(animation_!);
        return completed = true;
    }
}
