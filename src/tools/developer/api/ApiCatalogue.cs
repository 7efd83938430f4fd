/*
 * Maps the text of a button to an action that builds an endpoint with a sample request and hands
 * both to the ApiTest it is given. ApiTest finds the action by its Row, counts the run, then
 * invokes it; Send logs the request and passes on to Ask, which hooks up the answer and sends. The
 * actions run at each press, so a sample holds the time and run count of that press. An
 * EditedRequest takes the place of the sample only inside Send and Ask, so the sample is built
 * even then, and the edited one must have the row's request type. The helpers below Buttons serve
 * rows that need more than one expression.
 */
using apinetwork;
using apinetwork.enums;
using apinetwork.logic;
using kx.gameplay.database;
using Zarvo.Engine;

namespace sample.apitest;

/// <summary>A sample request for every endpoint. The values are made up, so the server refuses some; that is an answer too.</summary>
public static class ApiCatalogue
{
    /// <summary>
    /// Values of giftViewType. GiftListOpen and GiftOpenedListGet send the same APIGiftListOpen
    /// through OpenGifts and differ only in which of these two they pass; GiftListGet uses the
    /// first as well.
    /// </summary>
    const int kLimitedGifts = 1, kOpenedGifts = 3;
    /// <summary>
    /// kOs and kDevice go with the requests that link or switch an account, whereas the GameStart
    /// row reads the real system and device from Platform. kUserCode is shared by the rows that get
    /// and put a link code, so both speak of the same user.
    /// </summary>
    const string kOs = "1.2.3", kDevice = "test_device", kUserCode = "usercode", kGiftId = "11111111-1111-1111-1111-11111111111";
    /// <summary>
    /// Each token is shared by all rows of its service, so that connecting, switching and
    /// disconnecting refer to the same account. Changing one here changes it for the whole group.
    /// </summary>
    const string kFacebookToken = "sampleaccesskey", kGoogleToken = "sampletoken", kTwitterToken = "sampleauthkey";
    /// <summary>
    /// Sent together with kTwitterToken in all three Twitter rows; change the two as a pair.
    /// </summary>
    const string kTwitterSecret = "sampleauthkeysecret";

    /// <summary>What sends each request, by the text of its button.</summary>
    public static readonly OrderedDictionary<string, Action<ApiTest>> Rows = new()
    {
        ["UserRegister"] = test => test.Ask(new APIUserRegister(), GameStart.CreateRegistRequest(), "RegistUserResponse : "),
        ["UserAuth"] = test => test.Ask(new APIUserAuth(), GameStart.CreateAuthRequest(), "AuthUserResponse : "),
        ["GameStart"] = test => test.Ask(new APIUserGameStart(), new() { osVersion = Platform.System, deviceName = Platform.Device },
            "UserGameStartResponse : "),
        ["UserHome"] = test => test.Send(new APIUserHomeGet(), new()),
        ["MasterNameGet"] = test => test.Ask(new APIGetMasterName(), new() { queryVersion = 0 }, "GetMasterNameResponse : "),
        ["MasterGet"] = test => test.Ask(new APIMasterdataGet(), new() { tableName = "m_config" },
            "kx.gameplay.database.CommonInfoForNetwork : ", then: WriteTable),
        ["ItemShopPurchase"] = test => test.Send(new APIItemShopPurchase(), new() { productItemId = 1, count = 1, priceGem = 50 },
            request: "", response: "ApiTestItemShopPurchaseResponse : "),
        ["LanguageDownload"] = test => test.Ask(new APILanguageDownload(), new() { textType = 1003 }, "ApiTestLanguageDownloadResponse : "),
        ["LanguageVersion"] = test => test.Ask(new APILanguageVersionUpList(), new() { userLanguageVersion = 2 },
            "ApiTestLanguageVersionUpListResponse : "),
        ["UserLifeFullRecover"] = test => test.Ask(new APIUserLifeFullrecover(), new() { useGem = 50 }, "ApiTestUserLifeFullRecover : "),
        ["GiftListGet"] = test => test.Ask(new APIGiftListGet(),
            new() { giftViewType = kLimitedGifts, pageIndex = 1, sortType = (int)APIGiftListGet.GiftSortType.kNewer },
            "ApiTestGiftListGetResponse : "),
        ["GiftListOpen"] = test => OpenGifts(test, kLimitedGifts),
        ["GiftOpenedListGet"] = test => OpenGifts(test, kOpenedGifts),
        ["UserDataNameGet"] = test => test.Ask(new APIUserDatanameGet(), new(), "ApiTestUserDataNameGetResponse : "),
        ["UserDataGet"] = test => test.Ask(new APIUserDataGet(), new() { tableName = "i_user_status" }, "ApiTestUserDataGetResponse : "),
        ["MultiplayBattltopGet"] = test => test.Send(new APIMultiplayBattletopGet(), new()),
        ["MultiplayRoomCreate"] = test => test.Send(new APIMultiplayRoomCreate(),
            new() { battleMasterVersion = 3, battleModeId = 1, battleMatchingType = 1 }),
        ["MultiplayRoomSearch"] = test => test.Send(new APIMultiplayRoomSearch(), new() { battleMasterVersion = 3, roomPasscode = 58203 }),
        ["MultiplayRoomJoin"] = test => test.Send(new APIMultiplayRoomJoin(),
            new() { battleMasterVersion = 3, roomName = "abcde", actorId = 1, useGem = false },
            request: "ApiTestMultiplayRoomJoin Request : ", response: "ApiTestMultiplayRoomJoin Response: "),
        ["MultiplayRoomRejoin"] = test => test.Send(new APIMultiplayRoomRejoin(), new()),
        ["MultiplayRoomLeave"] = test => test.Send(new APIMultiplayRoomLeave(), new()),
        ["MultiplayMatchingQueriesGet"] = test => test.Send(new APIMultiplayMatchingqueriesGet(),
            new() { battleMasterVersion = 3, battleModeId = 1 }),
        ["MultiplayBattleStart"] = test => test.Send(new APIMultiplayBattleStart(),
            new() { teamId = 1, battleMasterVersion = 3, consumptionType = 2, consumptionValue = 100, numConsumptionGem = 50 }),
        ["MultiplayBattleresultSave"] = test => test.Send(new APIMultiplayBattleresultSave(),
            new() { battleMasterVersion = 3, battleResult = new() { status = 1 } }),
        ["CharaDisplayListGet"] = test => test.Ask(new APICharacterDisplayListGet(), new(), "ApiTestCharacterDisplayListGet : "),
        ["CharaPurchase"] = test => test.Ask(new APICharacterUserCharaPurchase(), new() { charaId = 1, purchaseType = 2, price = 100 },
            "ApiTestCharacterUserCharaPurchase : "),
        ["CharaGiftOpen"] = test => test.Ask(new APICharacterGiftOpen(), new() { giftViewType = 1, userGiftId = "test-gift-01" },
            "ApiTestCharacterGiftOpen : "),
        ["TourTopGet"] = test => test.Send(new APITourTopGet(), new() { tourId = 1 }),
        ["TourStageDetailGet"] = test => test.Send(new APITourStageDetailGet(), new() { tourId = 1 }),
        ["TourScoreBoardGet"] = test => test.Send(new APITourScoreBoardGet(), new() { userId = 1, tourId = 1, tourDates = 1 }),
        ["TourReplayUploadUrlGet"] = test => test.Send(new APITourReplayUploadUrlGet(),
            new() { tourId = 1, tourStageId = 1, tourDates = 1, charaId = 1 }),
        ["TourStageResultSave"] = SaveTourPlay,
        ["TourRankingRewardInfoListGet"] = test => test.Send(new APITourRankingRewardInfoListGet(), new() { tourId = 1 }),
        ["UserUserBasicInfoListGet"] = test => test.Send(new APIUserUserBasicInfoListGet(), new() { userIdList = [1, 2, 3, 4, 5] }),
        ["UserUserDetailInfoGet"] = test => test.Send(new APIUserUserDetailInfoGet(), new() { userId = 1 }),
        ["RankingScoreRankingListGet"] = test => test.Send(new APIRankingScoreRankingListGet(),
            new() { functionId = 1, rankingFunctionType = 2, offset = 0, limit = 100 }),
        ["RankingAroundUserScoreRankingListGet"] = test => test.Send(new APIRankingAroundUserScoreRankingListGet(),
            new() { functionId = 1, rankingFunctionType = 2, upper = 49, lower = 50 }),
        ["RankingTeamScoreRankingListGet"] = test => test.Send(new APIRankingTeamScoreRankingListGet(),
            new() { functionId = 1, rankingFunctionType = 2 }),
        ["MissionResidentListGet"] = test => test.Send(new APIMissionResidentListGet(), new()),
        ["MissionDailyListGet"] = test => test.Send(new APIMissionDailyListGet(), new()),
        ["MissionLimitedTimeListGet"] = test => test.Send(new APIMissionLimitedTimeListGet(), new()),
        ["MissionTourListGet"] = test => test.Send(new APIMissionTourListGet(), new() { tourId = 1 }),
        ["MissionRewardReceive"] = test => test.Send(new APIMissionRewardReceive(), new() { missionType = 4, missionId = 1 }),
        ["MissionRewardBulkReceive"] = test => test.Send(new APIMissionRewardBulkReceive(), new() { missionType = 1, tourId = 1 }),
        ["IntervalRewardReceive"] = test => test.Send(new APIBonusIntervalRewardReceive(), new() { intervalRewardType = 3 }),
        ["NumberLimitRewardReceive"] = test => test.Send(new APIBonusNumberLimitRewardReceive(), new() { numberLimitRewardType = 3 }),
        ["SoloPlayDataSync"] = SyncSoloPlay,
        ["SoloPlayDataSave"] = SaveSoloPlay,
        ["AccountlinkCodeGet"] = test => test.Send(new APIAccountlinkCodeGet(), new() { userCode = kUserCode }),
        ["AccountlinkCodePut"] = test => test.Send(new APIAccountlinkCodePut(),
            new() { accountLinkCode = "linkcode", userCode = kUserCode, osVersion = kOs, deviceName = kDevice }),
        ["AccountlinkResultPut"] = test => test.Send(new APIAccountlinkResultPut(), new() { accountLinkResultType = 1 }),
        ["SoloScoreBoardGet"] = test => test.Send(new APISoloScoreBoardGet(), new() { targetUserId = 1, soloCourseId = 1 }),
        ["SoloIngameContinue"] = test => test.Send(new APISoloIngameContinue(), new() { soloStageId = 1, useGemCount = 5 }),
        ["SoloIngameContinueCheck"] = test => test.Send(new APISoloIngameContinueCheck(), new() { token = "sample" }),
        ["InformationGet"] = test => test.Send(new APIInformationGet(), new() { informationTypeList = [.. Enumerable.Repeat(1, test.Runs)] }),
        ["InformationDetailGet"] = test => test.Send(new APIInformationDetailGet(), new() { informationId = 1 }),
        ["UserProfileUpdate"] = test => test.Send(new APIUserProfileUpdate(), new() { name = "テスト１", countryId = 2 },
            response: "ApiTestUserProfileUpdateResponse : "),
        ["UserCharaFavoriteUpdate"] = test => test.Send(new APIUserCharaFavoriteUpdate(), new() { charaId = 2 },
            response: "ApiTestUserCharaFavoriteUpdateResponse : "),
        ["SoloReplayUploadUrlGet"] = test => test.Send(new APISoloReplayUploadUrlGet(), new() { playDataInfo = SoloPlay(charaId: 1, points: 3000) }),
        ["SoloSuperPlayListGet"] = test => test.Send(new APISoloSuperPlayListGet(), new() { soloStageId = 1 }),
        ["SoloStageUnlock"] = test => test.Send(new APISoloStageUnlock(), new() { soloStageId = 16, useGemCount = 50 }),
        ["FacebookUserConnect"] = test => test.Send(new APIExternalFacebookUserConnect(), new() { facebookAccessToken = kFacebookToken }),
        ["FacebookUserDisconnect"] = test => test.Send(new APIExternalFacebookUserDisconnect(), new() { facebookAccessToken = kFacebookToken }),
        ["FacebookUserSwitch"] = test => test.Send(new APIExternalFacebookUserSwitch(),
            new() { facebookAccessToken = kFacebookToken, osVersion = kOs, deviceName = kDevice }),
        ["FacebookUserCheck"] = test => test.Send(new APIExternalFacebookUserCheck(), new() { facebookAccessToken = kFacebookToken }),
        ["GoogleUserConnect"] = test => test.Send(new APIExternalGoogleUserConnect(), new() { idToken = kGoogleToken }),
        ["GoogleUserDisconnect"] = test => test.Send(new APIExternalGoogleUserDisconnect(), new() { idToken = kGoogleToken }),
        ["GoogleUserSwitch"] = test => test.Send(new APIExternalGoogleUserSwitch(),
            new() { idToken = kGoogleToken, osVersion = kOs, deviceName = kDevice }),
        ["TwitterUserConnect"] = test => test.Send(new APIExternalTwitterUserConnect(),
            new() { authToken = kTwitterToken, authTokenSecret = kTwitterSecret, twitterUserId = "ABC" }),
        ["TwitterUserDisconnect"] = test => test.Send(new APIExternalTwitterUserDisconnect(),
            new() { authToken = kTwitterToken, authTokenSecret = kTwitterSecret, twitterUserId = "ABC" }),
        ["TwitterUserSwitch"] = test => test.Send(new APIExternalTwitterUserSwitch(),
            new() { authToken = kTwitterToken, authTokenSecret = kTwitterSecret, twitterUserId = "ABC", osVersion = kOs, deviceName = kDevice }),
        ["ReplayViewCountIncrement"] = test => test.Send(new APIReplayViewCountIncrement(),
            new() { replayType = 1, replayUserId = 1, replayStageId = 1, replayVersion = 1 }, request: "APIReplayReplayViewCountIncrementRequest: "),
        ["ReplayErrorLogSave"] = test => test.Send(new APIReplayErrorLogSave(), new() { replayErrorType = 1, replayPath = "testPath" },
            request: "APIReplayErrorLogSave: "),
        ["UserRegularly"] = test => test.Send(new APIUserRegularly(), new()),
        ["TutorialProgressUpdate"] = test => test.Send(new APITutorialProgressUpdate(), new()),
        ["RouletteList"] = test => test.Send(new APIRouletteShopListGet(), new()),
        ["RoulettePurchase"] = test => test.Send(new APIRouletteShopPurchase(),
            new() { rouletteId = 1, purchaseType = 1, price = 5000, useDiscountPriceFlag = false }),
        ["RouletteContentList"] = test => test.Send(new APIRouletteShopContentListGet(), new() { rouletteId = 1 }),
        ["RouletteSupportCoinReward"] = test => test.Send(new APIRouletteShopSupportCoinRewardReceive(),
            new() { rouletteId = 1, supportCoinRewardCount = 500 }),
        ["SoloCourseRankingListGet"] = test => test.Send(new APISoloCourseRankingListGet(), new() { soloAreaId = 1 }),
    };

    /// <summary>The rows in the order of their buttons. One row has no button, and six have two.</summary>
    public static IEnumerable<string> Buttons => Rows.Keys.SelectMany<string, string>(row => row switch
    {
        "MissionRewardBulkReceive" => [],
        "InformationDetailGet" => [row, "SoloScoreBoardGet", "SoloIngameContinue", "SoloIngameContinueCheck"],
        "SoloStageUnlock" => [row, "AccountlinkCodeGet", "AccountlinkCodePut", "AccountlinkResultPut"],
        _ => [row],
    });

    /// <summary>
    /// Follows a successful MasterGet and changes the local database, not just the log. The table
    /// is looked up by the name in the answer, not the one in the request, so an edited request
    /// that asks for another table writes into that one. If the manager returns null for the name,
    /// nothing is written and only the logged answer remains.
    /// </summary>
    static void WriteTable(CommonInfoForNetwork table) => database.Manager.GetInstance().GetDBDataDynamic(table.tableName)?.WriteNetworkData(table);

    /// <summary>
    /// The number of ids equals the number of runs. ApiTest raises Runs before it invokes the row,
    /// so the first press sends one id and the third sends the same id three times. The list is
    /// therefore not empty on a normal run, and since Runs is not reset it keeps growing for as
    /// long as that ApiTest lives.
    /// </summary>
    static void OpenGifts(ApiTest test, int viewType) => test.Ask(new APIGiftListOpen(),
        new() { giftViewType = viewType, pageIndex = 1, userGiftIdList = [.. Enumerable.Repeat(kGiftId, test.Runs)] },
        "ApiTestGiftListOpenResponse : ");

    /// <summary>
    /// Saves a tour stage result whose points are masked, and sends it with a call of its own
    /// instead of the ordinary RequestAPI(request). It goes through Send, so both request and
    /// answer are logged.
    /// </summary>
    static void SaveTourPlay(ApiTest test)
    {
        // Kept in a local because the send delegate below must use the very instance on which Ask
        // sets OnSuccess. A second instance would send the request, but its answer would reach
        // neither the log nor the waiting callback.
        var api = new APITourStageResultSave();
        // Only the points and their details pass through Mask; the ids, shotCount and
        // playResultType go as plain numbers. The total of 2000 agrees with the two details, 1050
        // + 950, so change them together.
        UserTourStagePlayDataInfo play = new()
        {
            tourStageId = 1, shotCount = 3, technicalPoint = Mask(2000), technicalPointDetailList = MaskedDetails(), charaId = 1001,
            replayUploadFlag = true, playResultType = (int)PlayResultType.eSuccess, inGameVersion = "test_version",
        };
        // The delegate sends the request it is handed, not the sample, because Ask hands it the
        // EditedRequest when there is one. Capturing the sample here would make edits appear in
        // the log but not on the wire.
        test.Send(api, new() { tourId = 1, tourDates = 1, playData = play }, send: request => api.RequestAPI(request, true, false));
    }

    /// <summary>
    /// Syncs a list with a single solo play. Its points go as plain numbers, unlike those of
    /// SaveSoloPlay, and it is sent in the ordinary way. Ask is used, so only the answer is logged.
    /// </summary>
    static void SyncSoloPlay(ApiTest test)
    {
        // SoloPlay fills in what the solo rows have in common. The details and the version differ
        // from row to row, so they are set afterwards on the object it returns, which belongs to
        // this call alone.
        var play = SoloPlay(charaId: 1, points: 300);
        // Calls Detail directly instead of MaskedDetails, to keep the numbers plain: point 1
        // achieved once for 300, and point 2 achieved twice for 500.
        play.technicalPointDetailList = [Detail(1, 1, 300), Detail(2, 2, 500)];
        play.inGameVersion = "ingameVersionTest";
        // The life update is requested after the answer has been logged and before the caller's
        // callback runs. Ask skips it when the answer is null, and it does not run at all unless
        // the endpoint reports success.
        test.Ask(new APISoloPlayDataSync(), new() { syncPlayDataInfoList = [play] }, "APISoloPlayDataSyncResponse : ",
            then: _ => ActiveSession.User.RequestLifeUpdate());
    }

    /// <summary>
    /// Saves one solo play with masked points. It combines both special cases of the helpers above:
    /// its own way to send, as in SaveTourPlay, and a life update after a success, as in
    /// SyncSoloPlay.
    /// </summary>
    static void SaveSoloPlay(ApiTest test)
    {
        var api = new APISoloPlayDataSave();
        // SoloPlay stores the points exactly as given, so the masking has to happen here, at the
        // call. charaId stays plain. The 2000 is again the sum of the totals in MaskedDetails.
        var play = SoloPlay(charaId: 1001, points: Mask(2000));
        play.technicalPointDetailList = MaskedDetails();
        play.inGameVersion = "dummy_ingame_version";
        // The delegate calls the same api that Ask has just given its OnSuccess, so the life
        // update still follows although the ordinary call is replaced.
        test.Ask(api, new() { savePlayDataInfo = play }, "APISoloPlayDataSaveResponse : ",
            then: _ => ActiveSession.User.RequestLifeUpdate(), send: request => api.RequestAPI(request, true, false));
    }

    /// <summary>
    /// Builds a new successful play of stage 1, stamped with the session's clock at the moment of
    /// the call. It leaves technicalPointDetailList and inGameVersion unset; the sync and save rows
    /// add them, while SoloReplayUploadUrlGet sends the play without them.
    /// </summary>
    static SoloPlayDataInfo SoloPlay(int charaId, int points) => new()
    {
        playDateTime = ActiveSession.Now, soloStageId = 1, shotCount = 1, technicalPoint = points, charaId = charaId,
        playResultType = (int)PlayResultType.eSuccess,
    };

    /// <summary>
    /// Masks id, count and total one by one, since Detail does not mask. The totals, 1050 and 950,
    /// add up to the 2000 that both callers mask as their technicalPoint. Each call returns a new
    /// list, so one request cannot alter another's.
    /// </summary>
    static List<TechnicalPointDetail> MaskedDetails() => [Detail(Mask(1), Mask(1), Mask(1050)), Detail(Mask(2), Mask(2), Mask(950))];
    /// <summary>
    /// Takes three numbers of the same type, so swapped arguments would still compile: the order is
    /// id, times achieved, total points.
    /// </summary>
    static TechnicalPointDetail Detail(int id, int count, int total) =>
        new() { technicalPointId = id, achieveNum = count, totalTechnicalPoint = total };
    /// <summary>
    /// Wraps the number in an Integer and returns the raw form which that type holds, so the result
    /// need not equal the value. Do any sums or comparisons on plain numbers before calling this.
    /// </summary>
    static int Mask(int value) => new Integer(value).GetRaw();
}
