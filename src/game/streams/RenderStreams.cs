namespace com.tessarunvald.command.stream;

// The ends of what is shown: the flow of the game waits for most of them.

/// <summary>Reports that the last target has been pointed out.</summary>
public sealed class RenderHintGoalTarget() : TableStream<renderer.HintGoalTarget>(COMs.RendererHintGoalTarget)
{
    protected override void Subscribe(renderer.HintGoalTarget hint) => hint.CompletedHintGoalTargetEvent = Push<CompletedGameHintGoalTarget>;
}

/// <summary>Reports the steps in which the cup appears.</summary>
public sealed class CupAppearance() : TableStream<renderer.game.RenderCup>(COMs.RenderCup)
{
    protected override void Subscribe(renderer.game.RenderCup cup)
    {
        cup.RequestPlayBigCupEvent += Push<RequestPlayBigCup>;
        cup.RequestPlayVacuumCupEvent += Push<RequestPlayVacuumCup>;
        cup.CompletedAppearCupEvent += Push<GameCupCompletedAppear>;
        cup.WaitedAppearCupEvent += Push<GameCupWaitedAppear>;
    }
}
