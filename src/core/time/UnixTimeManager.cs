using System.Globalization;

namespace kx.gameplay.unixtime;

/// <summary>
/// The clock that the rules of the game ask: this machine's, corrected by what the server said last. It can step backwards
/// when a later answer carries an earlier time. Times are whole seconds since 1970, UTC.
/// </summary>
public sealed class Manager
{
    static readonly DateTime _kUnixEpochTime = DateTime.UnixEpoch;
    static Manager? _manager;

    readonly TimeProvider clock;
    long _serverTime, _localTime;

    /// <param name="clock">The machine's clock; tests bring their own.</param>
    public Manager(TimeProvider? clock = null)
    {
        this.clock = clock ?? TimeProvider.System;
        SetNowTimeServer(LocalTime);
    }

    long LocalTime => clock.GetUtcNow().ToUnixTimeSeconds();

    public static Manager GetInstance() => _manager ??= new();

    public static bool Dispose()
    {
        var existed = _manager != null;
        _manager = null;
        return existed;
    }

    public void SetNowTimeServer(long serverTime)
    {
        _serverTime = serverTime;
        _localTime = LocalTime;
    }

    public long GetNowTime() => LocalTime + _serverTime - _localTime;
    public DateTime GetNowUnixTime() => FromUnixTime(GetNowTime());

    /// <summary>Rounds towards 1970. A date without a kind counts as local time.</summary>
    public long ToUnixTime(DateTime dateTime) => GetDateDiffSeconds(dateTime.ToUniversalTime(), _kUnixEpochTime);

    public long GetDateDiffSeconds(DateTime begin, DateTime end) => (begin - end).Ticks / TimeSpan.TicksPerSecond;

    public DateTime FromUnixTime(long unixTime) => _kUnixEpochTime.AddSeconds(unixTime);
    public DateTime FromUnixTimeToLocalTime(long unixTime) => FromUnixTime(unixTime).ToLocalTime();
    public long AddSeconds(long unixTime, int addSeconds) => unixTime + addSeconds;

    public bool IsBetweenNowTime(long startTime, long endTime) => GetNowTime() is var now && startTime <= now && now < endTime;
    public bool IsAfterNowTime(long unixTime) => GetNowTime() < unixTime;

    /// <summary>Writes a length of time below 31 days as "HH:mm:ss". It is given as a date, counted from the first day of a month.</summary>
    public string GetHHmmss(DateTime dateTime)
    {
        var hours = dateTime.Hour + (dateTime.Day - 1) * 24;
        return hours.ToString("00", CultureInfo.InvariantCulture) + dateTime.ToString(":mm:ss", CultureInfo.InvariantCulture);
    }
}
