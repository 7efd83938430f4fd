using kx.gameplay.unixtime;

namespace state;

/// <summary>The player's login, and what it still needs before the game goes online.</summary>
public class UserAuth
{
    /// <summary>How many seconds before its end a session counts as over.</summary>
    const long kExpireMerginTime = 300;

    readonly rna.UserAuth data_ = new();
    bool firstRequest_ = true;

    /// <summary>The player's id; 0 before the player is registered.</summary>
    public static int GetUserId() => kernel.Global.statesystem?.userAuth?.GetData().userId ?? 0;

    public dna.UserAuth GetData() => data_.LoadData();
    public void SetData(dna.UserAuth info) => data_.SaveData(info);

    public bool IsNeedRegistUser() => !data_.IsKnown() || string.IsNullOrEmpty(GetData().signature);

    public bool IsNeedAuthUser() => IsNeedRegistUser() || string.IsNullOrEmpty(GetData().sessionId) ||
        GetData().sessionExpireDateTime < Manager.GetInstance().GetNowTime() + kExpireMerginTime;

    /// <summary>Whether a new token is needed: at the first call in each run, and whenever there is none.</summary>
    public bool IsNeedTokenUpdate()
    {
        var isNeeded = firstRequest_ || string.IsNullOrEmpty(GetData().token);
        firstRequest_ = false;
        return isNeeded;
    }

    public void ResetSession()
    {
        var data = GetData();
        data.sessionId = "";
        data.sessionExpireDateTime = 0;
        SetData(data);
    }
}
