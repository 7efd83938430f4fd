using kx.gameplay.apinetwork;
using static apinetwork.enums.StatusDefines.StatusCodeType;
using static kx.gameplay.apinetwork.TokenControlType;

namespace apinetwork;

/// <summary>Reads the permanent missions.</summary>
public sealed class APIMissionResidentListGet() : Endpoint<APIMissionResidentListGetRequest, APIMissionResidentListGetResponse>(
    Define.kAPIMissionResidentListGet, None);

/// <summary>Reads today's missions.</summary>
public sealed class APIMissionDailyListGet() : Endpoint<APIMissionDailyListGetRequest, APIMissionDailyListGetResponse>(
    Define.kAPIMissionDailyListGet, None);

/// <summary>Reads the missions of the running events.</summary>
public sealed class APIMissionLimitedTimeListGet() : Endpoint<APIMissionLimitedTimeListGetRequest, APIMissionLimitedTimeListGetResponse>(
    Define.kAPIMissionLimitedTimeListGet, None);

/// <summary>Reads the missions of a tour.</summary>
public sealed class APIMissionTourListGet() : Endpoint<APIMissionTourListGetRequest, APIMissionTourListGetResponse>(
    Define.kAPIMissionTourListGet, None);

/// <summary>Receives the reward of one mission.</summary>
public sealed class APIMissionRewardReceive() : Endpoint<APIMissionRewardReceiveRequest, APIMissionRewardReceiveResponse>(
    Define.kAPIMissionRewardReceive, Validate, Error(MISSION_NOT_EXISTS), Error(MISSION_REWARD_RECEIVED), Error(MISSION_REWARD_ERROR))
{
    public Action<APIMissionRewardReceiveResponse?>? OnDone { get; set; }

    /// <summary>Calls <see cref="OnDone"/>; for callers that bind it as their success callback.</summary>
    public void FinishAPI(HttpParam param) => OnDone?.Invoke(param.responseParam as APIMissionRewardReceiveResponse);
}

/// <summary>Receives all waiting rewards of one kind of mission.</summary>
public sealed class APIMissionRewardBulkReceive() : Endpoint<APIMissionRewardBulkReceiveRequest, APIMissionRewardBulkReceiveResponse>(
    Define.kAPIMissionRewardBulkReceive, Validate, Error(MISSION_NOT_EXISTS), Error(MISSION_REWARD_RECEIVED), Error(MISSION_REWARD_ERROR));
