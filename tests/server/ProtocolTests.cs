/*
 * Drives a running TestServer through Client objects and checks the rules that are not tied to one
 * endpoint: known paths, readable bodies, sessions, one-time tokens, content versions, size limits
 * and the transfer of an account. xUnit creates the class anew for each test, so a test starts
 * with its own server and Dispose ends it. Client keeps Id, Session and Token between calls, and
 * the tests overwrite them to play a stale or foreign device. Time passes when a test raises
 * server.Now, which counts seconds.
 */
using System.Net;
using System.Net.WebSockets;
using apinetwork;
using kx.gameplay.apinetwork;
using Zarvo.Server;
using static apinetwork.enums.StatusDefines.StatusCodeType;

namespace Zarvo.Tests.server;

/// <summary>What is the same for all paths: sessions, tokens, versions and limits.</summary>
public sealed class ProtocolTests : IDisposable
{
    readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    /// <summary>
    /// Each access makes a new request. One purchase takes a new player from 50 gems to 40, and a
    /// second charge would leave 30.
    /// </summary>
    static APIItemShopPurchaseRequest OneGuide => new() { productItemId = 1, count = 1, priceGem = 10 };

    /// <summary>
    /// Reflection finds the concrete endpoint classes, so a newly added one fails here until
    /// Routes.ByPath has its path.
    /// </summary>
    [Fact]
    public void Every_endpoint_of_the_game_has_a_rule() => Assert.Empty(
        typeof(Endpoint).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Endpoint)) && !type.IsAbstract)
            .Select(type => ((Endpoint)Activator.CreateInstance(type)!).kApiPath_).Except(Routes.ByPath.Keys));

    [Fact]
    public void Every_path_answers_an_empty_request_and_refuses_a_stranger_and_a_broken_body()
    {
        var player = server.Join();
        var stranger = new Client(server.Address) { Id = 1, Session = "guessed" };
        foreach (var (path, route) in Routes.ByPath.Where(route => route.Value.NeedsSession))
        {
            // An abstract response type cannot be instantiated, so a concrete generic type takes
            // its place for reading the answer.
            var answerType = route.Response.IsAbstract ? typeof(kx.gameplay.database.CommonInfoForNetwork<dna.database.IUser>) : route.Response;
            var request = (RequestBase)Activator.CreateInstance(route.Request)!;
            var common = player.Send(route.Endpoint, request, answerType).common!;
            // An empty request may be refused, but then its message id must have a text in the
            // book.
            Assert.True(common.status == 0 || TestServer.Book.Texts(2, 1000).ContainsKey(common.messageTextId), path);
            Assert.Equal((path, (int)SESSION_TIMEOUT), (path, stranger.Send(route.Endpoint, request, answerType).common!.status));
        }
        foreach (var path in Routes.ByPath.Keys.Append(Define.kAPIServerStatus))
            foreach (var body in (byte[][])[[], [0xC0], [0xDD, 0x7F, 0xFF, 0xFF, 0xFF], "not a message at"u8.ToArray()])
                Assert.Equal((path, HttpStatusCode.BadRequest), (path, player.Post(path, body).Status));
    }

    [Fact]
    public void A_request_whose_answer_was_lost_is_paid_once_and_another_with_its_token_gets_its_own_answer()
    {
        var player = server.Join();
        var spent = player.Token;
        // The answer is dropped and player.Token stays at the spent value, so the purchase further
        // down goes out with the same token.
        player.Post(Define.kAPIItemShopPurchase, player.Pack(new APIItemShopPurchase(), OneGuide));
        // What was answered for a token has to outlast this start, or the repeated purchase would
        // be charged again.
        server.Start();
        // Logging in again must not make the old token invalid.
        player.Session = player.Ask(new APIUserAuth(), new() { userUuid = player.Uuid, signature = player.Signature }).sessionId;
        Assert.Equal(40, player.Ask(new APIItemShopPurchase(), OneGuide).userMoney!.freeGem);

        var current = player.Token;
        // A spent token with a different request gets EXECUTED_TOKEN and not the stored purchase
        // answer, and the refusal hands the client the current token again. The tuple is built
        // from left to right, so player.Token is read after the call.
        player.Token = spent;
        Assert.Equal((EXECUTED_TOKEN, current), (player.StatusOf(new APIUserHomeGet()), player.Token));
        player.Token = "made up";
        Assert.Equal((INVALID_TOKEN, current), (player.StatusOf(new APIItemShopPurchase(), OneGuide), player.Token));
        Assert.Equal(40, player.Money.freeGem);
    }

    [Fact]
    public void A_refusal_changes_nothing()
    {
        var player = server.Join();
        // 99 guides fill the possession limit. The refusal of one more must leave token and gems
        // alone and send nothing to the gift box.
        server.Change(player, stored => stored.Item(1).count = 99);
        var token = player.Token;
        Assert.Equal(ITEM_POSSESSION_COUNT_LIMIT_OVER, player.StatusOf(new APIItemShopPurchase(), OneGuide));
        Assert.Equal((token, 50), (player.Token, player.Money.freeGem));
        Assert.Empty(player.Gifts(apinetwork.enums.GiftViewType.eUnlimited));
    }

    [Fact]
    public void A_replaced_session_holds_one_more_minute_and_only_the_signature_opens_a_new_one()
    {
        var player = server.Join();
        Assert.Equal(AUTH_BAD_SIGNATURE, player.StatusOf(new APIUserAuth(), new() { userUuid = player.Uuid, signature = "guessed" }));
        Assert.Equal(AUTH_NO_SUCH_USER_AUTH, player.StatusOf(new APIUserAuth(), new() { userUuid = "nobody", signature = player.Signature }));
        // The new session id is not stored, so the client goes on with the replaced one.
        player.Ask(new APIUserAuth(), new() { userUuid = player.Uuid, signature = player.Signature });
        Assert.Equal(SUCCESS, player.StatusOf(new APIUserDatanameGet()));
        server.Now += 60;
        Assert.Equal(SESSION_TIMEOUT, player.StatusOf(new APIUserDatanameGet()));

        // Finding the uuid shows that a value stored in plain text would be found this way, which
        // gives the absence of the other two its meaning.
        server.Stop();
        var stored = File.ReadAllText(Path.Combine(server.Folder, "server.db"));
        Assert.True(stored.Contains(player.Uuid) && !stored.Contains(player.Signature) && !stored.Contains(player.Session));
    }

    [Fact]
    public void Other_content_is_told_to_update_and_a_new_month_brings_new_dates()
    {
        var player = server.Join();
        var version = player.Ask(new APIUserHomeGet()).common!.latestMasterVersion;
        player.Tamper = common =>
        {
            common.versionCheckFlg = true;
            common.masterVersion = version;
            common.appVersion = "0.other";
        };
        Assert.Equal(APP_UPDATE_REQUIRED, player.StatusOf(new APIUserHomeGet()));
        // Added to the first delegate, this one runs after it: flag and master version stay, and
        // the app version is overwritten.
        player.Tamper += common => common.appVersion = TestServer.Book.Version;
        server.Now += TestServer.Day;
        Assert.Equal(SUCCESS, player.StatusOf(new APIUserHomeGet()));
        // Twenty days after the start another month has begun, and the version that was current on
        // the second day is old.
        server.Now += 19 * TestServer.Day;
        Assert.Equal(MASTER_DATA_VERSION_OLD, player.StatusOf(new APIUserHomeGet()));

        player.Tamper = null;
        // Exactly one table differs from the old version. The cast throws unless it is that of the
        // solo areas, whose last area must be open now.
        var name = Assert.Single(player.Ask(new APIGetMasterName(), new() { queryVersion = version }).tableNameSet!);
        var areas = (kx.gameplay.database.CommonInfoForNetwork<dna.database.MSoloArea>)player.Ask(new APIMasterdataGet(), new() { tableName = name });
        Assert.InRange(server.Now, areas.tableDataList![^1].areaStartDatetime, areas.tableDataList[^1].areaEndDatetime);
    }

    [Fact]
    public void What_is_too_much_or_comes_from_a_web_page_is_refused()
    {
        var player = server.Join();
        Assert.Equal(HttpStatusCode.RequestEntityTooLarge, player.Post(Define.kAPIUserAuth, new byte[(256 << 10) + 1]).Status);
        // The ids 0 to 100 are 101 entries. The body is small, so it is their number that is
        // refused, with 400 and not 413.
        var tooMany =
            player.Pack(new APIUserUserBasicInfoListGet(), new APIUserUserBasicInfoListGetRequest { userIdList = [.. Enumerable.Range(0, 101)] });
        Assert.Equal(HttpStatusCode.BadRequest, player.Post(Define.kAPIUserUserBasicInfoListGet, tooMany).Status);
        // Browsers add Origin when a page sends a request to another site. Here it leads to a 403
        // even on a GET.
        HttpRequestMessage fromPage =
            new(HttpMethod.Get, server.Address + "/pages/tour_rules_1.txt") { Headers = { { "Origin", "https://example.com" } } };
        Assert.Equal(HttpStatusCode.Forbidden, player.Http.Send(fromPage).StatusCode);
        Assert.Equal(HttpStatusCode.NotFound, player.Transfer(HttpMethod.Put, server.Address + "/developer/a", [1]).Status);
    }

    [Fact]
    public async Task An_account_moves_by_its_code_and_the_old_device_is_out()
    {
        var old = server.Join();
        var fresh = server.Join();
        old.Save(old.NewPlay(1, 2));
        Assert.Equal(ACCOUNTLINK_USER_CODE_IS_INVALID, old.StatusOf(new APIAccountlinkCodeGet(), new() { userCode = "short" }));
        var code = old.Ask(new APIAccountlinkCodeGet(), new() { userCode = "open sesame" }).accountLinkCode;
        Assert.Equal(ACCOUNTLINK_CODE_IS_INVALID,
            fresh.StatusOf(new APIAccountlinkCodePut(), new() { accountLinkCode = code, userCode = "open barley" }));

        using var socket = await old.ConnectToRelay();
        Assert.Equal(WebSocketMessageType.Binary, await Receive());
        // Plays the old device: it waits for the server to close its socket and connects again at
        // once. That attempt must fail, which awaiting the task checks later.
        var comesBack = Task.Run(async () =>
        {
            Assert.Equal(WebSocketMessageType.Close, await Receive());
            await old.ConnectToRelay();
        });
        // Storing the transfer takes long enough for the old device to try it.
        using Sql sql = new(Path.Combine(server.Folder, "server.db"));
        // Each updated player row now costs 100 million random bytes, which holds the transfer
        // open while the old device reconnects.
        sql.Run("CREATE TRIGGER slow AFTER UPDATE ON players BEGIN SELECT randomblob(100000000); END");

        APIAccountlinkCodePutRequest right = new() { accountLinkCode = code, userCode = "open sesame" };
        var login = fresh.Ask(new APIAccountlinkCodePut(), right);
        sql.Run("DROP TRIGGER slow");
        await Assert.ThrowsAsync<WebSocketException>(() => comesBack);
        fresh.Id = login.userId;
        fresh.Session = login.sessionId;
        Assert.NotNull(login.common!.tutorialResultInfo!.iUserStatus);
        // The 20 coins come from the play saved on the old device, so they show that the account
        // itself has moved.
        Assert.Equal(20, fresh.Money.coin);
        // Unlike after a plain login there is no minute of grace, and the old signature opens no
        // new session.
        Assert.Equal(SESSION_TIMEOUT, old.StatusOf(new APIUserHomeGet()));
        Assert.Equal(AUTH_BAD_SIGNATURE, old.StatusOf(new APIUserAuth(), new() { userUuid = old.Uuid, signature = old.Signature }));
        fresh.Ask(new APIAccountlinkResultPut());
        Assert.Equal(ACCOUNTLINK_CODE_IS_INVALID, old.StatusOf(new APIAccountlinkCodePut(), right));

        // The time limit makes a missing message fail the test after 30 seconds instead of hanging
        // it.
        async Task<WebSocketMessageType> Receive() =>
            (await socket.ReceiveAsync(new byte[1000], default).WaitAsync(TimeSpan.FromSeconds(30))).MessageType;
    }
}
