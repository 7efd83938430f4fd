/*
 * Carries an online battle from the mode list through matching, the room and the entry cost to the
 * result. A friend's room is searched by passcode, and the room name in that answer is what the
 * join request takes. Fields whose types begin with IUser are database rows, which the endpoints'
 * Apply hands to UserRows.Write before the caller's callback runs.
 */
using dna.database;
using kx.gameplay.apinetwork;

namespace apinetwork;

// Shared with the server. The order of the fields is the form on the wire: append new ones, never move any.

public class APIMultiplayBattletopGetRequest : RequestBase;

public class APIMultiplayBattletopGetResponse : ResponseBase
{
    public IUserStatus? iUserStatus;
    /// <summary>
    /// The rejoin call returns the same type, so both answers can be handled alike. Test for null
    /// before offering a rejoin.
    /// </summary>
    public RejoinInfo? rejoinInfo;
    public RealtimeServerConnectionConfiguration? realtimeServerConnectionConfiguration;
    public List<BattleMode>? battleModeList;
    public List<BattleRuleParameter>? battleRuleParameterList;
    public int userRanking;
}

public class APIMultiplayMatchingqueriesGetRequest : RequestBase
{
    /// <summary>
    /// Every request here that has battleMasterVersion puts it first; keep it there, since position
    /// decides the wire form.
    /// </summary>
    public int battleMasterVersion, battleModeId;
}

public class APIMultiplayMatchingqueriesGetResponse : ResponseBase
{
    public List<MatchingProperty>? matchingProperties;
}

public class APIMultiplayRoomCreateRequest : RequestBase
{
    public int battleMasterVersion, battleModeId, battleMatchingType;
}

public class APIMultiplayRoomCreateResponse : ResponseBase
{
    public string roomName = "";
    public int roomPasscode, stageId;
    public List<MatchingProperty>? matchingProperties;
}

public class APIMultiplayRoomSearchRequest : RequestBase
{
    public int battleMasterVersion, roomPasscode;
}

public class APIMultiplayRoomSearchResponse : ResponseBase
{
    public string roomName = "";
    public int battleModeId;
}

public class APIMultiplayRoomJoinRequest : RequestBase
{
    public int battleMasterVersion;
    /// <summary>
    /// For a friend's room, copy this from the search answer. The room may close between the two
    /// calls, which is why both endpoints treat BATTLE_NO_SUCH_JOINABLE_ROOM as an ordinary error.
    /// </summary>
    public string roomName = "";
    public int actorId;
    public bool useGem;
}

public class APIMultiplayRoomJoinResponse : ResponseBase
{
    public int roomPasscode, battleMatchingType;
}

public class APIMultiplayRoomLeaveRequest : RequestBase;

public class APIMultiplayRoomLeaveResponse : ResponseBase;

public class APIMultiplayRoomRejoinRequest : RequestBase;

public class APIMultiplayRoomRejoinResponse : ResponseBase
{
    public RejoinInfo? rejoinInfo;
}

public class APIMultiplayBattleStartRequest : RequestBase
{
    public int battleMasterVersion, teamId, consumptionType, consumptionValue, numConsumptionGem;
}

public class APIMultiplayBattleStartResponse : ResponseBase
{
    /// <summary>
    /// All three rows go to UserRows.Write in one call, so the success callback runs after the
    /// payment has been handed over.
    /// </summary>
    public IUserStatus? iUserStatus;
    public IUserMoney? iUserMoney;
    public IUserMoneyOsSpecific? iUserMoneyOsSpecific;
}

public class APIMultiplayBattleresultSaveRequest : RequestBase
{
    public int battleMasterVersion;
    public BattleResult? battleResult;
}

public class APIMultiplayBattleresultSaveResponse : ResponseBase
{
    public int ranking, matchingType;
    public IUserStatus? iUserStatus;
    public IUserBattleModeRecord? iUserBattleModeRecord;
    public IUserBattleTotalRecord? iUserBattleTotalRecord;
    /// <summary>
    /// Apply writes only the status and the two records above. Both reward lists reach the caller
    /// untouched, through the success callback.
    /// </summary>
    public List<BattleReward>? battleRewardList;
    public List<BattleFriendReward>? battleFriendRewardList;
}
