using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Shows technical points as they are earned.</summary>
public sealed class GameScore : TableObserver
{
    protected override void Subscribe() =>
        Always<GameUpdateScore>(points => hud_score?.NotifyUpdateBallScore(points.user_index, points.user_score, points.add_score));
}
