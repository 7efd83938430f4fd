using com.tessarunvald.command.game.cup;

namespace com.tessarunvald.command.stream.game.cup;

/// <summary>Reports that the shot may go on after the appearance of the cup.</summary>
public sealed class AppearCupChecker() : TableStream<tessarunvald.game.cup.AppearCupChecker>(COMs.GameCupAppearCupChecker)
{
    protected override void Subscribe(tessarunvald.game.cup.AppearCupChecker checker) =>
        checker.CompletedAppearedCupEvent = Push<CompletedAppearedCup>;
}
