using static apinetwork.enums.StatusDefines.StatusCodeType;
using static kx.gameplay.apinetwork.TokenControlType;

namespace apinetwork;

/// <summary>Reads the battle modes and the relay's address, and writes the status row.</summary>
public sealed class APIMultiplayBattletopGet() : Endpoint<APIMultiplayBattletopGetRequest, APIMultiplayBattletopGetResponse>(
    Define.kAPIMultiplayBattletopGet, None)
{
    protected override void Apply(APIMultiplayBattletopGetResponse response) => UserRows.Write(response.iUserStatus);
}

/// <summary>Reads the room properties to match on.</summary>
public sealed class APIMultiplayMatchingqueriesGet() : Endpoint<APIMultiplayMatchingqueriesGetRequest, APIMultiplayMatchingqueriesGetResponse>(
    Define.kAPIMultiplayMatchingqueriesGet, None);

/// <summary>Reserves a room's name, passcode and stage.</summary>
public sealed class APIMultiplayRoomCreate() : Endpoint<APIMultiplayRoomCreateRequest, APIMultiplayRoomCreateResponse>(
    Define.kAPIMultiplayRoomCreate, Validate);

/// <summary>Finds a friend's room by its passcode. A mistyped passcode is an ordinary error.</summary>
public sealed class APIMultiplayRoomSearch() : Endpoint<APIMultiplayRoomSearchRequest, APIMultiplayRoomSearchResponse>(
    Define.kAPIMultiplayRoomSearch, None, Error(BATTLE_NO_SUCH_JOINABLE_ROOM));

/// <summary>Reports that the player has joined a room. A room that has closed meanwhile is an ordinary error.</summary>
public sealed class APIMultiplayRoomJoin() : Endpoint<APIMultiplayRoomJoinRequest, APIMultiplayRoomJoinResponse>(
    Define.kAPIMultiplayRoomJoin, Validate, Error(BATTLE_NO_SUCH_JOINABLE_ROOM));

/// <summary>Reports that the player has left the room.</summary>
public sealed class APIMultiplayRoomLeave() : Endpoint<APIMultiplayRoomLeaveRequest, APIMultiplayRoomLeaveResponse>(
    Define.kAPIMultiplayRoomLeave, Validate);

/// <summary>Asks for a running battle that the player may rejoin.</summary>
public sealed class APIMultiplayRoomRejoin() : Endpoint<APIMultiplayRoomRejoinRequest, APIMultiplayRoomRejoinResponse>(
    Define.kAPIMultiplayRoomRejoin, None);

/// <summary>Pays the entry cost of a battle and writes the changed rows.</summary>
public sealed class APIMultiplayBattleStart() : Endpoint<APIMultiplayBattleStartRequest, APIMultiplayBattleStartResponse>(
    Define.kAPIMultiplayBattleStart, Validate)
{
    protected override void Apply(APIMultiplayBattleStartResponse response) =>
        UserRows.Write(response.iUserStatus, response.iUserMoney, response.iUserMoneyOsSpecific);
}

/// <summary>Reports the result of a battle and writes the changed rows.</summary>
public sealed class APIMultiplayBattleresultSave() : Endpoint<APIMultiplayBattleresultSaveRequest, APIMultiplayBattleresultSaveResponse>(
    Define.kAPIMultiplayBattleresultSave, Validate)
{
    protected override void Apply(APIMultiplayBattleresultSaveResponse response) =>
        UserRows.Write(response.iUserStatus, response.iUserBattleModeRecord, response.iUserBattleTotalRecord);
}
