/*
 * Turns the requests of a tutorial's script into commands for the game. TableStream waits for the
 * tutorial and calls Subscribe, which gives it one delegate for each request listed there. When
 * the script calls such a delegate, a new command is built and goes through Push to PushCommand.
 * The stream keeps no state of its own between requests.
 */
namespace com.tessarunvald.command.stream;

/// <summary>Reports what the script of a tutorial asks of the game.</summary>
public sealed class GameTutorial() : TableStream<tessarunvald.game.Tutorial>(COMs.GameTutorial)
{
    /// <summary>
    /// Plain assignment replaces a handler that was set before, so a second stream on the same
    /// tutorial would silence the first.
    /// </summary>
    protected override void Subscribe(tessarunvald.game.Tutorial tutorial)
    {
        tutorial.RequestSelectAbilityEvent = ability => Push(new GameTutorialRequestSelectAbility(ability));
        tutorial.RequestSelectAngleEvent = angle => Push(new GameTutorialRequestSelectAngle(angle));
        tutorial.RequestSelectPowerGaugeEvent = power => Push(new GameTutorialRequestSelectPowerGauge(power));
        tutorial.RequestSelectPullEvent = (angle, power) => Push(new GameTutorialRequestSelectPull(angle, power));
        // A request without a value can take Push<T> itself, which makes a new command at every
        // call; one with values needs a lambda to pass them on.
        tutorial.StartSimulateForFreeEvent = Push<GameTutorialRequestStartSimulateForFree>;
        tutorial.StartSimulateForAppearCupEvent = Push<GameTutorialRequestStartSimulateForAppearCup>;
        tutorial.StartSimulateForStoppedEvent = Push<GameTutorialRequestStartSimulateForStopped>;
        tutorial.ResumeSimulateEvent = Push<GameTutorialRequestResumeSimulate>;
        tutorial.LockUiEvent = widget => Push(new GameTutorialRequestLockUi(widget));
        tutorial.UnlockUiEvent = widget => Push(new GameTutorialRequestUnlockUi(widget));
        tutorial.LockPizzaUiEvent = button => Push(new GameTutorialRequestLockPizzaUi(button));
        tutorial.UnlockPizzaUiEvent = button => Push(new GameTutorialRequestUnlockPizzaUi(button));
        tutorial.LockYaleEvent = Push<GameTutorialRequestLockYale>;
        tutorial.UnlockYaleEvent = Push<GameTutorialRequestUnlockYale>;
        tutorial.LockSlidePadEvent = Push<GameTutorialRequestLockSlidePad>;
        tutorial.UnlockSlidePadEvent = Push<GameTutorialRequestUnlockSlidePad>;
        tutorial.LockSupportGadgetPullFingerEvent = Push<UIGameSupportGadgetsPullFingerLock>;
        tutorial.UnlockSupportGadgetPullFingerEvent = Push<UIGameSupportGadgetsPullFingerUnlock>;
        tutorial.RequestLookAtObstacleHintEvent = id => Push(new GameTutorialRequestLookAtObstacleHint(id));
        tutorial.RequestLookAtTargetHintEvent = id => Push(new GameTutorialRequestLookAtTargetHint(id));
    }
}
