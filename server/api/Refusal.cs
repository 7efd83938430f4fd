namespace Zarvo.Server;

/// <summary>Thrown to end a request with a status code. Everything that the request has changed is rolled back.</summary>
sealed class Refusal(Status status) : Exception(status.ToString())
{
    public Status Status => status;

    /// <summary>The current token, for a client that has sent another one.</summary>
    public string? Token { get; init; }

    /// <summary>Refuses what this server does not offer. It is the only refusal that no client treats as a fatal error.</summary>
    public static Refusal NotOffered => new(MAINTENANCE_FUNCTION);

    /// <summary>The id of the text, in the category Error, that tells the player what is wrong.</summary>
    public int MessageTextId => status switch
    {
        AUTH_BAD_SIGNATURE or AUTH_NO_SUCH_USER_AUTH or USER_NOT_EXISTS => 900002,
        USER_NAME_LENGTH_OVERFLOW => 900003,
        GEM_SHORTAGE_ERROR or ITEM_SHOP_LUCK_OF_MONEY => 900004,
        COIN_SHORTAGE_ERROR => 900005,
        SOLO_SAVE_LIFE_SHORTAGE => 900006,
        ITEM_POSSESSION_COUNT_LIMIT_OVER or ITEM_SHOP_PURCHASE_LIMIT => 900007,
        CHARA_PURCHASE_CHARA_ACQUIRED or MISSION_REWARD_RECEIVED or SOLO_STAGE_UNLOCK_ALREADY => 900008,
        INTERVAL_REWARD_BEFORE_AVAILABLE_TIME or NUMBER_LIMIT_REWARD_RECEIVED_COUNT_ERROR or MISSION_REWARD_ERROR
            or ROULETTE_USER_STATUS_CAN_NOT_RECEIVE_SUPPORT_COIN_REWARD => 900009,
        ACCOUNTLINK_CODE_IS_INVALID => 900010,
        ACCOUNTLINK_USER_CODE_IS_INVALID => 900011,
        ITEM_SHOP_OUT_OF_TERM or ROULETTE_INVALID_PURCHASE_PARAMETER or MISSION_NOT_EXISTS or GIFT_FAILED_OPENING => 900012,
        SOLO_SAVE_INVALID_PLAY_DATA or TOUR_SAVE_INVALID_PLAY_DATA or TOUR_STAGE_CAN_NOT_PLAY => 900013,
        BATTLE_NO_SUCH_JOINABLE_ROOM => 900014,
        APP_UPDATE_REQUIRED => 900015,
        _ => 900001,
    };

    public static void Unless([System.Diagnostics.CodeAnalysis.DoesNotReturnIf(false)] bool condition, Status status)
    {
        if (!condition) throw new Refusal(status);
    }
}
