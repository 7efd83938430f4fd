/*
 * Exercises the developer tools for the server interface: the catalogue of endpoints, the flows of
 * the client, solo play with made-up results, and the keeping of logins. Most tests operate the
 * screens through a Journey, and some call the tool classes directly. Two use net.Online instead,
 * whose Disturb hook replaces the answer to a chosen call. LogIn has to come before direct calls
 * that need a session, and Await turns a callback of a tool into a return value.
 */
using apinetwork;
using kx.gameplay.language;
using sample;
using sample.apitest;
using Zarvo.Engine;
using Zarvo.Tests.journeys;
using static apinetwork.enums.StatusDefines;
using static apinetwork.enums.StatusDefines.StatusCodeType;

namespace Zarvo.Tests.tools;

public class ApiToolTests
{
    /// <summary>The requests that the server refuses for a new player, by the reason.</summary>
    static readonly (StatusCodeType Status, string Rows)[] refusals =
    [
        // The price is not that of the tables.
        (ITEM_SHOP_MISMATCH_PRICE, "ItemShopPurchase"), (GEM_COUNT_MISMATCH, "UserLifeFullRecover"), (COIN_COUNT_MISMATCH, "RoulettePurchase"),
        (ROULETTE_SUPPORT_COIN_REWARD_COUNT_MISMATCH, "RouletteSupportCoinReward"),
        // The thing does not exist. Tours are numbered by weeks.
        (BATTLE_NO_SUCH_JOINABLE_ROOM, "MultiplayRoomSearch MultiplayRoomJoin"), (CHARA_PURCHASE_CAN_NOT_BUY, "CharaPurchase"),
        (GIFT_FAILED_OPENING, "CharaGiftOpen"), (TOUR_NOT_EXIST, "TourTopGet TourStageDetailGet TourScoreBoardGet TourReplayUploadUrlGet"),
        (TOUR_NOT_EXIST, "TourStageResultSave TourRankingRewardInfoListGet"), (MISSION_NOT_EXISTS, "MissionRewardReceive"),
        (RANKING_NOT_EXISTS, "RankingScoreRankingListGet RankingAroundUserScoreRankingListGet"), (INTERVAL_REWARD_ERROR, "IntervalRewardReceive"),
        (NUMBER_LIMIT_REWARD_ERROR, "NumberLimitRewardReceive"), (ACCOUNTLINK_CODE_IS_INVALID, "AccountlinkCodePut"),
        // A new player has not earned this yet, or the points are not masked.
        (MISSION_REWARD_RECEIVED, "MissionRewardBulkReceive"), (CHARA_NOT_ACQUIRED, "UserCharaFavoriteUpdate"),
        (SOLO_STAGE_CAN_NOT_UNLOCK, "SoloStageUnlock"),
        // The server does not offer this.
        (MAINTENANCE_FUNCTION, "InformationDetailGet FacebookUserConnect FacebookUserDisconnect FacebookUserSwitch GoogleUserConnect"),
        (MAINTENANCE_FUNCTION, "GoogleUserDisconnect GoogleUserSwitch TwitterUserConnect TwitterUserDisconnect TwitterUserSwitch"),
        (EXTERNAL_INVALID_ACCESS_AUTH, "FacebookUserCheck"),
    ];

    [Fact]
    public void Every_row_of_the_catalogue_gets_its_answer()
    {
        // Guards the size of the catalogue. Of the 85 buttons 79 are distinct, so some rows can be
        // reached from more than one button.
        Assert.Equal((80, 85, 79), (ApiCatalogue.Rows.Count, ApiCatalogue.Buttons.Count(), ApiCatalogue.Buttons.Distinct().Count()));
        using var developer = Journey.StartAsDeveloper();
        developer.OpensTool("Endpoints");
        developer.Tap("UserRegister");
        developer.Sees("RegistUserResponse : apinetwork.");
        LogIn(developer);

        // Without the error handler, a refusal goes straight to the endpoint and does not restart the game.
        kernel.COM.Delete(rna.GlobalCOM.Type.ErrorHandler);
        developer.Expect("error handler not initialized");
        List<string> got = [], wanted = [];
        // Requests run one after another on the same account, so an earlier row can change what a
        // later one finds. The first key is left out.
        foreach (var row in ApiCatalogue.Rows.Keys.Skip(1))
        {
            StatusCodeType? status = null;
            var test = new ApiTest { Row = row };
            test.RunApiWithCallBack(() => status = SUCCESS);
            // The endpoint exists only after the run has begun, so its error callbacks are set
            // here. The answer is awaited by Until further down, so they are in place in time.
            // Success and both kinds of error end up in status, which ends the wait.
            test.Endpoint!.OnError = test.Endpoint.OnFatalError = code => status = (StatusCodeType)code;
            developer.Until(() => status != null, row);
            got.Add($"{row}: {status}");
            // For a row without a refusal FirstOrDefault yields the default tuple, whose Status is
            // the enum value 0. The comparison relies on SUCCESS being that value. Splitting Rows
            // compares whole names, so a name that is part of a longer one does not match.
            wanted.Add($"{row}: {refusals.FirstOrDefault(refusal => refusal.Rows.Split(' ').Contains(row)).Status}");
        }
        // Both lists are in catalogue order. On a failure the message shows the answers that
        // differ, not the whole list.
        Assert.True(wanted.SequenceEqual(got), string.Join('\n', got.Except(wanted)));
    }

    [Fact]
    public void A_refusal_shows_the_dialog_of_the_game_and_the_menu_outlives_the_restart()
    {
        using var developer = Journey.StartAsDeveloper();
        developer.Expect("API");
        developer.OpensTool("Endpoints");
        // A new player has no tour, so the server refuses this request. The error handler is in
        // place here, unlike in the catalogue test, and opens the dialog.
        developer.ScrollsToAndTaps("TourTopGet");
        developer.Until(() => kernel.Popup.HasOpenPopup);
        developer.SeesNo("TourTopGet");
        // Closing the dialog restarts the game. The menu must open again afterwards and exist
        // once, not once per start.
        developer.Key(KeyCode.Escape);
        developer.OpensTool("Client flows");
        Assert.Single(World.All<DeveloperMenu>());
    }

    [Fact]
    public void The_flows_of_the_client_run_to_their_ends()
    {
        using var developer = Journey.StartAsDeveloper();
        developer.OpensTool("Client flows");
        Press("RegistAndAuthButton", "ユーザ登録〜認証チェックテスト完了！");
        Press("APINetworkManagerTestButton", "成功: Noneと一緒に");
        // Four lines of success come from the press of APINetworkManagerTestButton; its last one
        // was awaited above.
        Assert.Equal(4, developer.Lines.Count(line => line.Contains("成功: ")));
        Press("MasterUpdateButton", "マスタ更新完了！:True");
        Press("UserDataUpdateButton", "ユーザデータ更新完了!:True");
        Press("UserLifeCheckButton", "\nmaxLifeRecoverySeconds : 0\n");
        Press("UserLifeFullRecoverButton", "ライフ全回復完了！:");
        // The flow switches to the other of two languages: 1 % 2 + 1 = 2 and 2 % 2 + 1 = 1. The
        // expected line is built before Press taps the button, so it uses the old language.
        Press("LanguageChangeButton", $"言語更新完了！:True languageId:{AppText.GetLanguage() % 2 + 1}");
        Press("LanguageUpdateAndCopy", "Copied");
        foreach (var language in (int[])[1, 2]) Assert.NotEmpty(Directory.GetFiles(ApiTestCreator.ResourceFilePath, $"language_{language}_*"));

        var items = database.table.MItemData.GetMItemData().GetDNAInfoDict().Count;
        // Kept as a method, not as its result, so that each call below fetches the table anew and
        // the last one reads what the import has written.
        var parameters = database.table.MIngameAbilityParameterData.GetMIngameAbilityParameterData;
        // Adds a row with an array, to show that a list of numbers survives the way through the
        // text file.
        parameters().WriteData(new() { parameterValue = [1, 2] });
        var lessons = database.table.MTutorialData.GetMTutorialData().GetDNAInfoDict().Count;
        // Some data cannot pass through the files, such as byte arrays. A table that fails to load
        // keeps its rows, which the unchanged number of lessons confirms.
        foreach (var line in (string[])["FieldType Error:System.Byte[]", "can't load", "stays as it was"]) developer.Expect(line);
        developer.ScrollsToAndTaps("CsvFromDatabaseButton");
        // Empties the table between export and import. Without this the count would match even if
        // the import did nothing.
        database.table.MItemData.GetMItemData().WriteAllData(new List<dna.database.MItem>());
        developer.ScrollsToAndTaps("CsvToDatabaseButton");
        Assert.Equal(items, database.table.MItemData.GetMItemData().GetDNAInfoDict().Count);
        Assert.Equal(lessons, database.table.MTutorialData.GetMTutorialData().GetDNAInfoDict().Count);
        Assert.Equal([1, 2], parameters().GetDNAInfoDict().Values.Last().parameterValue);

        // Only "7" is a number. "12a" and the empty text are refused and leave the 7 of the first
        // pass in place, so the expected value is the same in each pass.
        foreach (var typed in (string[])["7", "12a", ""])
        {
            World.Find("tourIdField")!.Get<TextField>().Content = typed;
            developer.ScrollsToAndTaps("SetTourIdButton");
            Assert.Equal(7, ActiveSession.System.tour.LatestTourId);
        }

        developer.ScrollsToAndTaps(ApiTestCreator.kOnlineButton);
        developer.Logs("ユーザ登録&マスタDL完了！");
        // The button cannot be pressed while its flow runs, so being interactable again marks the
        // end.
        developer.Until(() => World.Find(ApiTestCreator.kOnlineButton)!.Get<Button>().Interactable);

        void Press(string button, string line)
        {
            developer.ScrollsToAndTaps(button);
            developer.Logs(line);
        }
    }

    [Fact]
    public void An_order_that_is_wrong_is_reported_with_the_answers()
    {
        using var developer = Journey.StartAsDeveloper();
        LogIn(developer);
        APINetworkManagerTest.ITestAPI v = new APINetworkManagerTest.ValidateAPI();
        // The digits in the log are positions in the list of requests. The refresh at position 3
        // is answered second, giving 0312, while the predicate asks for 3012, so the report of a
        // mismatch is what this test wants to see.
        new APINetworkManagerTest().ResponseOrderTest("alone", [v, v, v, new APINetworkManagerTest.RefreshAPI()], order => order is [3, 0, 1, 2]);
        developer.Logs("実際のレスポンス順序 : 0312");
    }

    [Fact]
    public void Made_up_results_clear_an_area_and_a_replay_is_published()
    {
        using var developer = Journey.StartAsDeveloper();
        LogIn(developer);
        var solo = new SoloSyncTest();
        var single = ActiveSession.System.single;

        net.Online.Clear(stageId: 1);
        developer.Expect("stateSingle.ResultInfoState Error : ePlayEnd");
        // The made-up result has not been synchronised yet, so the state is still ePlayEnd and the
        // next stage is refused with null. The sync and ResultEnd below bring the play to its
        // proper end, in that order.
        Assert.Null(Await<state.Single.ResultInfo?>(developer, done => solo.ClearNextStage(done, resultEndPrev: true)));
        Assert.True(Await<bool>(developer, done => single.RequestSyncResultData(_ => done(true), () => done(false))));
        single.ResultEnd();
        Assert.True(Await<bool>(developer, done => solo.PublishReplayDataWithSoloStageId(1, done)));
        // Shows that the replay of the result came back from the server unchanged.
        Assert.Equal([1, 2, 3], Await<byte[]?>(developer, done => solo.DownloadReplayData(1, done)));

        var area = Await<int>(developer, solo.ClearArea);
        Assert.True(single.GetAreaInfo().Single(info => info.mSoloArea.soloAreaId == area).state > state.Single.AreaState.eOpen);

        var areas = single.GetAreaInfo();
        // Writes to the live objects of the session, so GetNextAreaId sees the changes. With every
        // area locked there is no candidate and the answer is 0.
        foreach (var info in areas) info.state = state.Single.AreaState.eLock;
        Assert.Equal(0, solo.GetNextAreaId());
        areas[0].state = state.Single.AreaState.eOpen;
        areas[0].mSoloArea.level = 3;
        areas[1].state = state.Single.AreaState.eOpen;
        areas[1].mSoloArea.level = 1;
        // Of two open areas the one with the lower level wins, 1 against 3, although it comes
        // later in the list.
        Assert.Equal(areas[1].mSoloArea.soloAreaId, solo.GetNextAreaId());
    }

    [Fact]
    public void A_maintenance_ends_the_clearing_of_an_area_with_its_callback()
    {
        using var game = new net.Online();
        game.Player.Expect("Fail ClearNextStage");
        // Returning null lets a call go through to the normal answer, so just the saving of a
        // result is refused.
        game.Disturb = call => call.Path == Define.kAPISoloPlayDataSave ? net.ScriptedServer.Reply.Common((int)MAINTENANCE_FUNCTION) : null;
        int? area = null;
        new SoloSyncTest().ClearArea(id => area = id);
        game.Player.Tap("CancelButton");
        game.Player.Until(() => area == 1);
        // One call means that the flow gave up after the refusal and did not send the result
        // again, while the callback still came.
        Assert.Equal(1, game.CallsOf(Define.kAPISoloPlayDataSave));
    }

    [Fact]
    public void A_kept_login_that_fails_after_its_trial_gives_the_old_one_back()
    {
        using var game = new net.Online();
        BackupUser.StartUpload("first");
        // Registering makes the second user the current one. Its login is what the failed switch
        // has to bring back.
        var second = game.Await<APIUserRegisterResponse>(done => new APIUserRegister().Send(new(), done)).userId;
        // Lets the first steps of the login pass and refuses the start of the game, so the failure
        // comes when the kept login is already in use.
        game.Disturb = call => call.Path == Define.kAPIUserGameStart ? net.ScriptedServer.Reply.Common((int)MAINTENANCE_FUNCTION) : null;
        BackupUser.StartDownload("first");
        game.Player.Tap("CancelButton");
        game.Player.Logs("Failure!! : 0");
        // The server answers normally again, so this login shows which user the device has really
        // kept.
        game.Disturb = null;
        game.LogIn();
        Assert.Equal(second, state.User.GetUserId());
    }

    [Fact]
    public void A_kept_login_comes_back_and_a_false_one_costs_no_account()
    {
        using var developer = Journey.StartAsDeveloper();
        LogIn(developer);
        var first = state.User.GetUserId();
        developer.OpensTool("Backup users");
        Use("../first", "StartUpload", "A name has only");
        Use("first", "StartUpload", $"Success!! : {first}");
        var signature = System.Text.Encoding.UTF8.GetBytes(ActiveSession.Auth.GetData().signature);
        // The kept file must not contain the signature as readable UTF-8 bytes; IndexOf gives -1
        // when the sequence is absent.
        Assert.Equal(-1, File.ReadAllBytes(BackupUser.CreateUrl("first")).AsSpan().IndexOf(signature));

        var second = Await<APIUserRegisterResponse>(developer, done => new APIUserRegister().Send(new(), done)).userId;
        // Names an existing user with credentials that do not fit. It is saved next to the real
        // file, so that StartDownload can read it and has to be refused by the login itself.
        dna.UserAuth forged = new() { userId = first, userUuId = "nobody", signature = "false" };
        file.MsgPack.SaveAndSerializeFile(forged, BackupUser.kWebDirectoryName + "forged", kx.core.Path.PathType.ePersistentData, true);
        Use("forged", "StartDownload", "Failure!! : 0");
        Assert.Equal(second, state.User.GetUserId());
        // The failed attempt must leave a working session behind, not merely the right user id.
        LogIn(developer);

        Use("first", "StartDownload", "ユーザデータDL！");
        developer.Reaches(scene.IDs.kHome);
        Assert.Equal(first, state.User.GetUserId());
        developer.SeesNo("Backup users");

        void Use(string name, string button, string line)
        {
            World.Find("nameField")!.Get<TextField>().Content = name;
            // Announced before the tap, because the line can be logged during it; Logs then waits
            // for it.
            developer.Expect(line);
            developer.Tap(button);
            developer.Logs(line);
        }
    }

    static void LogIn(Journey developer)
    {
        developer.Reaches(DeveloperMenu.kSceneId);
        Await<bool>(developer, done => ToolSupport.AfterLogin(() => done(true)));
    }

    /// <summary>
    /// Waits for the first report and returns it. Single makes the test fail if the callback has
    /// been called more than once by then.
    /// </summary>
    static T Await<T>(Journey developer, Action<Action<T>> start)
    {
        List<T> reports = [];
        start(reports.Add);
        developer.Until(() => reports.Count > 0, "a report");
        return Assert.Single(reports);
    }
}
