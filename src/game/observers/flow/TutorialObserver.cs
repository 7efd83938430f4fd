using com.tessarunvald.command;
using com.tessarunvald.command.game.tutorial.freeplay;

namespace com.tessarunvald.observer;

/// <summary>Serves the free play of the tutorial with its caption and its aids for aiming.</summary>
public sealed class Tutorial : TableObserver
{
    protected override void Subscribe()
    {
        Always<RequestStartAimingForTargetIsZero>(_ => aid_without_targets?.NotifyStartAimingForTargetIsZeroEvent());
        Always<RequestStartAimingForHaveTargets>(_ => aid_with_targets?.NotifyStartAimingForHaveTargetsEvent());
        Always<RequestStartAimingForAppearedCup>(_ => aid_with_cup?.NotifyStartAimingForAppearedCupEvent());
        Always<RequestInTelop>(_ => telop?.In());
        Always<ClosedTelop>(_ => free_play?.NotifyClosedTelop());
    }
}
