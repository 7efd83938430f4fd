using apinetwork.logic;

namespace state;

public partial class User
{
    readonly UserDataService userDataService_ = new();

    /// <summary>Raised when the count of lives has changed, with the seconds to the next one.</summary>
    public event UserDataService.FinishedUserLife? UserLifeEventListener
    {
        add => userDataService_.UserLifeEventListener += value;
        remove => userDataService_.UserLifeEventListener -= value;
    }

    public void Process() => userDataService_.Process();

    /// <summary>The lives of the latest recount, additional ones included, and the seconds to the next.</summary>
    public void GetLifeInfo(out int life, out int seconds) => userDataService_.GetLifeInfoCache(out life, out seconds);

    public bool IsLifeZero() => userDataService_.GetLifeCount() < 1;
    public int GetGainSeconds() => userDataService_.GetGainSeconds();
    public long GetMaxLifeRecoverySeconds() => userDataService_.GetMaxLifeRecoverySeconds();
    public int GetAdditionalLife() => userDataService_.GetAdditionalLife();
    public void RequestLifeUpdate() => userDataService_.UpdateLife();
    public void FullrecoverLife(UserDataService.FinishedDelegate? onDone) => userDataService_.FullrecoverLife(onDone);

    public bool IsLifeInfiniteMode() => IsLifeInfiniteMode(out _);

    /// <summary>Whether lives are unlimited now, and until when. The device remembers that they once were.</summary>
    public bool IsLifeInfiniteMode(out long endTime)
    {
        if (!userDataService_.IsLifeInfiniteMode(out endTime)) return false;
        if (!HasBecomeLifeInfiniteForNewUser()) Change(info_, data => data.hasBecomeLifeInfiniteForNewUser = true);
        return true;
    }
}
