namespace com.tessarunvald.command.stream;

// The ends of what is shown: the flow of the game waits for most of them.

/// <summary>Reports the ends of the staged scenes, and what their sequences ask for.</summary>
public sealed class ScenePlayer() : TableStream<renderer.scene.Player>(COMs.RenderScenePlayer)
{
    protected override void Subscribe(renderer.scene.Player scenes)
    {
        scenes.CompletedGameStartEvent += Push<CompletedGameStart>;
        scenes.CompletedFirstAppearCharacterEvent += Push<CompletedFirstAppearCharacter>;
        scenes.CompletedGameoverEvent += Push<CompletedGameOver>;
        scenes.CompletedCupInEvent += Push<CompletedGameCompleted>;
        scenes.RequestGoalInCupScaleEvent += Push<GameRequestGoalInCupScale>;
        scenes.UpdateBallVisibleEvent += (index, visible) => Push(new RenderVisibleBall(index, visible));
        scenes.CompletedTargetIntroductionEvent += Push<GameCompletedTargetIntroduction>;
    }
}

/// <summary>Reports the models of the balls as they come and go.</summary>
public sealed class RenderBall() : TableStream<renderer.RenderBall>(COMs.RenderBall)
{
    protected override void Subscribe(renderer.RenderBall balls)
    {
        balls.CreatedRenderBallEvent += (index, model) => Push(new RenderCreatedBall(index, model));
        balls.DisposedRenderBallEvent += index => Push(new RenderDisposedBall(index));
    }
}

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
