namespace multiplay;

/// <summary>Tells the game server who has won a battle.</summary>
public sealed class BattleReport
{
    readonly MultiplayApiNetwork api_ = new();

    /// <param name="battle">With the player whose ball is in the cup.</param>
    public BattleReport(state.ingame.GamePlay battle)
    {
        // The others learn of the cup-in at once, so that their reports come in time to agree.
        kernel.Global.clientworker?.client_turnmanager?.ForceDispatchActiveClientCommands();
        var players = battle.user_id!.Zip(battle.user_order!).OrderBy(player => player.Second);
        api_.RequestResult(MultiplayApiNetwork.kResultPlayed, [.. players.Select(player => player.First == battle.clear_user_id ? 1 : 2)]);
    }

    /// <summary>The server has answered, or never will.</summary>
    public bool IsDone() => api_.Notification != MultiplayApiNetwork.NotificationType.NONE || api_.Mode == MultiplayApiNetwork.RequestMode.NONE;
}
