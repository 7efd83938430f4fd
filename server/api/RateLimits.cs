namespace Zarvo.Server;

/// <summary>A limit: how often one address or player may do something within some seconds.</summary>
sealed record Rate(string Name, int Most, int Seconds)
{
    public static readonly Rate
        Requests = new("requests", 100, 1),
        Registrations = new("registrations", 20, 3600),
        TransferCodes = new("transfer codes", 10, 3600),
        NewTransferCodes = new("new transfer codes", 10, 3600),
        WrongPasscodes = new("wrong passcodes", 10, 60),
        RelayFrames = new("relay frames", 100, 1),
        Uploads = new("uploads", 60, 3600);
}

/// <summary>Thrown when a limit is exceeded. It ends the request with HTTP 429.</summary>
sealed class TooManyException(Rate rate) : Exception($"Too many {rate.Name}.");

/// <summary>Counts everything that is limited on a server that strangers can reach. Any thread may use it.</summary>
sealed class RateLimits(TimeProvider time, bool areOn)
{
    readonly Dictionary<Rate, (long Window, Dictionary<object, int> Counts)> rates = [];

    /// <summary>Counts one use. Throws <see cref="TooManyException"/> when none is left.</summary>
    /// <param name="who">An address or a player's id.</param>
    public void Take(Rate rate, object who) => Change(rate, who, 1);

    /// <summary>Takes back a use that did not count, where only failed tries are limited.</summary>
    public void GiveBack(Rate rate, object who) => Change(rate, who, -1);

    void Change(Rate rate, object who, int by)
    {
        if (!areOn) return;
        var window = time.GetUtcNow().ToUnixTimeSeconds() / rate.Seconds;
        lock (rates)
        {
            if (!rates.TryGetValue(rate, out var current) || current.Window != window) rates[rate] = current = (window, []);
            var count = current.Counts.GetValueOrDefault(who) + by;
            current.Counts[who] = count <= rate.Most ? Math.Max(count, 0) : throw new TooManyException(rate);
        }
    }
}
