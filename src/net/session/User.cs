using database.table;
using rna.localdata;

namespace state;

/// <summary>What the session knows of its player. What this device counts by itself is saved with each change.</summary>
public partial class User
{
    readonly UserCharaData chara_ = new();
    readonly rna.UserState state_ = new();
    readonly rna.UserStateInfo info_ = new();

    public delegate void UpdateMoneyDataDelegate();

    public event UpdateMoneyDataDelegate? UpdateMoneyData, UpdateLifeData;

    public uint CharacterId { get; set; }
    /// <summary>When the server's day ends, in Unix seconds.</summary>
    public long TodaysEndDateTime { get; set; }
    public int HavingNotReceivedGiftCount { get; set; }

    public void Init()
    {
        IUserMoneyData.UpdateTableData += OnUpdateMoneyData;
        IUserMoneyOsSpecificData.UpdateTableData += OnUpdateMoneyData;
        IUserStatusData.UpdateTableData += OnUpdateLifeData;
    }

    public void Term()
    {
        IUserMoneyData.UpdateTableData -= OnUpdateMoneyData;
        IUserMoneyOsSpecificData.UpdateTableData -= OnUpdateMoneyData;
        IUserStatusData.UpdateTableData -= OnUpdateLifeData;
    }

    public static int GetUserId() => UserAuth.GetUserId();

    /// <summary>Tells the ad tracking who plays.</summary>
    public static void Identify()
    {
        if (GetUserId() != 0 && kernel.COM.TryGetCOM<com.adtracking.TrackingAccessor>(rna.GlobalCOM.Type.TrackingAccessor, out var tracking))
            tracking.SetUserInfo($"{GetUserId()}");
    }

    public string GetUserName() => UserInfo.GetUserName(GetUserId());
    public int GetCoin() => UserInfo.GetCoin(GetUserId());
    public void GetGem(out int totalGem, out int paidGem, out int freeGem) => UserInfo.GetGem(GetUserId(), out totalGem, out paidGem, out freeGem);
    public int GetFavoriteCharaId() => UserInfo.GetFavoriteCharaId(GetUserId());
    public int GetSelectedCountryId() => UserInfo.GetCountryId(GetUserId());

    public dna.localdata.UserCharaData GetUserCharaData() => chara_.LoadData();
    public void SetUserCharaData(dna.localdata.UserCharaData info) => chara_.SaveData(info);
    public int PlayCharacterId => chara_.LoadData().PlayCharacterId;
    public void SavePlayCharacterId(int characterId) => Change(chara_, data => data.PlayCharacterId = characterId);

    public int GetRouletteRecommendCount() => state_.LoadData().rouletteRecommendCount;
    public void IncrementRouletteRecommendCount() => Change(state_, data => data.rouletteRecommendCount++);
    public int GetRouletteRecommendCheckCoins() => state_.LoadData().rouletteRecommendCheckCoins;
    public void ResetRouletteRecommendCheckCoins() => Change(state_, data => data.rouletteRecommendCheckCoins = 0);

    public void IncrementRouletteRecommendCheckCoins(int coins)
    {
        if (coins != 0) Change(state_, data => data.rouletteRecommendCheckCoins += coins);
    }

    public int GetWatchPopupModelPlayCount() => state_.LoadData().watchPopupModelPlayCount;
    public void IncrementWatchPopupModelPlayCount() => Change(state_, data => data.watchPopupModelPlayCount++);
    public bool MayBeInBattle() => state_.LoadData().mayBeInBattle;
    public void SetMayBeInBattle(bool value) => Change(state_, data => data.mayBeInBattle = value);
    public int GetUserTermsProgress() => state_.LoadData().termProgress;
    public void AddUserTermsProgress(int progress) => Change(state_, data => data.termProgress |= progress);

    public bool HasBecomeLifeInfiniteForNewUser() => info_.LoadData().hasBecomeLifeInfiniteForNewUser;
    public bool IsItemSelectSkip() => info_.LoadData().isItemSelectSkip;
    public void SetItemSelectSkip(bool isSkip) => Change(info_, data => data.isItemSelectSkip = isSkip);

    /// <summary>Achieved missions that the player has not seen yet.</summary>
    public List<dna.UserAchievedMissionInfo>? GetUserAchievedMissionInfos() => info_.LoadData().userAchievedMissionInfos;
    public void SaveUserAchievedMissionInfos(List<dna.UserAchievedMissionInfo> infoList) =>
        Change(info_, data => (data.userAchievedMissionInfos ??= []).AddRange(infoList));
    public void ClearUserAchievedMissionInfos() => Change(info_, data => data.userAchievedMissionInfos = []);

    void OnUpdateMoneyData() => UpdateMoneyData?.Invoke();
    void OnUpdateLifeData() => UpdateLifeData?.Invoke();

    static void Change<T>(BaseData<T> save, Action<T> change) where T : class, new()
    {
        var data = save.LoadData();
        change(data);
        save.SaveData(data);
    }
}
