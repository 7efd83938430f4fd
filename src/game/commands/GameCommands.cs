/*
 * Groups cup, target and tutorial commands in namespaces of their own, where short names such as
 * Completed and Played are possible. Command and IDs need no using, because C# also searches the
 * enclosing com.tessarunvald.command namespace.
 */
namespace com.tessarunvald.command.game.cup
{
    public record CompletedAppearedCup() : Command(IDs.GameCupCompletedAppearedCup);
}

namespace com.tessarunvald.command.game.target
{
    public record CompletedAcquireTargetIntroduction() : Command(IDs.GameCompletedAcquireTargetIntroduction);
    public record RequestTargetIntroduction(int TargetTilePointIndex) : Command(IDs.GameTargetRequestTargetIntroduction);
}

namespace com.tessarunvald.command.game.tutorial.aiminghelper
{
    /// <summary>
    /// The bare name says little outside its namespace, so qualify it where several are imported.
    /// In logs the id, GameTutorialAimingHelperCompleted, makes the source clear.
    /// </summary>
    public record Completed() : Command(IDs.GameTutorialAimingHelperCompleted);
    public record Played() : Command(IDs.GameTutorialAimingHelperPlayed);
}

namespace com.tessarunvald.command.game.tutorial.freeplay
{
    public record ClosedTelop() : Command(IDs.GameTutorialFreePlayClosedTelop);
    public record RequestInTelop() : Command(IDs.GameTutorialFreePlayRequestInTelop);
    public record RequestStartAimingForAppearedCup() : Command(IDs.GameTutorialFreePlayRequestStartAimingForAppearedCup);
    public record RequestStartAimingForHaveTargets() : Command(IDs.GameTutorialFreePlayRequestStartAimingForHaveTargets);
    public record RequestStartAimingForTargetIsZero() : Command(IDs.GameTutorialFreePlayRequestStartAimingForTargetIsZero);
}
