using apinetwork;

namespace multiplay;

/// <summary>
/// Shows the others the ball in the cup, and asks the game server for the result. The standings that go along decide nothing: the relay has
/// seen who has won.
/// </summary>
/// <param name="battle">The battle, which already names the player whose ball is in the cup.</param>
public sealed class BattleReport(state.ingame.GamePlay battle)
{
    /// <summary>The frames to wait before the last batch: the others run only the turns below its end, so the cup-in must lie before that.</summary>
    const int kFramesBeforeSending = 3;

    readonly MultiplayApiNetwork api_ = new();
    int frames_;

    /// <summary>The server has answered, or never will.</summary>
    public bool is_done { get; private set; }

    /// <summary>Asks what has become of a battle whose room is gone. The answer is eNone when it counts for nobody, or still runs.</summary>
    public static void FetchOutcome(Action<BattleRewardType> on_answer) => Send(
        MultiplayApiNetwork.kResultRoomGone,
        result => on_answer((BattleRewardType)(result.battleRewardList?.FirstOrDefault()?.battleRewardType
            ?? result.battleFriendRewardList?.FirstOrDefault()?.battleRewardType ?? 0)),
        _ => on_answer(BattleRewardType.eNone));

    /// <summary>Notes that the player knows how the battle ends, so that no later start tells it as news, here or on another device.</summary>
    public static void NoteKnownEnd()
    {
        ActiveSession.User.SetMayBeInBattle(false);
        Send(MultiplayApiNetwork.kResultKnown, null, null);
    }

    /// <summary>To be called in every frame from the cup-in on.</summary>
    public void Update()
    {
        is_done |= api_.Notification != MultiplayApiNetwork.NotificationType.NONE;
        // While the connection is lost, the others cannot have seen the cup-in.
        var room = kernel.Global.multiplayer?.GetLobby()?.GetMatchMaker() as kx.multiplay.matchmake.RealtimeMatchMaker;
        if (room?.client.state != kx.multiplay.relay.RelayClient.States.Joined || ++frames_ != kFramesBeforeSending) return;
        // The relay has the cup-in already, and has decided the battle by it. This batch lets the others run that turn, too.
        kernel.Global.clientworker?.client_turnmanager?.ForceDispatchActiveClientCommands();
        var players = battle.user_id!.Zip(battle.user_order!).OrderBy(player => player.Second);
        api_.RequestResult(MultiplayApiNetwork.kResultPlayed, [.. players.Select(player => player.First == battle.clear_user_id ? 1 : 2)]);
    }

    static void Send(int status, Action<APIMultiplayBattleresultSaveResponse>? on_answer, Action<int>? on_error) =>
        new APIMultiplayBattleresultSave().Send(
            new()
            {
                battleMasterVersion = MultiplayApiNetwork.GetBattleMasterVersion(), battleResult = new() { status = status, standings = [] },
            },
            on_answer, on_error);
}
