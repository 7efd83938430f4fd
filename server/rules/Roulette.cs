using VideoStatus = apinetwork.enums.UserRouletteSupportCoinRewardStatus;

namespace Zarvo.Server;

/// <summary>The roulettes. The server draws the prize; the wheel on the screen only shows it.</summary>
static class Roulette
{
    public static Period PeriodOf(RouletteRow roulette, long now) =>
        roulette.rouletteType == (int)RouletteType.eLimitedTime ? Calendar.EventOfMonth(now) : Period.Always;

    public static IEnumerable<RouletteRow> Running(Call call) =>
        call.Book.Rows<RouletteRow>().Where(row => PeriodOf(row, call.Now).Contains(call.Now));

    public static IEnumerable<(int RewardId, int Weight)> PrizesOf(Rulebook book, RouletteRow roulette) =>
        book.Rows<RoulettePrizeRow>().Where(row => row.rouletteId == roulette.rouletteId).Select(row => (row.commonRewardId, row.weight));

    public static APIRouletteShopListGetResponse List(Call call, APIRouletteShopListGetRequest request) =>
        new() { userRouletteInfoList = DescribeAll(call) };

    public static APIRouletteShopContentListGetResponse ListPrizes(Call call, APIRouletteShopContentListGetRequest request)
    {
        var info = Describe(call, Find(call, request.rouletteId));
        return new()
        {
            rouletteId = info.rouletteId, mainRouletteContentInfoList = info.mainRouletteContentInfoList,
            subRouletteContentInfoList = info.subRouletteContentInfoList,
        };
    }

    public static APIRouletteShopPurchaseResponse Spin(Call call, APIRouletteShopPurchaseRequest request)
    {
        var player = call.Player;
        var roulette = Find(call, request.rouletteId);
        var use = UseOf(player, roulette);
        var period = PeriodOf(roulette, call.Now);
        Refusal.Unless(period.Contains(call.Now) && request.purchaseType == roulette.purchaseType, ROULETTE_INVALID_PURCHASE_PARAMETER);
        Refusal.Unless(!request.useDiscountPriceFlag || HasDiscount(roulette, use, period), ROULETTE_INVALID_PURCHASE_PARAMETER);
        var price = request.useDiscountPriceFlag ? roulette.firstPrice : roulette.price;
        if (roulette.purchaseType == (int)RoulettePurchaseType.eCoin) Purse.PayCoins(player, price, request.price);
        else Purse.PayGems(player, price, request.price);
        if (request.useDiscountPriceFlag) use.DiscountEvent = period.Number;
        use.HasUnspentVideo = false;

        var prize = Rewards.Draw(call.Random, PrizesOf(call.Book, roulette));
        var isDuplicate = call.Book.GiftsOf(prize).Any(gift => Rewards.FindSubstitute(call, (GiftType)gift.giftType, gift.giftId) != null);
        var isInGiftBox = PayPrize(call, isDuplicate ? roulette.duplicateRewardId : prize);
        return new()
        {
            rouletteId = roulette.rouletteId, rouletteRewardId = prize,
            subRouletteRewardFlag = isDuplicate, subRouletteRewardId = isDuplicate ? roulette.duplicateRewardId : 0,
            iUserMoney = player.Money, iUserMoneyOsSpecific = player.PaidMoney, iUserCharacterList = player.Characters,
            rewardGiftSendFlag = isInGiftBox, userRouletteInfoList = DescribeAll(call),
        };
    }

    public static APIRouletteShopSupportCoinRewardReceiveResponse PayVideo(Call call, APIRouletteShopSupportCoinRewardReceiveRequest request)
    {
        var roulette = Find(call, request.rouletteId);
        var use = UseOf(call.Player, roulette);
        Refusal.Unless(roulette.videoCoins > 0, ROULETTE_NOT_SUPPORTING_SUPPORT_COIN_REWARD);
        Refusal.Unless(request.supportCoinRewardCount == roulette.videoCoins, ROULETTE_SUPPORT_COIN_REWARD_COUNT_MISMATCH);
        Refusal.Unless(VideoStatusOf(roulette, use) == VideoStatus.eReceivingPossibility, ROULETTE_USER_STATUS_CAN_NOT_RECEIVE_SUPPORT_COIN_REWARD);
        use.Videos++;
        use.HasUnspentVideo = true;
        Rewards.Pay(call, GiftType.kCoin, 0, roulette.videoCoins);
        return new()
        {
            rouletteId = roulette.rouletteId, supportCoinRewardCount = roulette.videoCoins, iUserMoney = call.Player.Money,
            userRouletteInfoList = DescribeAll(call),
        };
    }

    /// <summary>Pays a prize. Items and lives go to the gift box, because the answer cannot report them. True when anything went there.</summary>
    static bool PayPrize(Call call, int rewardId)
    {
        var isInGiftBox = false;
        foreach (var gift in call.Book.GiftsOf(rewardId))
        {
            var type = (GiftType)gift.giftType;
            if (type is GiftType.kItem or GiftType.kLife) Gifts.Send(call.Player, type, gift.giftId, gift.count, Gifts.RouletteTextId, call.Now);
            isInGiftBox |= type is GiftType.kItem or GiftType.kLife || Rewards.Pay(call, type, gift.giftId, gift.count);
        }
        return isInGiftBox;
    }

    static RouletteRow Find(Call call, int id) =>
        call.Book.Rows<RouletteRow>().FirstOrDefault(row => row.rouletteId == id) ?? throw new Refusal(ROULETTE_NOT_EXISTS);

    static RouletteUse UseOf(Player player, RouletteRow roulette)
    {
        var use = player.Roulettes.FindOrAdd(use => use.RouletteId == roulette.rouletteId, new() { RouletteId = roulette.rouletteId });
        if (use.VideoDay != player.LatestDay)
        {
            use.VideoDay = player.LatestDay;
            use.Videos = 0;
            use.HasUnspentVideo = false;
        }
        return use;
    }

    static bool HasDiscount(RouletteRow roulette, RouletteUse use, Period period) => roulette.firstPrice > 0 && use.DiscountEvent != period.Number;

    static VideoStatus VideoStatusOf(RouletteRow roulette, RouletteUse use) =>
        roulette.videoCoins == 0 ? VideoStatus.eReceivingImpossibilityUnsupported
        : use.Videos >= roulette.videosPerDay ? VideoStatus.eReceivingImpossibilityReceiveLimit
        : use.HasUnspentVideo ? VideoStatus.eReceivingImpossibilityReceived : VideoStatus.eReceivingPossibility;

    static List<UserRouletteInfo> DescribeAll(Call call) => [.. Running(call).Select(roulette => Describe(call, roulette))];

    static UserRouletteInfo Describe(Call call, RouletteRow roulette)
    {
        var use = UseOf(call.Player, roulette);
        var period = PeriodOf(roulette, call.Now);
        var prizes = PrizesOf(call.Book, roulette).ToList();
        double total = prizes.Sum(prize => prize.Weight);
        return new()
        {
            rouletteId = roulette.rouletteId, titleTextId = roulette.titleTextId, startDateTime = period.Start, endDateTime = period.End,
            purchaseType = roulette.purchaseType, price = roulette.price, resourcePath = roulette.resourcePath, rouletteType = roulette.rouletteType,
            supportCoinTargetFlag = roulette.videoCoins > 0, supportCoinReward = roulette.videoCoins,
            supportCoinReceiveLimitCount = roulette.videosPerDay,
            userSupportCoinRewardStatus = (int)VideoStatusOf(roulette, use), userSupportCoinReceivedCount = use.Videos,
            userRouletteDiscountInfo = !HasDiscount(roulette, use, period) ? null : new()
            {
                startDateTime = period.Start, endDateTime = period.End, discountPrice = roulette.firstPrice,
                purchaseLimitTargetFlag = true, purchaseLimitCount = 1,
            },
            // The probability in percent.
            mainRouletteContentInfoList = prizes.ConvertAll(prize =>
                new RouletteContentInfo { commonRewardId = prize.RewardId, probability = Math.Round(100 * prize.Weight / total, 1) }),
            subRouletteContentInfoList = [new() { commonRewardId = roulette.duplicateRewardId, probability = 100 }],
        };
    }
}
