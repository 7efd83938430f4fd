using com.outgame.battle;
using multiplay;
using Zarvo.Engine;
using static com.outgame.battle.Multiplay.NotificationType;

namespace sample.matchingtest;

/// <summary>Drives the matching of a ranked battle by hand, and goes into the game when it starts.</summary>
public sealed class MatchingTest : DebugBehaviourBase
{
    public const string kPrefabName = "work/sample/MatchingTest/matching_test";

    const int kRelayPort = 4530;

    Text? stateText_;
    /// <summary>Whether the test has joined a room, as far as it knows.</summary>
    bool login_;
    bool has_battle_begun_;

    public enum TEventId { kClose, kLoginRoom }

    public sealed record CustomKeyValue(string key, int value);

    // Read from the information for a rejoin.
    public string? roomname_ { get; private set; }
    public int actorid_ { get; private set; }

    public override string GetPrefabName() => kPrefabName;

    public void CreateRoom() => RandomJoinRoom();

    public void RandomJoinRoom()
    {
        if (!login_) Multiplay.JoinMatch(Multiplay.JoinType.RANK_MATCH, false, Notify);
    }

    public void LeaveRoom() => Multiplay.RoomLeave(Notify);

    /// <summary>Reads the information for a rejoin; null clears it.</summary>
    public void OnComplete(byte[]? binary)
    {
        actorid_ = 0;
        roomname_ = null;
        if (binary == null) return;
        var stream = new kx.core.BinaryStream();
        stream.SetBinary(binary);
        actorid_ = stream.TakeInt32();
        roomname_ = stream.TakeString();
    }

    public void ReplaceGamePlaySceneForMulti()
    {
        has_battle_begun_ = true;
        Multiplay.Term();
        kernel.SceneManager.RequestReplaceScene(scene.IDs.kTessarunvald);
    }

    /// <summary>The address of the relay that is chosen in the list; null for the first entry. False without the list.</summary>
    public bool GetServerAddress(out string? address)
    {
        var list = Find<Dropdown>("ServerList");
        var setting = list?.Value switch { 1 => "developer: relay for tests", 2 => "developer: relay of a developer", _ => null };
        address = setting == null ? null : $"{kx.core.Settings.Get(setting)}:{kRelayPort}";
        return list != null;
    }

    public void JoinedRoom() => Show("ルームに入室しました", login: true);
    public void JoinErrorRoom() => Show("通信エラー：", login: false);
    public void LogoutLobby() => Show("ログアウト完了", login: false);
    public void LoginedLobby() => Show("接続完了\nロビーに入室しました", login: true);
    public void LoginLobbyError() => Show("接続またはログインに\n失敗しました", login_);
    public void SendBinary() => Show("SendBinaryテストしました", login_);

    protected override void OnAwake()
    {
        Create();
        if (!kernel.MultiplayClientWorker.IsInitialized()) kernel.MultiplayClientWorker.CreateClientWorker();
        stateText_ = GetTextComponent("StateText");
        Log.Info($"stateText_:{stateText_}");
        (string Name, string Label, Action? Operation)[] buttons =
        [
            ("ConnectButton", "ルーム作成", CreateRoom), ("LobbyButton", "ランダム参加", RandomJoinRoom), ("RoomButton", "退室", LeaveRoom),
            // An interrupted battle is rejoined when the battle mode starts.
            ("GameStartButton", "再参加", null),
        ];
        foreach (var (name, label, operation) in buttons)
        {
            AddText($"{name}/Text", label);
            if (operation != null) AddListener(name, operation);
        }
        Multiplay.BattleModeStart(Notify);
    }

    protected override void OnUpdate() => Multiplay.Update();

    protected override void OnTerm()
    {
        stateText_ = null;
        Multiplay.Term();
        // The room outlives the matching, and the next player would be matched with nobody behind the seat.
        if (!has_battle_begun_) kernel.Global.multiplayer?.DisposeLobby();
    }

    void Notify(Multiplay.NotificationType type, int errorcode)
    {
        if (type is ERROR_RELAY or ERROR_API) JoinErrorRoom();
        else if (type is GAMESTART or REJOIN_INGAME) ReplaceGamePlaySceneForMulti();
        else if (type == LOGOUT) LogoutLobby();
        else if (type == JOINROOM)
        {
            JoinedRoom();
            // Without this the start of the battle would reach nobody.
            Multiplay.InRoomNotification(Notify, JoinEvent);
        }
    }

    void JoinEvent(RoomInfo.UserEventState state, int actorid) =>
        Show($"{Node.Name}だれかが入退室\n参加人数 : {Multiplay.GetPlayerData()?.Count}", login_);

    void Show(string text, bool login)
    {
        stateText_?.Content = text;
        login_ = login;
    }
}
