/*
 * Lets a lesson steer the controls: it locks and unlocks parts of the HUD, points at hints, sets
 * an ability, angle or power, and starts or resumes the simulation. Every record hands its own
 * entry of IDs to Command and keeps its values as given. Locks come in pairs with an unlock of the
 * same parameters, so the message that frees a control has to name the same pizza or component as
 * the one that locked it.
 */
using com.tessarunvald.ui.game.hud00;
using rna.tessarunvald.simulation;

namespace com.tessarunvald.command;

// What the scripted tutorial asks of the HUD, and what it hears back.

public record GameTutorialRequestLockPizzaUi(Piece.Pizzas pizza) : Command(IDs.GameTutorialRequestLockPizzaUi);
public record GameTutorialRequestLockSlidePad() : Command(IDs.GameTutorialRequestLockSlidePad);
public record GameTutorialRequestLockUi(Controller.Components component) : Command(IDs.GameTutorialRequestLockUi);
public record GameTutorialRequestLockYale() : Command(IDs.GameTutorialRequestLockYale);
public record GameTutorialRequestLookAtObstacleHint(int ObstacleId) : Command(IDs.GameTutorialRequestLookAtObstacleHint);
public record GameTutorialRequestLookAtTargetHint(int TargetId) : Command(IDs.GameTutorialRequestLookAtTargetHint);
public record GameTutorialRequestResumeSimulate() : Command(IDs.GameTutorialRequestResumeSimulate);
public record GameTutorialRequestSelectAbility(Ball.BaseAbility ability) : Command(IDs.GameTutorialRequestSelectAbility);
/// <summary>
/// Carries the angle to set, while GameTutorialRequestSelectedAngle differs by two letters and
/// carries nothing; the two have separate ids.
/// </summary>
public record GameTutorialRequestSelectAngle(int angle) : Command(IDs.GameTutorialRequestSelectAngle);
public record GameTutorialRequestSelectedAngle() : Command(IDs.GameTutorialRequestSelectedAngle);
public record GameTutorialRequestSelectedPull() : Command(IDs.GameTutorialRequestSelectedPull);
public record GameTutorialRequestSelectPowerGauge(int power) : Command(IDs.GameTutorialRequestSelectPowerGauge);
/// <summary>
/// Joins in one message the values that the angle and power gauge requests carry apart. Both are
/// plain int, so a call with the two swapped still compiles.
/// </summary>
public record GameTutorialRequestSelectPull(int angle, int power) : Command(IDs.GameTutorialRequestSelectPull);
/// <summary>
/// This and the next two start requests carry no data, so a handler can tell them apart by type or
/// id alone.
/// </summary>
public record GameTutorialRequestStartSimulateForAppearCup() : Command(IDs.GameTutorialRequestStartSimulateForAppearCup);
public record GameTutorialRequestStartSimulateForFree() : Command(IDs.GameTutorialRequestStartSimulateForFree);
public record GameTutorialRequestStartSimulateForStopped() : Command(IDs.GameTutorialRequestStartSimulateForStopped);
public record GameTutorialRequestUnlockPizzaUi(Piece.Pizzas pizza) : Command(IDs.GameTutorialRequestUnlockPizzaUi);
public record GameTutorialRequestUnlockSlidePad() : Command(IDs.GameTutorialRequestUnlockSlidePad);
public record GameTutorialRequestUnlockUi(Controller.Components component) : Command(IDs.GameTutorialRequestUnlockUi);
public record GameTutorialRequestUnlockYale() : Command(IDs.GameTutorialRequestUnlockYale);
public record UIGameSupportGadgetsPullFingerLock() : Command(IDs.UIGameSupportGadgetsPullFingerLock);
public record UIGameSupportGadgetsPullFingerUnlock() : Command(IDs.UIGameSupportGadgetsPullFingerUnlock);
