/*
 * Tracks the members of a relay room and turns messages from the matchmaker and the client worker
 * into join, user and start events. Initialize needs an existing matchmaker and client worker and
 * hooks the handlers; Term unhooks them and forgets the listeners. RoomInformationReceived
 * rebuilds Players from the server's list, and UserAssignmentReceived fills in each member's
 * details. Once the list is full and everybody has a name, the latter posts "ready" a single time.
 */
using kx.multiplay.matchmake;
using multiplay.matchmake.replication.network.message;
using static kx.multiplay.relay.RelayCodes;

namespace multiplay;

/// <summary>What is known of the joined room and its members. It introduces the player, and says "ready" once everybody is known.</summary>
public sealed class RoomInfo
{
    /// <summary>
    /// Keeps later introductions from posting "ready" again. Initialize and the player's own
    /// arrival in a room clear it.
    /// </summary>
    bool ready_;

    public enum UserEventState { NONE, JOIN, LEAVE, DISCONNECT, VISIBLE }

    /// <param name="rejoin">The player has got an old place back.</param>
    public delegate void JoinEvent(bool rejoin);
    public delegate void UserEvent(UserEventState state, int actorid);

    public JoinEvent? onjoinevent_ { get; set; }
    public UserEvent? onuserevent_ { get; set; }
    public Action<GameSetup>? onstartevent_ { get; set; }

    public List<PlayerData> Players { get; } = [];
    public string? RoomName { get; private set; }
    public int BattleID { get; private set; }
    public int StageID { get; private set; }
    public int MyID { get; private set; }
    /// <summary>
    /// 0 until the first room information arrives, so an introduction that comes earlier cannot
    /// complete the room.
    /// </summary>
    public int RoomUserMax { get; private set; }
    public int Seed { get; private set; }
    public int MyRank { private get; set; } = 1;

    /// <summary>
    /// Looked up on each use, because lobby and matchmaker can come and go. Null also when the
    /// matchmaker is of another type.
    /// </summary>
    static RealtimeMatchMaker? Room => kernel.Global.multiplayer?.GetLobby()?.GetMatchMaker() as RealtimeMatchMaker;

    /// <summary>Begins to listen to the room; false when there is none.</summary>
    public bool Initialize()
    {
        if (Room is not { } room) return false;
        RoomName = null;
        MyID = 0;
        BattleID = 0;
        ready_ = false;
        room.onroomevent_ = RoomEvent;
        var worker = kernel.Global.clientworker;
        Morsk.Assert(worker != null, "ClientWorker null");
        // Unhooks first, so that a second Initialize does not leave a handler subscribed twice and
        // handle each message twice.
        StopListening();
        worker.UserAssignmentReceived += UserAssignmentReceived;
        worker.RoomInformationReceived += RoomInformationReceived;
        worker.OnGameSetup += GameSetupReceived;
        return true;
    }

    /// <summary>
    /// Returns whether a matchmaker still exists: this stops listening but does not leave the room.
    /// </summary>
    public bool Term()
    {
        onjoinevent_ = null;
        onuserevent_ = null;
        onstartevent_ = null;
        Players.Clear();
        StopListening();
        Room?.onroomevent_ = null;
        return IsInRoom();
    }

    /// <summary>The player's actor number; -1 outside a room.</summary>
    public int GetMyID() => Room is { } room ? MyID = room.GetMyActorID() : -1;
    public string? GetMyRoomName() => Room?.GetMyRoom()?.name;
    /// <summary>
    /// -1 when the player is not in the list yet. A listed member that has not introduced itself
    /// has team 0.
    /// </summary>
    public int GetMyTeamID() => GetPlayer(GetMyID())?.teamid_ ?? -1;
    /// <summary>
    /// Without a room the answer is true.
    /// </summary>
    public bool GetRoomVisible() => Room?.GetMyRoom()?.visible ?? true;
    public void SetRoomVisible(bool visible) => Room?.SetRoomVisible(visible);
    /// <summary>Looks for another room in which somebody waits. The join event follows if there is one.</summary>
    public void SearchAgain() => Room?.SearchAgain();
    /// <summary>
    /// Takes the first entry of the relay's player list; -1 when there is no room or the list is
    /// empty.
    /// </summary>
    public int GetMasterClientID() => Room?.GetPlayerList() is [var oldest, ..] ? oldest : -1;
    public int GetPlayerCount() => Players.Count;
    public PlayerData? GetPlayer(int id) => Players.Find(player => player.id_ == id);
    public bool IsInRoom() => Room != null;

    /// <summary>Introduces the player to the room. Screens look the real name and country up by the user id.</summary>
    public void SendMyInfo()
    {
        var worker = kernel.Global.clientworker;
        Morsk.Assert(worker != null, "ClientWorker null");
        var id = GetMyID();
        var record = com.data.battle.RecordData.GetBattleTotalRecord().rank_;
        worker.SendMessage(new UserAssignment
        {
            name = $"Name {id}", characterid = apinetwork.ActiveSession.User.PlayCharacterId, userid = state.User.GetUserId(), rank = MyRank,
            rating = (short)record.rating_, grade = (byte)record.rank_, nationalflag = (byte)id,
            temporary1 = Draw(), temporary2 = Draw(), temporary3 = Draw(), temporary4 = Draw(),
        });

        // Gives 0 to 999, since the upper bound is exclusive.
        static int Draw() => Random.Shared.Next(1000);
    }

    /// <summary>
    /// Only the player's own arrival is handled as a join; other members appear through room
    /// information and introductions. A rejoin keeps Players and the ready state, a fresh join
    /// resets both.
    /// </summary>
    public void RoomEvent(byte code, int actorid)
    {
        if (code == (byte)AppEventCode.REJOIN_CODE)
        {
            RoomName = GetMyRoomName();
            onjoinevent_?.Invoke(true);
        }
        else if (code == kPropertiesChanged) onuserevent_?.Invoke(UserEventState.VISIBLE, 0);
        else if (code == kMemberJoined && onjoinevent_ != null && actorid == GetMyID())
        {
            RoomName = GetMyRoomName();
            // Who has moved here from another room gets a new number and team, and has to get ready again.
            Players.Clear();
            ready_ = false;
            onjoinevent_(false);
        }
    }

    public void UserAssignmentReceived(UserAssignment usr)
    {
        var id = (int)usr.clientid;
        if (GetPlayer(id) is not { } player)
        {
            player = new() { id_ = id };
            Players.Add(player);
        }
        // Must be read before Set fills the user id in. A repeated introduction then updates the
        // details without a second JOIN.
        var is_new = player.userid_ == 0;
        player.Set(usr);
        if (is_new) onuserevent_?.Invoke(UserEventState.JOIN, id);
        // With RoomUserMax 2 and both members listed, the first introduction stops here because
        // the other name is still null; the second passes.
        if (ready_ || Players.Count != RoomUserMax || Players.Exists(one => one.name_ == null)) return;
        ready_ = true;
        kernel.Global.clientworker?.PostReady();
    }

    public void RoomInformationReceived(RoomInformation room)
    {
        BattleID = room.battleid;
        RoomUserMax = room.playermax;
        StageID = room.stage;
        Seed = room.seed;
        // The old records are kept aside so that members who stay keep their introduction, which
        // this message does not carry.
        List<PlayerData> before = [.. Players], disconnected = [];
        Players.Clear();
        // Zip pairs ids and states by position and stops at the shorter list.
        foreach (var (id, state) in room.clientidlist.Zip(room.userstate))
        {
            var known = before.Find(player => player.id_ == id);
            // True only when the flag is set now and was not before, so a member who stays
            // disconnected is reported once. It has to run before state_ is overwritten below.
            if (known != null && (state & ~known.state_ & kStateDisconnected) != 0) disconnected.Add(known);
            Players.Add(known ?? new() { id_ = (int)id });
            Players[^1].state_ = state;
        }
        // Events come after the rebuild, so listeners see the new list. ToList finishes the
        // comparison before a listener can change Players. Records are compared by reference,
        // which works because known ones were reused.
        foreach (var player in before.Except(Players).ToList()) onuserevent_?.Invoke(UserEventState.LEAVE, player.id_);
        foreach (var player in disconnected) onuserevent_?.Invoke(UserEventState.DISCONNECT, player.id_);
    }

    void GameSetupReceived(GameSetup message) => onstartevent_?.Invoke(message);

    void StopListening()
    {
        // Removing a handler that was not added does nothing, so Initialize can call this before
        // its first subscription.
        if (kernel.Global.clientworker is not { } worker) return;
        worker.UserAssignmentReceived -= UserAssignmentReceived;
        worker.RoomInformationReceived -= RoomInformationReceived;
        worker.OnGameSetup -= GameSetupReceived;
    }

    /// <summary>A member. All but its number and state is unknown until it has introduced itself.</summary>
    public sealed class PlayerData
    {
        /// <summary>
        /// Null until the introduction arrives; the check for "ready" relies on that.
        /// </summary>
        public string? name_;
        /// <summary>The actor number, which is also the client id.</summary>
        public int id_;
        public int teamid_, characterid_, userid_, rank_;
        public short rating_;
        public byte grade_, nationalflag_, state_;
        public int temporary1, temporary2, temporary3, temporary4;

        /// <summary>
        /// Leaves id_ and state_ alone: the id is fixed when the record is created, and the state
        /// comes with room information.
        /// </summary>
        public void Set(UserAssignment usr)
        {
            name_ = usr.name;
            teamid_ = usr.teamid;
            characterid_ = usr.characterid;
            userid_ = usr.userid;
            rank_ = usr.rank;
            rating_ = usr.rating;
            grade_ = usr.grade;
            nationalflag_ = usr.nationalflag;
            temporary1 = usr.temporary1;
            temporary2 = usr.temporary2;
            temporary3 = usr.temporary3;
            temporary4 = usr.temporary4;
        }
    }
}
