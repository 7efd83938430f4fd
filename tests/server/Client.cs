/*
 * Speaks to a server as the game does, one request after the other. A typed call goes from Ask or
 * Try to Send, which packs the request with the session and the latest token, posts it and keeps
 * the token of the answer for the next one. Ask insists on success, Try and StatusOf leave the
 * status to the test, and Post and Transfer work on raw bytes and keep no token. Helpers further
 * down build plays, tours and tables out of these. Register must come before anything that needs a
 * user.
 */
using System.Net;
using System.Net.WebSockets;
using apinetwork;
using apinetwork.enums;
using dna.database;
using kx.gameplay.apinetwork;
using kx.gameplay.database;
using kx.multiplay.relay;
using Zarvo.Server;
using HttpClient = System.Net.Http.HttpClient;

namespace Zarvo.Tests.server;

/// <summary>A client of a server that sends one request at a time, in the game's format but without a running game.</summary>
sealed class Client(string address, HttpClient? own = null)
{
    /// <summary>
    /// Shared by all clients that bring none of their own, so that they reuse connections. A proxy
    /// set on the machine is passed by.
    /// </summary>
    static readonly HttpClient shared = new(new SocketsHttpHandler { UseProxy = false });

    public int Id;
    public string Session = "", Token = "", Uuid = "", Signature = "";
    /// <summary>Changes the common block of all following requests.</summary>
    public Action<CommonRequest>? Tamper;
    /// <summary>
    /// The time of the last play made. NewPlay adds one to this or to its "after", whichever is
    /// later: by default the first play is at Beginning - 999, the next at Beginning - 998.
    /// </summary>
    long playTime;

    public HttpClient Http => own ?? shared;

    /// <summary>
    /// Keeps what later requests need: the id and session for the common block, and the uuid and
    /// signature for opening a new session. Returns itself so that calls can be chained.
    /// </summary>
    public Client Register()
    {
        var login = Ask(new APIUserRegister());
        Id = login.userId;
        Session = login.sessionId;
        Uuid = login.userUuid;
        Signature = login.signature;
        return this;
    }

    /// <summary>Sends a request, and fails the test unless it succeeds. When the session has ended, a new one is opened first.</summary>
    public TResponse Ask<TRequest, TResponse>(Endpoint<TRequest, TResponse> endpoint, TRequest? request = null)
        where TRequest : RequestBase, new() where TResponse : ResponseBase
    {
        var answer = Try(endpoint, request);
        if (answer.common!.status == (int)StatusDefines.StatusCodeType.SESSION_TIMEOUT)
        {
            Session = Ask(new APIUserAuth(), new() { userUuid = Uuid, signature = Signature }).sessionId;
            // Packed a second time, because the first bytes still name the session that has ended.
            answer = Try(endpoint, request);
        }
        Assert.True(answer.common!.status == 0, $"{endpoint.kApiPath_}: {(StatusDefines.StatusCodeType)answer.common.status}");
        return answer;
    }

    /// <summary>
    /// Neither opens a new session nor fails, so that tests can ask for refusals, a timeout among
    /// them.
    /// </summary>
    public StatusDefines.StatusCodeType StatusOf<TRequest, TResponse>(Endpoint<TRequest, TResponse> endpoint, TRequest? request = null)
        where TRequest : RequestBase, new() where TResponse : ResponseBase => (StatusDefines.StatusCodeType)Try(endpoint, request).common!.status;

    /// <summary>
    /// An abstract answer type cannot be created, so a concrete one takes its place in unpacking.
    /// It is enough for reading the common block.
    /// </summary>
    public TResponse Try<TRequest, TResponse>(Endpoint<TRequest, TResponse> endpoint, TRequest? request = null)
        where TRequest : RequestBase, new() where TResponse : ResponseBase =>
        (TResponse)Send(endpoint, request ?? new(), typeof(TResponse).IsAbstract ? typeof(CommonInfoForNetwork<MSoloArea>) : typeof(TResponse));

    public ResponseBase Send(Endpoint endpoint, RequestBase request, Type answerType)
    {
        var (status, bytes) = Post(endpoint.kApiPath_, Pack(endpoint, request));
        // A refusal by HTTP, such as too many requests, fails the test here. Tests that expect one
        // use Post instead.
        Assert.True(status == HttpStatusCode.OK, $"{endpoint.kApiPath_}: {status}");
        var answer = (ResponseBase)Wire.Unpack(answerType, bytes);
        // An answer without a token leaves the former one in place.
        Token = answer.common!.token ?? Token;
        return answer;
    }

    /// <summary>
    /// Writes the common block into the request that is passed in. The bytes can be posted
    /// repeatedly and then carry the same token each time.
    /// </summary>
    public byte[] Pack(Endpoint endpoint, RequestBase request)
    {
        request.common = new() { userId = Id, sessionId = Session, token = Token, languageId = 1 };
        // Comes last, so that a test can change any value that was just set, and before
        // encryption, so that the change arrives in a readable request.
        Tamper?.Invoke(request.common);
        // Requests are encrypted just where the endpoint validates tokens; the others go out as
        // packed.
        return endpoint.TokenControl == TokenControlType.Validate ? Define.GetEncript().Encrypt(Wire.Pack(request)) : Wire.Pack(request);
    }

    public (HttpStatusCode Status, byte[] Body) Post(string path, byte[] body) => Transfer(HttpMethod.Post, address + path, body);

    /// <summary>
    /// Takes a complete address, as upload links are, and does not throw for an error status.
    /// Without a body no content is sent at all.
    /// </summary>
    public (HttpStatusCode Status, byte[] Body) Transfer(HttpMethod method, string url, byte[]? body = null)
    {
        using var answer = Http.Send(new(method, url) { Content = body == null ? null : new ByteArrayContent(body) });
        using MemoryStream bytes = new();
        answer.Content.ReadAsStream().CopyTo(bytes);
        return (answer.StatusCode, bytes.ToArray());
    }

    /// <summary>Connects to the relay, and sends these frames.</summary>
    public async Task<ClientWebSocket> ConnectToRelay(params RelayFrame[] frames)
    {
        ClientWebSocket socket = new();
        socket.Options.SetRequestHeader(RelayFrame.kUserHeader, $"{Id}");
        socket.Options.SetRequestHeader(RelayFrame.kSessionHeader, Session);
        // Replacing "http" turns https into wss as well. Passing Http along makes the socket trust
        // the same certificates as the other requests.
        await socket.ConnectAsync(new(address.Replace("http", "ws") + RelayFrame.kPath), Http, default);
        // One binary message for each frame, in the given order, since each send is awaited.
        foreach (var frame in frames) await socket.SendAsync(Wire.Pack(frame), WebSocketMessageType.Binary, endOfMessage: true, default);
        return socket;
    }

    /// <summary>Fetches the rows of a user table.</summary>
    public List<T> Rows<T>(string table) where T : CommonInfo
    {
        Ask(new APIUserDatanameGet());
        // Goes through Send rather than Ask, because the type of the rows depends on the table and
        // the endpoint does not know it.
        var answer = Send(new APIUserDataGet(), new APIUserDataGetRequest { tableName = table }, typeof(CommonInfoForNetwork<T>));
        return ((CommonInfoForNetwork<T>)answer).tableDataList!;
    }

    /// <summary>
    /// Fetched anew with each use, so it shows what the server holds at that moment.
    /// </summary>
    public IUserMoney Money => Rows<IUserMoney>("i_user_money")[0];

    /// <summary>Makes the result of a won play. Each gets its own time.</summary>
    public SoloPlayDataInfo NewPlay(int stage, int shots, int points = 100, long after = TestServer.Beginning - 1000) => new()
    {
        playDateTime = playTime = Math.Max(playTime, after) + 1, soloStageId = stage, shotCount = shots, charaId = 1001,
        playResultType = (int)PlayResultType.eSuccess, technicalPoint = new Integer(points).GetRaw(), technicalPointDetailList = Details(points),
        // The game names the version of each of its tables.
        inGameVersion = string.Join(',', Enum.GetValues<state.ingame.Database.DatabaseType>().Select(table => $"{table}={int.MaxValue}")),
    };

    /// <summary>
    /// A single entry that carries all points, so that its total agrees with the technicalPoint of
    /// the play.
    /// </summary>
    public static List<TechnicalPointDetail> Details(int points) =>
        [new() { technicalPointId = 1, achieveNum = 1, totalTechnicalPoint = new Integer(points).GetRaw() }];

    public APISoloPlayDataSaveResponse Save(SoloPlayDataInfo play) => Ask(new APISoloPlayDataSave(), new() { savePlayDataInfo = play });

    /// <summary>Plays all stages of today's tour with this many strokes each; 0 is a failed play.</summary>
    public int PlayTourDay(int shots, byte[]? replay = null, int points = 10)
    {
        var tour = Ask(new APIUserHomeGet()).latestTourBasicInfo!.tourId;
        var today = Ask(new APITourStageDetailGet(), new() { tourId = tour });
        var day = today.tourInfo!.todaysTourDates;
        foreach (var stage in today.tourStageInfoList!)
        {
            // The replay has to be uploaded before the result is saved, because the result claims
            // it with replayUploadFlag.
            if (replay != null)
                Transfer(HttpMethod.Put,
                    Ask(new APITourReplayUploadUrlGet(), new() { tourId = tour, tourStageId = stage.tourStageId, tourDates = day, charaId = 1001 })
                    .replayUploadURL, replay);
            Ask(new APITourStageResultSave(), new()
            {
                tourId = tour, tourDates = day,
                playData = new()
                {
                    tourStageId = stage.tourStageId, shotCount = shots, charaId = 1001, technicalPoint = new Integer(points).GetRaw(),
                    technicalPointDetailList = Details(points), replayUploadFlag = replay != null,
                    playResultType = (int)(shots > 0 ? PlayResultType.eSuccess : PlayResultType.eFailure),
                },
            });
        }
        // The id lets the caller ask about this tour afterwards.
        return tour;
    }

    /// <summary>
    /// Fetches a single page, so a long list may be cut off.
    /// </summary>
    public List<UserGift> Gifts(GiftViewType view) =>
        Ask(new APIGiftListGet(), new() { giftViewType = (int)view, pageIndex = 1, sortType = 1 }).viewGiftInfo!.giftList!;
}
