/*
 * Each getter names a key from ConfigKey and a fallback, and passes both to GetInt32 or GetString,
 * which ask the configuration manager of the COM registry. Nothing is kept here: the manager is
 * looked up on each call, so an answer reflects what it holds at that moment. The getters
 * therefore also work before a manager is registered, and then return their fallbacks.
 */
using static dna.ConfigKey;

namespace state;

/// <summary>The values that the server may tune, each with the default that holds until it has.</summary>
public partial class Config
{
    /// <summary>
    /// Fills the "{0}" of the Android store address, whether that address comes from the server or
    /// is the fallback.
    /// </summary>
    const string kApplicationId = "com.korvexal.zarvo";

    public int GetOptionDefaultLanguageId() => GetInt32(kUserDefaultLanguageId, 2);
    public int GetOptionDefaultCountryId() => GetInt32(kUserDefaultCountryId, 1);
    public int GetOptionDefaultPlayCharacterId() => GetInt32(kUserDefaultPlayCharacterId, 1001);
    public int GetOptionDefaultFavoriteCharacterId() => GetInt32(kUserDefaultFavoriteCharacterId, 1);
    public int GetMissionMaxGiveCount() => GetInt32(kMissionMaxGiveCount, 10);
    public int GetSingleEventEndAreaOpenTimeHour() => GetInt32(kEventEndAreaOpenTimeHour, 48);
    public int GetSingleEventCountDownStartTimeHour() => GetInt32(kEventCountDownStartTimeHour, 24);
    public int GetInGameStaminaRecoverPlayCount() => GetInt32(kInGameStaminaRecoverPlayCount, 1);
    public int GetTourCountDownStartTimeHour() => GetInt32(kTourCountDownStartTimeHour, 48);
    public int GetTourFailureShotCount() => GetInt32(kTourFailureShotCount, 10);
    public int GetTutorialBreakthroughID() => GetInt32(kTutorialBreakthroughID, 1);
    public int GetUserMinLife() => GetInt32(kUserMinLife, 0);
    public int GetUserMaxLife() => GetInt32(kUserMaxLife, 20);
    public int GetUserMaxAdditionalLife() => GetInt32(kUserMaxAdditionalLife, 10);
    public int GetUserMaxCoin() => GetInt32(kUserMaxCoin, 100);
    public int GetAmountOfGemForFullLifeRecovery() => GetInt32(kAmountOfGemForFullLifeRecovery, 50);
    public int GetIntervalSecondForLifeRecovery() => GetInt32(kUserLifeRecoverySeconds, 300);
    public int GetAmountOfGemForIngameContinue() => GetInt32(kAmountOfGemForIngameContinue, 5);
    public int GetUserMaxFreeGem() => GetInt32(kUserMaxFreeGem, 100);
    /// <summary>The table has one limit for both kinds of gems.</summary>
    public int GetUserMaxPaidGem() => GetUserMaxFreeGem();
    public int GetFailureCountForWatchModelPlay() => GetInt32(kFailureCountForWatchModelPlay, 1);
    public int GetNewUserLifeInfiniteCountdownHour() => GetInt32(kNewUserLifeInfiniteCountdownHour, 48);

    public string GetStoreUrlForIOS() => GetString(kStoreUrlForIOS, "https://store.zarvo.example/app/zarvo");

    /// <summary>The server's text is no format: only "{0}" is replaced, by the id of the application.</summary>
    public string GetStoreUrlForAndroid() =>
        GetString(kStoreUrlForAndroid, "https://store.zarvo.example/details?id={0}").Replace("{0}", kApplicationId);

    /// <summary>
    /// The fallback is used in two cases: there is no manager, or it has no value for the key. A
    /// value that it does report is returned without a range check, so a reported 0 for
    /// kUserMaxCoin gives 0 and not 100.
    /// </summary>
    public int GetInt32(string key, int fallback_value) =>
        TryGetConfigManager(out var manager) && manager.GetInt32(key, out var value) ? value : fallback_value;

    /// <summary>
    /// Follows the same two tests as GetInt32. The text is returned as the manager gives it, so
    /// placeholders are left to the caller.
    /// </summary>
    public string GetString(string key, string fallback_value) =>
        TryGetConfigManager(out var manager) && manager.GetString(key, out var value) ? value : fallback_value;

    /// <summary>
    /// The attribute lets callers use the manager after "&amp;&amp;" without a null check of their
    /// own.
    /// </summary>
    static bool TryGetConfigManager([NotNullWhen(true)] out com.config.Manager? manager) =>
        kernel.COM.TryGetCOM(rna.GlobalCOM.Type.ConfigManager, out manager);
}
