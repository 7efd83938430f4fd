/*
 * Carries an online battle's steps, from the list of modes to the result, to the game server and
 * turns the answers into properties and one outcome for the caller to poll. Request or
 * RequestResult records the mode and hands Send an endpoint, a body and a function that stores the
 * answer and picks the outcome. The caller reads Notification until it is not NONE, which also
 * frees Mode. BATTLETOP belongs before the other requests, because it brings the master version
 * that they send and the battle list from which START takes its cost.
 */
using apinetwork;
using kx.gameplay.apinetwork;

namespace multiplay;

/// <summary>Asks the game server about battles, one request at a time, and keeps what it answered.</summary>
public class MultiplayApiNetwork
{
    /// <summary>Stands for the first battle mode.</summary>
    public const int BATTLEIDNONE = -1;
    /// <summary>
    /// BattleID holds this after a battle top answer that names no room to return to.
    /// </summary>
    public const int NONEIDSELETED = 0;
    /// <summary>The status of a result: the battle was played to its end, its room was gone, or the player knows how it ends.</summary>
    public const int kResultPlayed = 1, kResultRoomGone = 2, kResultKnown = 3;

    /// <summary>
    /// Static, so it outlives an instance and Term. It is -1 until a battle top answer brings the
    /// version.
    /// </summary>
    static int battlemasterversion_ = -1;

    /// <summary>
    /// Set when an answer or failure arrives, or by RequestBattleStart when nothing can be sent;
    /// cleared when Notification is read.
    /// </summary>
    NotificationType notification_;
    List<BattleRuleInfo>? rulelist_;
    List<BattleInfo>? battlelist_;

    /// <summary>
    /// The order matters: Request accepts only what lies between NONE and RESULT, so a mode added
    /// after RESULT would be refused. One added before it without a case of its own would start a
    /// battle.
    /// </summary>
    public enum RequestMode { NONE, BATTLETOP, CREATE, CREATE_FRIEND, MATCHINGPROPERTY, ROOM_SEARCH, JOIN, LEAVE, START, RESULT }

    public enum NotificationType
    {
        NONE, BATTLETOP_OK, CREATE_OK, CREATE_FRIEND_OK, MATCHINGPROPERTY_OK, ROOM_SEARCH_OK, JOIN_OK, LEAVE_OK, START_OK, RESULT_OK, ERROR,
    }

    /// <summary>The passcode of the room; 0 for none.</summary>
    public int RoomPass { get; set; }
    public string? RoomName { get; set; }
    public int ActorID { get; set; }
    public int BattleID { get; set; }
    public int TeamID { private get; set; }
    public bool UseGem { private get; set; }
    /// <summary>The room to return to has begun its battle.</summary>
    public bool RejoinGameStart { get; set; }

    public int StageID { get; private set; }
    /// <summary>
    /// 0 after an answer, otherwise the status of the failure. It can be non-zero beside an OK
    /// outcome, since LEAVE and RESULT accept some failures.
    /// </summary>
    public int ResponseStatus { get; private set; }
    public MathcingType MatchingType { get; private set; }
    public int Ranking { get; private set; }
    /// <summary>The relay's host and port.</summary>
    public string? RealtimeServerAddress { get; private set; }
    /// <summary>True for TCP.</summary>
    public bool RealtimeProtocol { get; private set; }
    /// <summary>
    /// Replaced by the answers to CREATE, CREATE_FRIEND and MATCHINGPROPERTY; null when the server
    /// sends no properties.
    /// </summary>
    public Dictionary<string, string>? MatchingProperty { get; private set; }
    /// <summary>The request whose outcome has not been taken yet.</summary>
    public RequestMode Mode { get; private set; }

    /// <summary>The outcome of the request. Reading it makes room for the next request.</summary>
    public NotificationType Notification
    {
        get
        {
            var taken = notification_;
            // While the request is still running there is nothing to take, and Mode must stay as
            // it is so that Request keeps refusing a second one.
            if (taken != NotificationType.NONE)
            {
                notification_ = NotificationType.NONE;
                Mode = RequestMode.NONE;
            }
            return taken;
        }
    }

    public static int GetBattleMasterVersion() => battlemasterversion_;

    /// <summary>
    /// Null before the list has arrived or when no mode matches. BATTLEIDNONE matches at the first
    /// element, so it yields the head of the list.
    /// </summary>
    public BattleInfo? GetBattleInfo(int id) => battlelist_?.Find(mode => id == BATTLEIDNONE || mode.mode_ == id);
    public BattleRuleInfo? GetBattleRule(int rule) => rulelist_?.Find(one => one.id_ == rule);

    /// <summary>
    /// Drops the lists and properties only. The master version, the room data and a pending outcome
    /// remain.
    /// </summary>
    public void Term()
    {
        rulelist_ = null;
        battlelist_ = null;
        MatchingProperty = null;
    }

    /// <summary>Sends a request to the game server; false while another one is running.</summary>
    public bool Request(RequestMode mode)
    {
        // RESULT is refused here because it needs a status and standings, which RequestResult
        // takes.
        if (Mode != RequestMode.NONE || mode is <= RequestMode.NONE or >= RequestMode.RESULT) return false;
        Mode = mode;
        var version = battlemasterversion_;
        switch (mode)
        {
            case RequestMode.BATTLETOP:
                Send(new APIMultiplayBattletopGet(), new(), TakeBattleTop);
                break;
            case RequestMode.CREATE or RequestMode.CREATE_FRIEND:
                var type = mode == RequestMode.CREATE ? MathcingType.eRank : MathcingType.eFriend;
                Send(new APIMultiplayRoomCreate(), new() { battleMasterVersion = version, battleModeId = BattleID, battleMatchingType = (int)type },
                    room =>
                    {
                        RoomName = room.roomName;
                        RoomPass = room.roomPasscode;
                        StageID = room.stageId;
                        MatchingProperty = ToTable(room.matchingProperties);
                        // The passcode in the answer decides the outcome, not the mode asked for:
                        // passcode 0 gives CREATE_OK, 1234 gives CREATE_FRIEND_OK.
                        return RoomPass != 0 ? NotificationType.CREATE_FRIEND_OK : NotificationType.CREATE_OK;
                    });
                break;
            case RequestMode.MATCHINGPROPERTY:
                Send(new APIMultiplayMatchingqueriesGet(), new() { battleMasterVersion = version, battleModeId = BattleID }, queries =>
                {
                    MatchingProperty = ToTable(queries.matchingProperties);
                    return NotificationType.MATCHINGPROPERTY_OK;
                });
                break;
            case RequestMode.ROOM_SEARCH:
                Send(new APIMultiplayRoomSearch(), new() { battleMasterVersion = version, roomPasscode = RoomPass }, room =>
                {
                    RoomName = room.roomName;
                    return NotificationType.ROOM_SEARCH_OK;
                });
                break;
            case RequestMode.JOIN:
                RequestRoomJoin();
                break;
            case RequestMode.LEAVE:
                // The room is left, whatever the game server says to it.
                Send(new APIMultiplayRoomLeave(), new(), _ => NotificationType.LEAVE_OK, _ => NotificationType.LEAVE_OK);
                break;
            default:
                RequestBattleStart();
                break;
        }
        return true;
    }

    /// <param name="result">The standings in playing order; 1 is the winner.</param>
    public void RequestResult(int status, List<int>? result)
    {
        const int kFailedToFinish = (int)apinetwork.enums.StatusDefines.StatusCodeType.BATTLE_FAILED_TO_FINISH;
        Mode = RequestMode.RESULT;
        Send(new APIMultiplayBattleresultSave(),
            new() { battleMasterVersion = battlemasterversion_, battleResult = new() { status = status, standings = result ?? [] } },
            _ => NotificationType.RESULT_OK, code => code == kFailedToFinish ? NotificationType.RESULT_OK : NotificationType.ERROR);
    }

    /// <summary>
    /// Needs RoomName, and ActorID when returning to an old place; both can come from the battle
    /// top. The answer tells the passcode, which RequestBattleStart later uses to choose the
    /// matching type.
    /// </summary>
    protected virtual void RequestRoomJoin() => Send(new APIMultiplayRoomJoin(),
        new() { battleMasterVersion = battlemasterversion_, roomName = RoomName ?? "", actorId = ActorID, useGem = UseGem }, room =>
        {
            RoomPass = room.roomPasscode;
            MatchingType = (MathcingType)room.battleMatchingType;
            return NotificationType.JOIN_OK;
        });

    protected virtual void RequestBattleStart()
    {
        // The price depends on the mode and on whether the room has a passcode. An unloaded list,
        // an unknown mode or a missing matching entry all end up here as null.
        if (GetBattleInfo(BattleID)?.GetMatchingInfo(RoomPass != 0 ? MathcingType.eFriend : MathcingType.eRank) is not { cost_: var cost })
        {
            // Nothing is sent, yet Request still returns true; the caller learns of the failure
            // through Notification, just as with a failed request.
            notification_ = NotificationType.ERROR;
            return;
        }
        Send(new APIMultiplayBattleStart(), new()
        {
            battleMasterVersion = battlemasterversion_, teamId = TeamID,
            consumptionType = (int)cost.type_, consumptionValue = cost.value_, numConsumptionGem = cost.gem_,
        }, _ => NotificationType.START_OK);
    }

    NotificationType TakeBattleTop(APIMultiplayBattletopGetResponse top)
    {
        // Checked before anything is stored, so an answer without relay settings leaves the
        // earlier state whole. ResponseStatus is then 0 although the outcome is ERROR.
        if (top.realtimeServerConnectionConfiguration is not { } relay) return NotificationType.ERROR;
        battlemasterversion_ = top.common!.latestBattleMasterVersion;
        RealtimeServerAddress = $"{relay.masterAddress}:{relay.port}";
        RealtimeProtocol = relay.isTcp;
        Ranking = top.userRanking;
        // A list missing from the answer keeps the one already held, while an empty list replaces
        // it.
        battlelist_ = top.battleModeList?.ConvertAll(mode => new BattleInfo().Set(mode)) ?? battlelist_;
        rulelist_ = top.battleRuleParameterList?.ConvertAll(rule => new BattleRuleInfo().Set(rule)) ?? rulelist_;
        // Cleared first, so that a room from an earlier answer is not taken for one to return to.
        ActorID = 0;
        RoomName = null;
        BattleID = NONEIDSELETED;
        if (top.rejoinInfo is { roomName.Length: > 0 } room)
        {
            ActorID = room.actorId;
            RoomName = room.roomName;
            BattleID = room.battleModeId;
            RejoinGameStart = room.battleStarted;
            MatchingType = (MathcingType)room.battleMatchingType;
            RoomPass = room.roomPasscode;
        }
        return NotificationType.BATTLETOP_OK;
    }

    /// <summary>
    /// Common path of the requests. The take function stores the answer and returns the outcome;
    /// the fail function may turn a status into an outcome, and without it a failure is ERROR.
    /// </summary>
    void Send<TRequest, TResponse>(
        Endpoint<TRequest, TResponse> endpoint, TRequest request, Func<TResponse, NotificationType> take, Func<int, NotificationType>? fail = null)
        where TRequest : RequestBase where TResponse : ResponseBase => endpoint.Send(request,
            answer =>
            {
                notification_ = take(answer);
                ResponseStatus = 0;
            },
            status =>
            {
                notification_ = fail?.Invoke(status) ?? NotificationType.ERROR;
                ResponseStatus = status;
            });

    /// <summary>
    /// Null or empty input gives null. ToDictionary would throw on a repeated key, so entries are
    /// grouped first and the last wins: a=1, a=2 becomes a=2. A null key is stored as an empty one.
    /// </summary>
    static Dictionary<string, string>? ToTable(List<MatchingProperty>? properties) => properties is not [_, ..] ? null : properties
        .GroupBy(one => one.matchingPropertyKey ?? "").ToDictionary(same => same.Key, same => same.Last().matchingPropertyValue);
}
