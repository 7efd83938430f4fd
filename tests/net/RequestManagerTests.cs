/*
 * Drives the request manager, the version updates and the file transfers against a server whose
 * replies each test scripts. Script queues replies for a path, Send hands a request to the manager
 * and notes its end in outcomes, and app.Step lets the program work. Tests then compare
 * server.Paths, the order in which calls arrived, with outcomes, the order in which callers heard
 * of them. The manager, the state system and the server address are global, so the constructor
 * sets them up and Dispose takes them down for each test.
 */
using System.Net;
using System.Net.Sockets;
using apinetwork;
using com.data.update;
using kx.gameplay.apinetwork;
using Zarvo.Engine;
using static kx.gameplay.apinetwork.TokenControlType;
using static Zarvo.Tests.net.ScriptedServer;

namespace Zarvo.Tests.net;

/// <summary>
/// Tests of queues and limits, with a player who is logged in already. There is no error handler, so errors go straight to the caller.
/// </summary>
public sealed class RequestManagerTests : IDisposable
{
    readonly App app = App.WithoutWindow();
    readonly LogLines log = new();
    readonly State.System session = new();
    readonly ScriptedServer server;
    readonly ServerAddress address;
    /// <summary>The next replies for each path. After those, every request succeeds.</summary>
    readonly Dictionary<string, Queue<Reply>> replies = [];
    /// <summary>
    /// One line per callback, such as "/a ok" or "/a error 10001". A request that never reports
    /// leaves no line.
    /// </summary>
    readonly List<string> outcomes = [];

    public RequestManagerTests()
    {
        // Takes the next scripted reply of the path. With no queue, or an empty one, it answers
        // with status 0, which counts as success.
        server = new(call => replies.GetValueOrDefault(call.Path) is { Count: > 0 } queue ? queue.Dequeue() : Reply.Common(0));
        // Comes after the server, whose address it needs, and remembers the previous address for
        // Dispose.
        address = new(server.Address);
        Content.GameContent.Add();
        session.Init();
        kernel.State.SetSystem(session);
        // Logs in before the first request, so that no test begins with a call for a session
        // unless it resets this one.
        session.userAuth.SetData(Login("old"));
        session.userAuth.IsNeedTokenUpdate();
        Manager.GetInstance().SetCommonInterface(Common.Create(session));
    }

    public void Dispose()
    {
        // The manager goes first, while the session and the server it uses still exist. The owned
        // objects follow in the reverse order of their creation.
        Manager.Dispose();
        kernel.State.DisposeActiveSystem();
        database.Manager.Dispose();
        foreach (var owned in new IDisposable[] { address, server, log, app }) owned.Dispose();
    }

    [Fact]
    public void Three_plain_requests_run_at_once_and_the_fourth_waits()
    {
        foreach (var path in new[] { "/a", "/b", "/c", "/d" }) Send(path, None);
        app.Step();
        // One step sends three requests. The fourth needs a free place and goes in the next step.
        Assert.Equal(["/a", "/b", "/c"], server.Paths);
        app.Step();
        Assert.Equal(["/a ok", "/b ok", "/c ok", "/d ok"], outcomes);
    }

    [Fact]
    public void A_refresh_overtakes_waiting_requests_and_only_those_that_spend_the_token_are_encrypted()
    {
        foreach (var path in new[] { "/a", "/b", "/c" }) Send(path, Validate);
        Send("/refresh", Refresh);
        app.Step(5);
        // Requests of type Validate go one at a time. The refresh passes those that wait, but not
        // the one at the head.
        Assert.Equal(["/a", "/refresh", "/b", "/c"], server.Paths);
        // Both requests have the same content, so the plain body of the refresh must equal the
        // decrypted body of the first.
        Assert.Equal(server.Calls[1].Body, Define.GetEncript().Decrypt(server.Calls[0].Body));
    }

    [Theory]
    [InlineData("500 500", 3, "ok")]
    [InlineData("500 500 500", 3, "error 999999")]
    [InlineData("10003 500 10005", 3, "error 999999")]
    [InlineData("10001", 1, "error 10001")]
    [InlineData("10002", 1, "fatal 10002")]
    public void A_request_is_sent_three_times_at_most(string statuses, int sends, string outcome)
    {
        // 500 becomes an HTTP error with an empty body. The other numbers travel inside a proper
        // answer with HTTP status 200.
        Script("/a", [.. statuses.Split(' ').Select(int.Parse).Select(status => status == 500 ? new Reply([], 500) : Reply.Common(status))]);
        Send("/a", Validate);
        app.Step(6);
        // With "500 500" the queue is empty at the third send, which therefore succeeds. Different
        // retryable errors share one limit, as "10003 500 10005" shows. Single also proves that
        // the caller hears just once.
        Assert.Equal((sends, "/a " + outcome), (server.Calls.Count, outcomes.Single()));
    }

    [Theory]
    [InlineData(None)]
    [InlineData(Validate)]
    public void A_dead_session_is_renewed_and_the_same_request_goes_again_with_the_new_one(TokenControlType type)
    {
        // Only one reply is scripted, so the second attempt succeeds.
        Script("/a", Reply.Common(10004));
        Script(Define.kAPIUserAuth, new Reply(PackInterface.PackRequest(new APIUserAuthResponse
        {
            common = new() { token = "next" }, sessionId = "new", sessionExpireDatetime = long.MaxValue / 2,
        })!));
        var request = Send("/a", type);
        app.Step();
        // Sent after a step, while the first request is still unfinished. It must not slip in
        // between the renewal and the repetition.
        Send("/b", Validate);
        app.Step(5);
        Assert.Equal(["/a", Define.kAPIUserAuth, "/a", "/b"], server.Paths);
        // The repetition uses the same request object, with session and token replaced in it.
        Assert.Equal(("new", "next"), (request.requestParam!.common!.sessionId, request.requestParam.common.token));
    }

    [Fact]
    public void A_failed_renewal_is_fatal_and_cancels_everything()
    {
        Script("/a", Reply.Common(10004));
        Script(Define.kAPIUserAuth, Reply.Common(10004));
        Send("/a", Validate);
        Send("/b", Validate);
        app.Step(5);
        Assert.Equal(["/a", Define.kAPIUserAuth], server.Paths);
        // Neither caller is told, not even the one whose request led to the renewal.
        Assert.Empty(outcomes);
        Assert.True(Manager.GetInstance().IsRequesting(out var isRequesting) && !isRequesting);
    }

    [Fact]
    public void Cancelled_requests_neither_send_nor_report_nor_hold_up_the_queue()
    {
        var running = Send("/a", Validate);
        var waiting = Send("/b", Validate);
        Send("/c", Validate);
        // A request can be cancelled by its id or by its object. Both happen before the first
        // step, so nothing has been sent yet.
        Manager.GetInstance().CancelRequest(waiting.requestId);
        Manager.GetInstance().CancelRequest(running);
        app.Step(3);
        Assert.Equal(["/c"], server.Paths);
        Assert.Equal(["/c ok"], outcomes);
    }

    [Fact]
    public void A_log_in_that_never_helps_ends_its_requests_as_network_errors()
    {
        session.userAuth.ResetSession();
        Send("/a", None);
        Send("/b", Validate);
        app.Step(20);
        // The log in is answered with success but without a session, so it is tried again: four
        // calls for two requests, which themselves never go out.
        Assert.Equal(Enumerable.Repeat(Define.kAPIUserAuth, 4), server.Paths);
        Assert.Equal(["/a error 999999", "/b error 999999"], outcomes);
    }

    [Fact]
    public void A_failed_update_keeps_the_old_version_and_an_answer_without_versions_keeps_the_known_one()
    {
        session.serverVer.NewServerVersion = new() { masterVersion = 7 };
        Script(Define.kAPIGetMasterName, Reply.Common(10001));
        // Null until the callback runs, so a missing report differs from a reported failure.
        bool? success = null;
        new apinetwork.logic.MasterUpdate().CheckAndVersionUpMaster(7, result => success = result);
        app.Step(3);
        // The known server version stays 7 although the refusal names none, and the data in use
        // stays at version 1.
        Assert.Equal((false, 1, 7), (success, session.serverVer.GetData().masterVersion, session.serverVer.NewServerVersion.masterVersion));
    }

    [Fact]
    public void Old_master_data_is_updated_and_then_the_request_goes_again()
    {
        var common = new CommonResponse { latestMasterVersion = 7, latestLanguageVersion = 1 };
        Script("/a", new Reply(PackInterface.PackRequest(new ResponseBase { common = new() { status = 11005, latestMasterVersion = 7 } })!));
        // The second table is unknown to this program and must be skipped, so the expected calls
        // below fetch table data only once.
        Script(Define.kAPIGetMasterName, new Reply(PackInterface.PackRequest(
            new APIGetMasterNameResponse { common = common, tableNameSet = ["m_roulette_appeal", "m_of_a_newer_program"] })!));
        Script(Define.kAPIMasterdataGet,
            new Reply(PackInterface.PackRequest(new kx.gameplay.database.CommonInfoForNetwork<dna.database.MRouletteAppeal>
            {
                common = common, tableName = "m_roulette_appeal", tableDataList = [new() { appealId = 1, thresholdCoin = 42 }],
            })!));
        var request = Send("/a", Validate);
        app.Step(8);
        Assert.Equal(["/a", Define.kAPIGetMasterName, Define.kAPIMasterdataGet, Define.kAPILanguageVersionUpList, "/a"], server.Paths);
        Assert.Equal((7, 42), (request.requestParam!.common!.masterVersion, com.data.RouletteAppeal.GetRouletteMinimumPossessionOfCoin()));
    }

    [Fact]
    public void A_service_that_cannot_rebuild_holds_up_neither_the_others_nor_the_caller()
    {
        var update = new VersionUpdateHandler();
        update.Initialize();
        update.InitializeComponent();
        // This handler needs a configuration manager, which is missing here.
        update.AddMasterVersionUpdateHandler<ConfigManagerHandler>(out _);
        // Added after the handler that fails, so its completion proves that the failure did not
        // stop the round.
        update.AddMasterVersionUpdateHandler<Willing>(out var later);
        List<bool> reports = [];
        Assert.True(update.NotifyUpdateMasterVersion(reports.Add));
        for (var i = 0; i < 3; i++) update.UpdateCOM();
        // One failed handler makes the whole report false, and it comes once.
        Assert.Equal([false], reports);
        Assert.Equal(MasterVersionUpdateHandler.StatusType.Completed, later!.Status);
    }

    sealed class Willing : MasterVersionUpdateHandler
    {
        /// <summary>
        /// Accepts the update at once, which is enough for the status to become Completed.
        /// </summary>
        public override bool Notify() => true;
    }

    [Fact]
    public void A_silent_server_is_given_half_a_minute_and_for_its_status_four_times_three_seconds()
    {
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        // Listens but never accepts or answers, so clients can connect and then wait until their
        // own time limit.
        silent.Start();
        using var elsewhere = new ServerAddress($"http://{silent.LocalEndpoint}");
        var status = new apinetwork.serverstatus.v1.ServerStatus();
        status.InitializeComponent();
        while (!status.IsInitialized()) status.UpdateCOM();
        var start = Time.Now;
        var seconds = new List<double>();
        Worker.IsImmediate = false;
        status.FailedEvent += Note;
        status.RequestGetStatus();
        new APIUserHomeGet().Send(new(), null, _ => Note());
        Downloader.RequestDownload($"http://{silent.LocalEndpoint}/replay", _ => Note());
        // Five seconds more than the longest limit, so that a late or second report would be
        // recorded too.
        while (Time.Now - start < 35)
        {
            status.Update();
            app.Step();
        }
        // Four tries of 3 seconds make 12. The request and the download give up at 30, in either
        // order.
        Assert.Equal([12, 30, 30], seconds);

        void Note() => seconds.Add(Math.Round(Time.Now - start));
    }

    [Fact]
    public void Files_are_tried_five_times()
    {
        // Nine failures are ready, more than will be used, so the count of five comes from the
        // downloader.
        Script("/gone", [.. Enumerable.Repeat(new Reply([], 404), 9)]);
        Script("/store", new Reply([], 500));
        Downloader.RequestDownload(server.Address + "gone", bytes => outcomes.Add($"got {bytes?.Length}"));
        Uploader.RequestUpload(server.Address + "store", [1, 2], isStored => outcomes.Add($"stored {isStored}"));
        app.Step(9);
        Assert.Equal((5, 2), (server.Paths.Count("/gone"), server.Calls.Count(call => call is { Method: "PUT", Body: [1, 2] })));
        // The upload succeeds at its second try and so reports before the download has used up its
        // five. A failed download passes null, which leaves nothing after "got".
        Assert.Equal(["stored True", "got "], outcomes);
    }

    static dna.UserAuth Login(string sessionId) =>
        new() { userId = 7, userUuId = "u", signature = "s", sessionId = sessionId, token = "t", sessionExpireDateTime = long.MaxValue / 2 };

    /// <summary>
    /// Replaces what was queued for the path. Once these replies are used up, the path succeeds
    /// again.
    /// </summary>
    void Script(string path, params Reply[] answers) => replies[path] = new(answers);

    /// <summary>
    /// Returns the parameters, so a test can cancel the request or read the session, token and
    /// versions that were filled in.
    /// </summary>
    HttpParam Send(string path, TokenControlType type)
    {
        var param = new HttpParam { url = Define.createApiUrl(path), tokenControlType = type, requestParam = new() };
        Manager.GetInstance().RequestHttpAPI(param, new()
        {
            OnSuccess = _ => outcomes.Add($"{path} ok"),
            OnError = status => outcomes.Add($"{path} error {status}"),
            OnFatalError = status => outcomes.Add($"{path} fatal {status}"),
        });
        return param;
    }
}
