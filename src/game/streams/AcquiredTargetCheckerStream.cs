/*
 * Turns the callbacks of the target checker into commands. Subscribe tests the type of the
 * checker, since the requests for an introduction exist only on the introducing subclass.
 */
using com.tessarunvald.command.game.target;

namespace com.tessarunvald.command.stream.game.target;

/// <summary>Reports taken targets and, in free play, the introduction of the first one.</summary>
public sealed class AcquiredTargetChecker() : TableStream<tessarunvald.game.target.AcquiredTargetChecker>(COMs.GameTargetAcquiredTargetChecker)
{
    protected override void Subscribe(tessarunvald.game.target.AcquiredTargetChecker checker)
    {
        // Assigned with =, so this replaces whatever handler the checker held before.
        checker.AcquiredTargetEvent = (slot, taken) => Push(new SimulationTargetAcquired(slot, taken));
        // A plain checker stops here with taken targets already hooked up.
        if (checker is not tessarunvald.game.target.AcquiredTargetCheckerTargetIntroduction introducer) return;
        introducer.RequestTargetIntroductionEvent = slot => Push(new RequestTargetIntroduction(slot));
        introducer.CompletedAcquireTargetIntroductionEvent = Push<CompletedAcquireTargetIntroduction>;
    }
}
