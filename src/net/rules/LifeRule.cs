namespace apinetwork.rules;

/// <summary>
/// How lives come back, for client and server alike. Nobody stores a count of lives, only the time at which they are full again.
/// </summary>
public readonly record struct LifeRule(int MaxLife, int RecoverySeconds)
{
    /// <summary>Lives without the additional ones. Below 0 when the time is further away than a whole refill.</summary>
    public int Count(long secondsToFull) =>
        secondsToFull <= 0 || RecoverySeconds <= 0 ? MaxLife : MaxLife - (int)Math.Min((secondsToFull - 1) / RecoverySeconds + 1, int.MaxValue);

    /// <summary>Seconds until the next life; 0 when they are full.</summary>
    public int SecondsToNext(long secondsToFull) =>
        secondsToFull <= 0 || RecoverySeconds <= 0 ? 0 : (int)((secondsToFull - 1) % RecoverySeconds + 1);

    /// <summary>The time at which the lives are full again after some are spent at <paramref name="now"/>.</summary>
    public long Spend(long fullAt, long now, int lives) => Math.Max(fullAt, now) + (long)lives * RecoverySeconds;
}
