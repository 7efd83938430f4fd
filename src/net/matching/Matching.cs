using apinetwork;
using kx.multiplay.relay;
using multiplay.matchmake.replication.network.message;
using Zarvo.Engine;
using ApiNotification = multiplay.MultiplayApiNetwork.NotificationType;
using RequestMode = multiplay.MultiplayApiNetwork.RequestMode;
using StepNotification = multiplay.LoginLobby.NotificationType;

namespace multiplay;

/// <summary>
/// Leads from the list of battle modes to the start of a battle, by turns asking the game server and the relay. Its replies come
/// only from <see cref="Update"/>, one in a frame. Lobby, room and client worker outlive it: the game needs them.
/// </summary>
public class Matching
{
    /// <summary>Stands in for a passcode where friends are matched at random, so that the cost of a friend's battle applies.</summary>
    const int kFriendAutoMatchPasscode = 99999;
    /// <summary>
    /// After so many seconds alone in a ranked room the player searches again. Somebody else may wait in a room that could not be found before,
    /// since its player's connection was lost for a moment or it was full.
    /// </summary>
    const float kSearchAgainTime = 30;
    const int kDefaultTurns = 20, kDefaultTeams = 2, kLifeCapacity = 4;

    NotificationType notification_;
    MatchingMode mode_;
    MultiplayApiNetwork? multiplayapi_;
    LoginLobby? room_;
    /// <summary>The request to send next: the relay has made it necessary while another one was running.</summary>
    RequestMode next_request_;
    string? lobbyname_;
    int battlemodeid_, realtimeerrorcode_;
    bool usegem_, gamestart_;
    /// <summary>How long the player has been alone since the last search, in seconds.</summary>
    float time_alone_;

    public enum NotificationType { NONE, OK, SEACH_OK, ERROR_REALTIME, ERROR_API, JOINROOM, GAMESTART, REJOIN_INGAME, LOGOUT }

    public enum MatchingMode
    {
        NONE, AUTOMATCH, FRIENDMATCH_CREATEROOM, FRIENDMATCH_JOINROOM, FRIENDMATCH_AUTOMATCH, REJOIN, CREATEROOM, FINDFRIEND,
        /// <summary>The return to a room that the game server has named.</summary>
        JOINROOM,
    }

    /// <param name="errorcode">The relay's code for ERROR_REALTIME, the game server's for ERROR_API; otherwise 0.</param>
    public delegate void Notification(NotificationType type, int errorcode);

    public Notification? onnotification_ { get; set; }
    public RoomInfo RoomInfo { get; } = new();
    public int RoomPass => multiplayapi_?.RoomPass ?? 0;

    MultiplayApiNetwork Api => multiplayapi_ ??= new() { BattleID = battlemodeid_ };
    /// <summary>The modes are known, and nothing is under way.</summary>
    bool CanJoin => multiplayapi_?.Mode == RequestMode.NONE && room_ == null;

    public int GetApiStatus() => multiplayapi_?.ResponseStatus ?? 0;
    public MathcingType GetMatchingType() => multiplayapi_?.MatchingType ?? MathcingType.eRank;
    public BattleInfo? GetBattleInfo(int id) => multiplayapi_?.GetBattleInfo(id);
    public BattleInfo? GetBattleInfo() => GetBattleInfo(RoomInfo.BattleID);
    public BattleRuleInfo? GetBattleRule(int battleid) => GetBattleInfo(battleid) is { } mode ? Api.GetBattleRule(mode.rule_) : null;
    public BattleRuleInfo? GetBattleRule() => GetBattleRule(battlemodeid_);

    /// <summary>Fetches the battle modes, and returns to an interrupted room if there is one.</summary>
    public virtual bool StartCheck()
    {
        if (room_ != null || !Api.Request(RequestMode.BATTLETOP)) return false;
        // The worker of an earlier battle cannot serve another.
        kernel.MultiplayClientWorker.DisposeClientWorker();
        return kernel.MultiplayClientWorker.CreateClientWorker();
    }

    /// <param name="battlemodeid">-1 for the first mode.</param>
    /// <param name="roompass">The passcode of a friend's room; 0 for the room that the last search found.</param>
    public virtual bool Join(int battlemodeid, MatchingMode mode, bool usegem, int roompass)
    {
        var is_friendly = mode is MatchingMode.FRIENDMATCH_CREATEROOM or MatchingMode.FRIENDMATCH_JOINROOM or MatchingMode.FRIENDMATCH_AUTOMATCH;
        if (!CanJoin || GetBattleInfo(battlemodeid) is not { } battle || GetBattleRule(battle.mode_) == null ||
            battle.GetMatchingInfo(is_friendly ? MathcingType.eFriend : MathcingType.eRank) is not { } way) return false;
        mode_ = mode;
        battlemodeid_ = battle.mode_;
        usegem_ = usegem;
        lobbyname_ = way.lobbyname_;
        Api.BattleID = battle.mode_;
        Api.UseGem = usegem;
        Api.RejoinGameStart = false;
        switch (mode)
        {
            case MatchingMode.AUTOMATCH: return Api.Request(RequestMode.MATCHINGPROPERTY);
            case MatchingMode.FRIENDMATCH_CREATEROOM: return Api.Request(RequestMode.CREATE_FRIEND);
            case MatchingMode.CREATEROOM: return Api.Request(RequestMode.CREATE);
            case MatchingMode.FRIENDMATCH_JOINROOM when roompass == 0: return Join(Api.RoomName, usegem, null);
            case MatchingMode.FRIENDMATCH_JOINROOM:
                Api.RoomPass = roompass;
                return Api.Request(RequestMode.ROOM_SEARCH);
            case MatchingMode.FRIENDMATCH_AUTOMATCH:
                Api.RoomPass = kFriendAutoMatchPasscode;
                return Join(null, usegem, lobbyname_);
            default: return true;
        }
    }

    /// <param name="roomname">Null for any listed room of the lobby.</param>
    public bool Join(string? roomname, bool usegem, string? lobbyname)
    {
        if (!CanJoin) return false;
        mode_ = MatchingMode.FRIENDMATCH_JOINROOM;
        usegem_ = usegem;
        lobbyname_ = lobbyname;
        Api.UseGem = usegem;
        Api.RejoinGameStart = false;
        RoomLogin(new JoinRoom { RoomName = roomname });
        return true;
    }

    /// <summary>Looks a room up without joining it.</summary>
    public bool RoomSeach(int roompass)
    {
        if (Api.Mode != RequestMode.NONE) return false;
        Api.RoomPass = roompass;
        mode_ = MatchingMode.NONE;
        return Api.Request(RequestMode.ROOM_SEARCH);
    }

    /// <summary>False once the battle has begun, and while the game server is told of the room.</summary>
    public bool Leave()
    {
        if (room_ != null && (gamestart_ || next_request_ != RequestMode.NONE || Api.Mode != RequestMode.NONE)) return false;
        room_?.Leave();
        return true;
    }

    public bool Rejoin() => RoomInfo.RoomName is { } name && Rejoin(RoomInfo.BattleID, name, RoomInfo.MyID);

    public void Update()
    {
        SearchAgain();
        NotificationCheck();
        var type = notification_;
        notification_ = NotificationType.NONE;
        var errorcode = type switch { NotificationType.ERROR_REALTIME => realtimeerrorcode_, NotificationType.ERROR_API => GetApiStatus(), _ => 0 };
        if (type != NotificationType.NONE) onnotification_?.Invoke(type, errorcode);
    }

    public void Term()
    {
        EndStep();
        multiplayapi_?.Term();
        multiplayapi_ = null;
        onnotification_ = null;
    }

    protected virtual void RoomLogin(LoginLobby step)
    {
        room_ = step;
        gamestart_ = false;
        step.LobbyName = lobbyname_;
        step.Login(Api.RealtimeServerAddress, Api.RealtimeProtocol);
    }

    protected virtual void NotificationCheck()
    {
        if (notification_ == NotificationType.NONE && room_ != null) Handle(room_.Notification);
        if (notification_ == NotificationType.NONE && multiplayapi_ != null) Handle(multiplayapi_.Notification);
        if (next_request_ != RequestMode.NONE && Api.Request(next_request_)) next_request_ = RequestMode.NONE;
    }

    protected virtual void RoomJoin(bool rejoin)
    {
        if (!rejoin)
        {
            Api.ActorID = RoomInfo.MyID;
            Api.RoomName = RoomInfo.RoomName;
            next_request_ = RequestMode.JOIN;
            return;
        }
        battlemodeid_ = RoomInfo.BattleID;
        // The set-up follows, and leads into the game.
        if (RoomInfo.Players.Exists(player => (player.state_ & RelayCodes.kStatePlaying) != 0)) Api.RejoinGameStart = true;
        if (Api.RejoinGameStart) return;
        notification_ = NotificationType.JOINROOM;
        // The last run of the program may have ended before it had introduced the player.
        if (RoomInfo.GetPlayer(RoomInfo.GetMyID())?.name_ == null) RoomInfo.SendMyInfo();
    }

    protected virtual void GameSetup(GameSetup message)
    {
        if (!InGameSetup(message.order))
        {
            notification_ = NotificationType.ERROR_REALTIME;
        }
        else if (Api.RejoinGameStart)
        {
            notification_ = NotificationType.REJOIN_INGAME;
        }
        else
        {
            gamestart_ = true;
            Api.BattleID = RoomInfo.BattleID;
            Api.TeamID = RoomInfo.GetMyTeamID();
            next_request_ = RequestMode.START;
        }
    }

    /// <summary>Fills the session for the battle. False, with nothing changed, when the order is not that of the members.</summary>
    protected virtual bool InGameSetup(long[] client_order)
    {
        var game = ActiveSession.System.ingame_gameplay;
        var players = RoomInfo.Players;
        var rule = GetBattleRule()?.rule_;
        if (players.Count != client_order.Length || players.Count == 0) return false;
        var name_text_id = GetBattleInfo()?.stage_?.Find(stage => stage.id_ == RoomInfo.StageID).textid_ ?? 0;
        return game.InitBattle(RoomInfo.StageID, name_text_id) && game.InitGamePlay(rule?.turn_ ?? kDefaultTurns)
            && game.InitTeam(rule?.team_ ?? kDefaultTeams) && game.InitUser(players.Count, kLifeCapacity)
            && players.Index().All(entry => InitUser(entry.Index, entry.Item));

        bool InitUser(int index, RoomInfo.PlayerData player) => game.InitUser(index, player.userid_, player.id_, player.characterid_,
            player.name_ ?? "", player.teamid_, Math.Max(0, Array.IndexOf(client_order, player.id_)), player.id_ == RoomInfo.GetMyID());
    }

    void SearchAgain()
    {
        var is_alone = mode_ is MatchingMode.AUTOMATCH or MatchingMode.CREATEROOM && RoomInfo.Players is [{ name_: not null }];
        time_alone_ = is_alone ? time_alone_ + Time.Step : 0;
        if (time_alone_ < kSearchAgainTime) return;
        time_alone_ = 0;
        RoomInfo.SearchAgain();
    }

    bool Rejoin(int battlemodeid, string roomname, int actorid)
    {
        if (GetBattleInfo(battlemodeid) == null) return false;
        lobbyname_ = null;
        mode_ = MatchingMode.REJOIN;
        RoomLogin(new JoinRoom { RoomName = roomname, ActorID = actorid });
        return true;
    }

    void Handle(StepNotification notification)
    {
        if (notification == StepNotification.NONE) return;
        if (notification == StepNotification.OK)
        {
            // The battle may begin at any moment now. Should the program end then, the next start asks for it.
            ActiveSession.User.SetMayBeInBattle(true);
            RoomInfo.onstartevent_ = GameSetup;
            RoomInfo.onjoinevent_ = RoomJoin;
            if (RoomInfo.Initialize()) return;
        }
        realtimeerrorcode_ = room_!.Error;
        EndStep();
        switch (notification)
        {
            case StepNotification.LOGOUT:
                ActiveSession.User.SetMayBeInBattle(false);
                next_request_ = RequestMode.LEAVE;
                break;
            case StepNotification.RANDOMMATCH_NOTFOUND when Join(battlemodeid_, MatchingMode.CREATEROOM, usegem_, 0):
                break;
            case StepNotification.ROOMCLOSE when mode_ == MatchingMode.JOINROOM:
                Api.RequestResult(MultiplayApiNetwork.kResultRoomGone, null);
                break;
            default:
                notification_ = notification == StepNotification.ERROR_EXTERNAL ? NotificationType.ERROR_API : NotificationType.ERROR_REALTIME;
                break;
        }
    }

    void Handle(ApiNotification notification)
    {
        switch (notification)
        {
            case ApiNotification.BATTLETOP_OK when Api.RoomName is { } interrupted:
                if (Rejoin(Api.BattleID, interrupted, Api.ActorID)) mode_ = MatchingMode.JOINROOM;
                else Api.RequestResult(MultiplayApiNetwork.kResultRoomGone, null);
                break;
            case ApiNotification.CREATE_OK or ApiNotification.CREATE_FRIEND_OK:
                var rule = GetBattleRule()!;
                RoomLogin(new CreateRoom
                {
                    RoomName = Api.RoomName, PlayerMax = rule.rule_.max_, TeamMax = rule.rule_.team_, BattleID = battlemodeid_, BattleRule = rule.id_,
                    StageID = Api.StageID, Visible = mode_ != MatchingMode.FRIENDMATCH_CREATEROOM, MatchingProperty = Api.MatchingProperty,
                });
                break;
            case ApiNotification.MATCHINGPROPERTY_OK:
                RoomLogin(new AutoMatch { MatchingProperty = Api.MatchingProperty });
                break;
            case ApiNotification.ROOM_SEARCH_OK when mode_ != MatchingMode.NONE:
                RoomLogin(new JoinRoom { RoomName = Api.RoomName });
                break;
            case ApiNotification.JOIN_OK when room_ != null:
                notification_ = NotificationType.JOINROOM;
                RoomInfo.MyRank = Api.Ranking;
                room_.RoomName = RoomInfo.RoomName;
                room_.ActorID = RoomInfo.MyID;
                RoomInfo.SendMyInfo();
                break;
            // A room that the game server does not know of, or has not been paid for, is of no use.
            case ApiNotification.ERROR when room_ != null:
                room_.ErrorLogout();
                break;
            default:
                notification_ = notification switch
                {
                    ApiNotification.BATTLETOP_OK or ApiNotification.RESULT_OK => NotificationType.OK,
                    ApiNotification.ROOM_SEARCH_OK => NotificationType.SEACH_OK,
                    ApiNotification.LEAVE_OK => NotificationType.LOGOUT,
                    ApiNotification.START_OK => NotificationType.GAMESTART,
                    ApiNotification.ERROR => NotificationType.ERROR_API,
                    _ => NotificationType.NONE,
                };
                break;
        }
    }

    void EndStep()
    {
        room_?.Term();
        RoomInfo.Term();
        room_ = null;
        next_request_ = RequestMode.NONE;
    }
}
