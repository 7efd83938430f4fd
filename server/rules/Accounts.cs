namespace Zarvo.Server;

/// <summary>New players, sessions, and the first request of a player's day.</summary>
static class Accounts
{
    const int SessionSeconds = 30 * Calendar.SecondsPerDay;
    /// <summary>How long, in seconds, the old session still holds after a new one was opened, for requests that are on their way.</summary>
    const int ReplacedSessionSeconds = 60;

    public static APIUserRegisterResponse Register(Call call, APIUserRegisterRequest request)
    {
        call.Site.Limits.Take(Rate.Registrations, call.Caller.Address);
        var book = call.Book;
        var uuid = Guid.NewGuid().ToString();
        var id = Players.Add(call.Sql, uuid);
        var character = book.Number(ConfigKey.kUserDefaultCharacterId);
        var player = call.Player = new()
        {
            User = new()
            {
                userId = id, uuid = uuid, registrationDatetime = call.Now, gamestartDatetime = request.gamestartDatetime, charaId = character,
                languageId = book.Number(ConfigKey.kUserDefaultLanguageId), countryId = book.Number(ConfigKey.kUserDefaultCountryId),
            },
            Status = new() { userId = id, infiniteExpirationDatetime = call.Now + book.Number(ConfigKey.kNewUserLifeInfiniteCountdownHour) * 3600L },
            Money = new() { userId = id, freeGem = book.Number("NEW_USER_GEM") },
            PaidMoney = new() { userId = id, osType = Define.kOsType },
            Characters = [new() { userId = id, charaId = character }],
            BattleTotals = [.. book.Rows<BattleModeRow>().Take(1).Select(mode => Battles.FirstTotal(id, MatchingType.eRank, mode.firstRating))],
        };
        var signature = MoveToNewDevice(player.Login);
        var session = OpenSession(player.Login, call.Now);
        return new()
        {
            deviceId = player.Login.DeviceId, signature = signature, userId = id, userUuid = uuid,
            sessionId = session, sessionExpireDatetime = player.Login.SessionEnd,
        };
    }

    public static APIUserAuthResponse Authenticate(Call call, APIUserAuthRequest request)
    {
        var login = (call.Player = Players.FindByUuid(call.Sql, request.userUuid) ?? throw new Refusal(AUTH_NO_SUCH_USER_AUTH)).Login;
        Refusal.Unless(Secret.Matches(login.Signature, request.signature), AUTH_BAD_SIGNATURE);
        return new() { sessionId = OpenSession(login, call.Now), sessionExpireDatetime = login.SessionEnd };
    }

    public static APIUserGameStartResponse StartGame(Call call, APIUserGameStartRequest request)
    {
        var player = call.Player;
        return new()
        {
            deviceId = player.Login.DeviceId, iUser = player.User, iUserMoney = player.Money, iUserMoneyOsSpecific = player.PaidMoney,
            iUserStatus = player.Status,
        };
    }

    /// <summary>Finds a player by id; null unless the session belongs to that player and is still valid.</summary>
    public static Player? FindBySession(Sql sql, int playerId, string? session, long now) =>
        Players.Find(sql, playerId) is { Login: var login } player
        && (now < login.SessionEnd && Secret.Matches(login.Session, session)
            || now < login.ReplacedSessionEnd && Secret.Matches(login.ReplacedSession, session)) ? player : null;

    /// <summary>Updates what depends on the time, such as lives and daily missions, before a rule runs.</summary>
    public static void BeginVisit(Call call)
    {
        Lives.KeepInRange(call.Player, call.Book, call.Now);
        Bonuses.KeepInRange(call);
        var today = Calendar.Day(call.Now);
        // A clock that is set back by a day must not count that visit twice. One that ran ahead further must not stop the days until it is reached.
        if (today == call.Player.LatestDay || today == call.Player.LatestDay - 1) return;
        call.Player.LatestDay = today;
        Missions.BeginDay(call);
    }

    /// <summary>Ends the old device's signature, sessions and tokens. Returns the new signature.</summary>
    public static string MoveToNewDevice(Login login)
    {
        var signature = Secret.New();
        login.Signature = Secret.Hash(signature);
        login.Session = [];
        login.SessionEnd = 0;
        login.Token = Secret.New();
        login.PreviousToken = "";
        login.LastRequest = [];
        login.LastAnswer = [];
        login.DeviceId++;
        return signature;
    }

    public static string OpenSession(Login login, long now)
    {
        var session = Secret.New();
        login.ReplacedSession = login.Session;
        login.ReplacedSessionEnd = Math.Min(login.SessionEnd, now + ReplacedSessionSeconds);
        login.Session = Secret.Hash(session);
        login.SessionEnd = now + SessionSeconds;
        return session;
    }
}
