using System.Security.Cryptography;
using System.Text;
using kx.gameplay.apinetwork;
using kx.gameplay.database;
using MessagePack;
using ServerStatus = apinetwork.serverstatus.v1;

namespace Zarvo.Server;

// Requests that change data come one at a time. Each carries the token that its client got with the last answer. Together with the change
// the server stores the next token, a hash of the request and the answer. If the answer is lost, the client repeats the request with its
// old token: then it gets the stored answer, and nothing changes a second time.

/// <summary>
/// Answers a request, from the received bytes to those of the answer: it checks session, versions and token, and then calls the rule for the path.
/// </summary>
sealed class Dispatcher(Site site)
{
    const int ErrorTitleTextId = 101, NotOfferedTitleTextId = 102, NotOfferedTextId = 103;

    /// <summary>Two requests at a time do their slow work. The others wait without a thread, so everybody else is answered meanwhile.</summary>
    readonly SemaphoreSlim preparing = new(2);

    long settledDay = -1;

    /// <summary>Answers a request. Throws <see cref="InvalidDataException"/> when the body cannot be read.</summary>
    public async Task<byte[]> Answer(Route route, byte[] body, Caller caller)
    {
        var request = Read<RequestBase>(route.Request, body, isEncrypted: route.Endpoint.TokenControl == TokenControlType.Validate);
        var common = request.common ?? throw new InvalidDataException("There is no common block.");
        var now = await SettleCalendar();
        try
        {
            if (route.Await is { } wait) await wait(site, site.Store.Read(sql => Begin(sql, null).Player.Id), request);
            var prepared = route.Prepare is { } prepare ? await Prepare(sql => prepare(Begin(sql, null), request)) : null;
            if (!route.Writes) return site.Store.Read(sql => Run(route, Begin(sql, prepared), request));
            Call? call = null;
            var answer = await site.Store.Write(sql => Run(route, call = Begin(sql, prepared), request));
            call!.AfterCommit?.Invoke();
            return answer;
        }
        catch (Refusal refusal)
        {
            return Wire.Pack(Refuse(route, refusal, now));
        }

        Call Begin(Sql sql, object? prepared)
        {
            Call call = new(site, sql, now, caller, common) { Prepared = prepared };
            if (route.NeedsSession)
                call.Player = Accounts.FindBySession(sql, common.userId, common.sessionId, now) ?? throw new Refusal(SESSION_TIMEOUT);
            Refusal.Unless(!common.versionCheckFlg || common.appVersion == site.Book.Version, APP_UPDATE_REQUIRED);
            Refusal.Unless(!common.versionCheckFlg || common.masterVersion >= site.MasterVersion, MASTER_DATA_VERSION_OLD);
            return call;
        }
    }

    async Task<object?> Prepare(Func<Sql, object?> work)
    {
        await preparing.WaitAsync();
        try { return site.Store.Read(work); }
        finally { preparing.Release(); }
    }

    /// <summary>Answers the request for the server's status, the only one without a common block.</summary>
    public async Task<byte[]> AnswerStatus(byte[] body, Caller caller)
    {
        var request = Read<ServerStatus.Request>(typeof(ServerStatus.Request), body, isEncrypted: false);
        var now = await SettleCalendar();
        var status = request.userAppVersion == site.Book.Version ? AppVersionStatusType.Normal : AppVersionStatusType.ForceUpdate;
        List<ServerStatus.Response.BaseUrl> addresses = [Base(BaseUrlType.eGcsUser, Paths.Replays), Base(BaseUrlType.eGcsResource, Paths.Pages)];
        if (site.Options.HasDeveloperStorage) addresses.Add(Base(BaseUrlType.eGcsDevelop, Paths.Developer));
        return Wire.Pack(new ServerStatus.Response
        {
            responseDateTime = now,
            userAppVersionStatusInfo = new() { appVersionStatusType = (int)status, latestAppVersion = site.Book.Version },
            latestVersionInfo = new() { latestMasterVersion = site.MasterVersion, latestLanguageVersion = 1, latestBattleVersion = 1 },
            baseUrlList = addresses,
        });

        ServerStatus.Response.BaseUrl Base(BaseUrlType type, string folder) =>
            new() { baseUrlType = (int)type, protocol = caller.Origin.Scheme, domain = caller.Origin.Authority, bucket = folder };
    }

    static T Read<T>(Type type, byte[] body, bool isEncrypted)
    {
        try
        {
            var request = Wire.Unpack(type, isEncrypted ? Define.GetEncript().Decrypt(body) : body);
            return Wire.HasSoundLists(request) ? (T)request : throw new InvalidDataException("A list is too long or has a hole.");
        }
        catch (Exception e) when (e is MessagePackSerializationException or CryptographicException)
        {
            throw new InvalidDataException("The body is no such request.");
        }
    }

    /// <summary>Does what is due once a day, such as ending tours, with the first request of the day. Returns the time in Unix seconds.</summary>
    async Task<long> SettleCalendar()
    {
        var now = site.Now;
        if (Calendar.Day(now) == Volatile.Read(ref settledDay)) return now;
        site.MasterVersion = await site.Store.Write(sql =>
        {
            Tours.Settle(sql, site.Book, now);
            Uploads.DeleteUnclaimed(sql, before: now - Calendar.SecondsPerDay);
            return Tables.UpdateMasterVersion(sql, site.Book, now);
        });
        Volatile.Write(ref settledDay, Calendar.Day(now));
        return now;
    }

    byte[] Run(Route route, Call call, RequestBase request)
    {
        var spendsToken = route.Endpoint.TokenControl == TokenControlType.Validate;
        var hash = spendsToken && !route.IsSecret ? HashOf(route, request) : [];
        if (spendsToken && call.Common.token != call.Player.Login.Token) return Repeat(route, call, hash);

        if (route.NeedsSession) Accounts.BeginVisit(call);
        var answer = route.Answer(call, request);
        var player = call.Player;
        var login = call.Player.Login;
        var common = answer.common = NewCommon(call.Now);
        if (route.CarriesTutorials || route.LogsIn) common.tutorialResultInfo = Tutorials.Report(call, route.CarriesTutorials);
        if (route.Writes && call.Achieved.Count > 0) common.achievedMissionInfoList = call.Achieved;
        common.latestPlayDataSyncDatetime = player.Status.latestPlayDataSyncDatetime;

        if (spendsToken)
        {
            login.PreviousToken = login.Token;
            login.Token = common.token = Secret.New();
        }
        // A client that still has the previous token keeps it, since it may have a request to repeat.
        else if (route.Endpoint.TokenControl == TokenControlType.Refresh && !Knows(login, call.Common.token))
        {
            common.token = login.Token;
        }

        var bytes = Wire.Pack(answer);
        if (spendsToken)
        {
            login.LastRequest = hash;
            login.LastAnswer = route.IsSecret ? [] : bytes;
        }
        if (route.Writes) Players.Save(call.Sql, player);
        return bytes;
    }

    static bool Knows(Login login, string? token) => !string.IsNullOrEmpty(token) && (token == login.Token || token == login.PreviousToken);

    /// <summary>Answers a request whose token is not the current one: with the stored answer if it is a repeat, otherwise with a refusal.</summary>
    byte[] Repeat(Route route, Call call, byte[] hash)
    {
        var login = call.Player.Login;
        if (!Knows(login, call.Common.token)) throw new Refusal(INVALID_TOKEN) { Token = login.Token };
        if (route.IsSecret || !hash.SequenceEqual(login.LastRequest)) throw new Refusal(EXECUTED_TOKEN) { Token = login.Token };
        var answer = (ResponseBase)Wire.Unpack(route.Response, login.LastAnswer);
        answer.common!.responseDatetime = call.Now;
        answer.common.latestMasterVersion = site.MasterVersion;
        return Wire.Pack(answer);
    }

    /// <summary>The hash of a request's path and values. The common block is left out, because it changes with a new session.</summary>
    static byte[] HashOf(Route route, RequestBase request)
    {
        var common = request.common;
        request.common = null;
        var members = Wire.Pack(request);
        request.common = common;
        return SHA256.HashData([.. Encoding.UTF8.GetBytes(route.Endpoint.kApiPath_), .. members]);
    }

    ResponseBase Refuse(Route route, Refusal refusal, long now)
    {
        var answer = route.Response.IsAbstract ? new CommonInfoForNetwork<IUser>() : (ResponseBase)Activator.CreateInstance(route.Response)!;
        var common = answer.common = NewCommon(now);
        common.status = (int)refusal.Status;
        common.token = refusal.Token;
        common.titleTextId = ErrorTitleTextId;
        common.messageTextId = refusal.MessageTextId;
        if (refusal.Status == APP_UPDATE_REQUIRED) common.appVersionStatus = (int)AppVersionStatusType.ForceUpdate;
        if (refusal.Status == MAINTENANCE_FUNCTION)
            common.maintenanceInfo = new() { outlineTextId = NotOfferedTitleTextId, descriptionTextId = NotOfferedTextId };
        return answer;
    }

    CommonResponse NewCommon(long now) => new()
    {
        appVersionStatus = (int)AppVersionStatusType.Normal, responseDatetime = now,
        latestLanguageVersion = 1, latestMasterVersion = site.MasterVersion, latestBattleMasterVersion = 1,
    };
}
