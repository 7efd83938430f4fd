using database.table;

namespace state;

/// <summary>Looks up name, money and choices of any player whose rows this device has.</summary>
public static class UserInfo
{
    static Config config => kernel.Global.statesystem?.config ?? new();

    public static dna.database.IUser? GetIUser(int userId) => IUserData.GetIUserData().GetDNAInfo(new(userId));
    public static string GetUserName(int userId) => GetIUser(userId)?.name ?? "";
    public static int GetFavoriteCharaId(int userId) => GetIUser(userId)?.charaId ?? config.GetOptionDefaultFavoriteCharacterId();
    public static int GetCountryId(int userId) => GetIUser(userId)?.countryId ?? config.GetOptionDefaultCountryId();
    public static int GetCoin(int userId) => IUserMoneyData.GetIUserMoneyData().GetDNAInfo(new(userId))?.coin ?? 0;

    /// <summary>Each kind is held within its limit; the total is their sum.</summary>
    public static void GetGem(int userId, out int totalGem, out int paidGem, out int freeGem)
    {
        var free = IUserMoneyData.GetIUserMoneyData().GetDNAInfo(new(userId));
        var paid = IUserMoneyOsSpecificData.GetIUserMoneyOsSpecificData().GetDNAInfo(new(userId, (int)apinetwork.enums.OsType.eAndroid));
        freeGem = Math.Max(0, Math.Min(free?.freeGem ?? 0, config.GetUserMaxFreeGem()));
        paidGem = Math.Max(0, Math.Min(paid?.paidGem ?? 0, config.GetUserMaxPaidGem()));
        totalGem = paidGem + freeGem;
    }
}
