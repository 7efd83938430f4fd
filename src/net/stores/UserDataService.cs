using apinetwork.rules;
using database.table;
using dna.database;
using Zarvo.Engine;

namespace apinetwork.logic;

/// <summary>Counts the player's lives from the time at which they are full again, and buys a refill.</summary>
public sealed class UserDataService
{
    readonly SoloPlayDataUpdate singlePlayDateUpdate_ = new();
    double _lastFrameTime;
    /// <summary>The count of the latest recount, additional lives included.</summary>
    int previousLife_;
    /// <summary>The latest time of full lives, the clock when it was first seen, and by how many seconds that was set back to before then.</summary>
    long latestFullAt_, firstSeenAt_, setBack_;
    IUserStatus? latestStatus_;
    float currentGainSeconds_;
    /// <summary>Whether a recount is due when <see cref="currentGainSeconds_"/> has run out.</summary>
    bool isCountingDown_ = true;

    public delegate void FinishedDelegate(bool success);
    public delegate void FinishedUserLife(int life, int seconds);

    /// <summary>Raised when the count of lives has changed, with the seconds to the next one.</summary>
    public event FinishedUserLife? UserLifeEventListener;

    static LifeRule Rule => new(ActiveSession.Config.GetUserMaxLife(), ActiveSession.Config.GetIntervalSecondForLifeRecovery());
    static IUserStatus? Status => IUserStatusData.GetIUserStatusData().GetDNAInfo(new(state.User.GetUserId()));

    /// <summary>
    /// Seconds until the lives are full; not above 0 when they are. Plays that the server has not heard of count. If the clock was set back since
    /// lives were last spent, the player has as many as were left then, as on the server.
    /// </summary>
    public long GetMaxLifeRecoverySeconds()
    {
        var local = ActiveSession.SoloPlayData.GetData().maxLifeRecoveryTime;
        var status = Status;
        var fullAt = local > 0 ? local : status?.maxLifeRecoveryTime ?? 0;
        var now = ActiveSession.Now;
        // What the server sends is right by its own clock, of which this program knows nothing before the log-in. A play that begins sets a new time.
        if (status != latestStatus_ || fullAt != latestFullAt_)
        {
            latestStatus_ = status;
            latestFullAt_ = fullAt;
            firstSeenAt_ = now;
            setBack_ = 0;
        }
        else if (now < firstSeenAt_)
        {
            setBack_ += firstSeenAt_ - now;
            firstSeenAt_ = now;
        }
        return fullAt - setBack_ - now;
    }

    /// <summary>Lives without the additional ones.</summary>
    public int GetLifeCount()
    {
        var seconds = GetMaxLifeRecoverySeconds();
        var count = Rule.Count(seconds);
        if (count >= 0) return count;
        Log.Error($"GetLifeCount Error:count:{count}, seconds:{seconds}");
        Log.Warning("ResetOfflineData");
        ActiveSession.SoloPlayData.ResetMaxLifeRecoveryTime();
        return Math.Max(0, Rule.Count(GetMaxLifeRecoverySeconds()));
    }

    public int GetGainSeconds() => Rule.SecondsToNext(GetMaxLifeRecoverySeconds());

    public int GetAdditionalLife() => Math.Max(0, (Status?.additionalLife ?? 0) - ActiveSession.SoloPlayData.GetData().usedAdditionalLife);

    /// <summary>The lives of the latest recount, and the seconds to the next one.</summary>
    public void GetLifeInfoCache(out int life, out int seconds)
    {
        life = Math.Min(previousLife_, ActiveSession.Config.GetUserMaxLife() + ActiveSession.Config.GetUserMaxAdditionalLife());
        seconds = (int)currentGainSeconds_;
    }

    public void UpdateLife()
    {
        var seconds = GetGainSeconds();
        var life = GetLifeCount() + GetAdditionalLife();
        currentGainSeconds_ = seconds;
        isCountingDown_ = seconds > 0;
        if (life == previousLife_) return;
        previousLife_ = life;
        UserLifeEventListener?.Invoke(life, seconds);
    }

    /// <summary>Call it once a frame. The countdown only decides when to recount; the count always comes from the server's clock.</summary>
    public void Process()
    {
        var now = Time.SinceStart;
        if (isCountingDown_)
        {
            currentGainSeconds_ -= (float)(now - _lastFrameTime);
            if (currentGainSeconds_ <= 0) UpdateLife();
        }
        _lastFrameTime = now;
    }

    /// <summary>Buys a refill for gems and reports once. Kept plays go to the server first, or it would take their lives from the refill.</summary>
    public void FullrecoverLife(FinishedDelegate? onDone)
    {
        if (!singlePlayDateUpdate_.IsSyncPlayData()) Buy();
        else singlePlayDateUpdate_.SyncPlayData(_ => Buy());

        void Buy() => new APIUserLifeFullrecover().Send(new() { useGem = ActiveSession.Config.GetAmountOfGemForFullLifeRecovery() }, _ =>
        {
            // The device's own time of full lives would hide the refill.
            ActiveSession.SoloPlayData.ResetMaxLifeRecoveryTime();
            UpdateLife();
            onDone?.Invoke(true);
        }, _ => onDone?.Invoke(false));
    }

    /// <summary>Whether lives are unlimited now, and until when.</summary>
    public bool IsLifeInfiniteMode(out long endTime)
    {
        endTime = Status?.infiniteExpirationDatetime ?? 0;
        return ActiveSession.Now < endTime;
    }
}
