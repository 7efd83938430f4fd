using static apinetwork.enums.StatusDefines.StatusCodeType;
using static kx.gameplay.apinetwork.TokenControlType;

namespace apinetwork;

/// <summary>Reads a tour and the player's standing in it.</summary>
public sealed class APITourTopGet() : Endpoint<APITourTopGetRequest, APITourTopGetResponse>(
    Define.kAPITourTopGet, Validate, Fatal(TOUR_NOT_EXIST), MaintenanceLeadsHome);

/// <summary>Reads today's stages of a tour and the player's results.</summary>
public sealed class APITourStageDetailGet() : Endpoint<APITourStageDetailGetRequest, APITourStageDetailGetResponse>(
    Define.kAPITourStageDetailGet, None, Fatal(TOUR_NOT_EXIST), MaintenanceLeadsHome);

/// <summary>Reads a player's results of one tour day.</summary>
public sealed class APITourScoreBoardGet() : Endpoint<APITourScoreBoardGetRequest, APITourScoreBoardGetResponse>(
    Define.kAPITourScoreBoardGet, None, Fatal(USER_NOT_EXISTS), Fatal(TOUR_NOT_EXIST), MaintenanceLeadsHome);

/// <summary>Asks where to upload the replay of a tour play. It is silent about an unknown tour or stage, with which the save deals.</summary>
public sealed class APITourReplayUploadUrlGet() : Endpoint<APITourReplayUploadUrlGetRequest, APITourReplayUploadUrlGetResponse>(
    Define.kAPITourReplayUploadUrlGet, None, Quiet(TOUR_NOT_EXIST), Quiet(TOUR_STAGE_NOT_EXIST), Error(TOUR_DATES_OUT_OF_RANGE),
    Error(TOUR_STAGE_CAN_NOT_PLAY), Quiet(TOUR_STAGE_UPLOAD_URL_CREAT_AND_RESULT_SAVE_OUT_OF_PERIOD), Error(CHARA_NOT_ACQUIRED),
    MaintenanceLeadsHome);

/// <summary>Saves the result of one tour stage.</summary>
public sealed class APITourStageResultSave() : Endpoint<APITourStageResultSaveRequest, APITourStageResultSaveResponse>(
    Define.kAPITourStageResultSave, Validate, Quiet(TOUR_NOT_EXIST), Quiet(TOUR_STAGE_NOT_EXIST), Error(TOUR_DATES_OUT_OF_RANGE),
    Error(TOUR_STAGE_CAN_NOT_PLAY), Quiet(TOUR_STAGE_UPLOAD_URL_CREAT_AND_RESULT_SAVE_OUT_OF_PERIOD), Error(CHARA_NOT_ACQUIRED))
{
    public void RequestAPI(APITourStageResultSaveRequest request, bool maintenanceFunctionToHome, bool isErrorRecoveryRequest) =>
        Start(request, isErrorRecoveryRequest, maintenanceFunctionToHome ? [MaintenanceLeadsHome] : []);
}

/// <summary>Reads the rewards for the ranks of a tour.</summary>
public sealed class APITourRankingRewardInfoListGet() : Endpoint<APITourRankingRewardInfoListGetRequest, APITourRankingRewardInfoListGetResponse>(
    Define.kAPITourRankingRewardInfoListGet, None, Fatal(TOUR_NOT_EXIST), MaintenanceLeadsHome);

/// <summary>Reads a page of a ranking.</summary>
public sealed class APIRankingScoreRankingListGet() : Endpoint<APIRankingScoreRankingListGetRequest, APIRankingScoreRankingListGetResponse>(
    Define.kAPIRankingScoreRankingListGet, None, Error(RANKING_NOT_EXISTS), Fatal(SCORE_RANKING_UNSUPPORTED_RANKING_TYPE),
    Fatal(SCORE_RANKING_CONVERSION_ERROR));

/// <summary>Reads the rows of a ranking around the player.</summary>
public sealed class APIRankingAroundUserScoreRankingListGet()
    : Endpoint<APIRankingAroundUserScoreRankingListGetRequest, APIRankingAroundUserScoreRankingListGetResponse>(
    Define.kAPIRankingAroundUserScoreRankingListGet, None, Error(RANKING_NOT_EXISTS), Fatal(SCORE_RANKING_UNSUPPORTED_RANKING_TYPE),
    Fatal(SCORE_RANKING_CONVERSION_ERROR));

/// <summary>Reads a team ranking.</summary>
public sealed class APIRankingTeamScoreRankingListGet()
    : Endpoint<APIRankingTeamScoreRankingListGetRequest, APIRankingTeamScoreRankingListGetResponse>(
    Define.kAPIRankingTeamScoreRankingListGet, None, Error(RANKING_NOT_EXISTS), Fatal(SCORE_RANKING_UNSUPPORTED_RANKING_TYPE));
