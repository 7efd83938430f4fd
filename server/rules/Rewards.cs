namespace Zarvo.Server;

/// <summary>Pays rewards. Whatever a player gets goes through here.</summary>
static class Rewards
{
    const int SubstituteCoins = 1;

    /// <summary>Pays a reward; id 0 is no reward. What exceeds the player's limits goes to the gift box, and then the result is true.</summary>
    public static bool Pay(Call call, int rewardId)
    {
        var isOverLimit = false;
        foreach (var gift in call.Book.GiftsOf(rewardId)) isOverLimit |= Pay(call, (GiftType)gift.giftType, gift.giftId, gift.count);
        return isOverLimit;
    }

    /// <inheritdoc cref="Pay(Call, int)"/>
    public static bool Pay(Call call, GiftType type, int thingId, int count)
    {
        if (FindSubstitute(call, type, thingId) is { } substitute)
        {
            type = TypeOf(substitute);
            thingId = 0;
            count = substitute.count;
        }
        var player = call.Player;
        var taken = Math.Min(count, Room(call, type, thingId));
        switch (type)
        {
            case GiftType.kLife: player.Status.additionalLife += taken; break;
            case GiftType.kCoin: player.Money.coin += taken; break;
            case GiftType.kGem: player.Money.freeGem += taken; break;
            case GiftType.kItem: player.Item(thingId).count += taken; break;
            case GiftType.kAvatar: player.Characters.Add(new() { userId = player.Id, charaId = thingId }); break;
        }
        if (taken < count) Gifts.Send(player, type, thingId, count - taken, Gifts.BagWasFullTextId, call.Now);
        return taken < count;
    }

    /// <summary>Whether it fits completely. For a character that the player has already, that is asked for its substitute.</summary>
    public static bool HasRoomFor(Call call, GiftType type, int thingId, int count) => FindSubstitute(call, type, thingId) is { } substitute
        ? substitute.count <= Room(call, TypeOf(substitute), 0) : count <= Room(call, type, thingId);

    /// <summary>The coins or gems that replace a character which the player has already; null for anything else.</summary>
    public static SubstituteInfo? FindSubstitute(Call call, GiftType type, int thingId)
    {
        if (type != GiftType.kAvatar || !call.Player.Owns(thingId)) return null;
        var character = call.Book.Characters.First(row => row.charaId == thingId);
        return new() { charaId = thingId, substituteType = character.substituteType, count = character.substituteCount };
    }

    /// <summary>Pays a reward, and returns the record with which answers report it.</summary>
    public static T PayAndReport<T>(Call call, int rewardId) where T : ReceivedIntervalRewardResultInfo, new() => new()
    {
        excessPossessionLimitFlag = Pay(call, rewardId),
        commonRewardId = rewardId, iUserStatus = call.Player.Status, iUserMoney = call.Player.Money, iUserMoneyOsSpecific = call.Player.PaidMoney,
        iUserCharacterList = call.Player.Characters, iUserItemList = call.Player.Items,
    };

    /// <summary>Draws a reward by weight; 0 when there is none to draw.</summary>
    public static int Draw(Random random, IEnumerable<(int RewardId, int Weight)> choices)
    {
        var left = random.Next(choices.Sum(choice => choice.Weight));
        return choices.FirstOrDefault(choice => (left -= choice.Weight) < 0).RewardId;
    }

    static GiftType TypeOf(SubstituteInfo substitute) => substitute.substituteType == SubstituteCoins ? GiftType.kCoin : GiftType.kGem;

    static int Room(Call call, GiftType type, int thingId) => Math.Max(0, type switch
    {
        GiftType.kLife => call.Book.Number(ConfigKey.kUserMaxAdditionalLife) - call.Player.Status.additionalLife,
        GiftType.kCoin => call.Book.Number(ConfigKey.kUserMaxCoin) - call.Player.Money.coin,
        GiftType.kGem => call.Book.Number(ConfigKey.kUserMaxFreeGem) - call.Player.Money.freeGem,
        GiftType.kItem => call.Book.Items.First(row => row.itemId == thingId).possessionCountLimit - call.Player.Item(thingId).count,
        _ => int.MaxValue,
    });
}
