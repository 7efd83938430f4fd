/*
 * Holds the key strings under which configuration values are looked up, as constants with no logic
 * of their own. com.config.Manager takes such a string in GetInt32 or GetString and matches it
 * against the configKeyType of the config table's rows, so a constant must equal the table's text
 * exactly, including case. When no row has the key, the lookup logs an error and returns false,
 * and the caller falls back on its own value.
 */
namespace dna;

/// <summary>The names of values that the server may set. Code that reads one has a default of its own.</summary>
public static class ConfigKey
{
    /// <summary>
    /// Only the string counts in a lookup, and it may be worded differently from its constant:
    /// kFailureCountForWatchModelPlay stands for "FAILURE_COUNT_FOR_WATCH_EXAMPLE_PLAY".
    /// </summary>
    public const string
        kUserMinLife = "USER_MINI_LIFE",
        kUserMaxLife = "USER_MAX_LIFE",
        kUserMaxAdditionalLife = "USER_MAX_ADDITIONAL_LIFE",
        kUserMaxFreeGem = "USER_MAX_FREE_GEM",
        kUserMaxPaidGem = "USER_MAX_PAID_GEM",
        kUserMaxCoin = "USER_MAX_COIN",
        kUserLifeRecoverySeconds = "USER_LIFE_RECOVERY_SECONDS",
        kUserDefaultLanguageId = "DEFAULT_LANGUAGE_ID",
        kUserDefaultCountryId = "DEFAULT_COUNTRY_ID",
        kUserDefaultCharacterId = "DEFAULT_CHARA_ID",
        kUserDefaultPlayCharacterId = "DEFAULT_PLAY_CHARA_ID",
        kUserDefaultFavoriteCharacterId = "DEFAULT_FAVORITE_CHARA_ID",
        kAmountOfGemForFullLifeRecovery = "GEM_CONSUMPTION_OF_LIFE_FULL_RECOVERY",
        kAmountOfGemForIngameContinue = "GEM_CONSUMPTION_OF_INGAME_CONTINUE",
        kShowSubscriptionRecommendPopup = "SHOW_SUBSCRIPTION_RECOMMEND_POPUP",
        kShowSubscriptionRecommendSoloCount1 = "SHOW_SUBSCRIPTION_RECOMMEND_SOLO_COUNT1",
        kShowSubscriptionRecommendSoloCount2 = "SHOW_SUBSCRIPTION_RECOMMEND_SOLO_COUNT2",
        kMissionMaxGiveCount = "MISSION_MAX_GIVE_COUNT",
        kEventEndAreaOpenTimeHour = "EVENT_END_AREA_OPEN_TIME_HOUR",
        kEventCountDownStartTimeHour = "EVENT_COUNT_DOWN_START_TIME_HOUR",
        kInGameStaminaRecoverPlayCount = "INGAME_STAMINA_RECOVER_PLAY_COUNT",
        kStoreUrlForIOS = "STORE_URL_FOR_IOS",
        kStoreUrlForAndroid = "STORE_URL_FOR_ANDROID",
        kPurchasePriceCommonRate = "PURCHASE_PRICE_COMMON_RATE",
        kTutorialBreakthroughID = "TUTORIAL_BREAKTHROUGH_ID",
        kTourCountDownStartTimeHour = "TOUR_COUNT_DOWN_START_TIME_HOUR",
        kTourFailureShotCount = "TOUR_FAILURE_SHOT_COUNT",
        kFailureCountForWatchModelPlay = "FAILURE_COUNT_FOR_WATCH_EXAMPLE_PLAY",
        kNewUserLifeInfiniteCountdownHour = "NEW_USER_LIFE_INFINITE_COUNTDOWN_HOUR";
}
