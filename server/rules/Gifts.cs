namespace Zarvo.Server;

/// <summary>The gift box: the gifts that wait to be opened, and those that were opened last.</summary>
static class Gifts
{
    public const int BagWasFullTextId = 201, RouletteTextId = 203;

    const int MostWaiting = 1000, MostOpened = 100, PageSize = 10;

    public static IEnumerable<Gift> Waiting(Call call) => call.Player.Gifts.Where(gift => IsWaiting(gift, call.Now));

    public static GiftViewType ViewOf(Gift gift) =>
        gift.OpenedAt != 0 ? GiftViewType.eOpened : gift.ExpiresAt != 0 ? GiftViewType.eLimited : GiftViewType.eUnlimited;

    /// <summary>Sends everything that a reward consists of, with its message and the time for which it can be opened.</summary>
    public static void Send(Player player, Rulebook book, int rewardId, long now)
    {
        var reward = book.Rows<MCommonReward>().First(row => row.commonRewardId == rewardId);
        var expiresAt = reward.giftLimitDays == 0 ? 0 : now + (long)reward.giftLimitDays * Calendar.SecondsPerDay;
        foreach (var gift in book.GiftsOf(rewardId))
            Send(player, (GiftType)gift.giftType, gift.giftId, gift.count, reward.giftMessageTextId, now, expiresAt);
    }

    /// <summary>
    /// Sends one gift. When the box is full, the oldest gift is dropped. Until then it keeps also those that have expired, which nobody sees:
    /// they wait again when a clock that was ahead is put right.
    /// </summary>
    public static void Send(Player player, GiftType type, int thingId, int count, int messageTextId, long now, long expiresAt = 0)
    {
        player.Gifts.Add(new()
        {
            Id = $"{++player.GiftsEverSent}", Type = (int)type, ThingId = thingId, Count = count, MessageTextId = messageTextId,
            SentAt = now, ExpiresAt = expiresAt,
        });
        if (player.Gifts.Count(gift => gift.OpenedAt == 0) > MostWaiting) player.Gifts.Remove(player.Gifts.First(gift => gift.OpenedAt == 0));
    }

    public static APIGiftListGetResponse List(Call call, APIGiftListGetRequest request) => new()
    {
        viewGiftInfo = Page(call, (GiftViewType)request.giftViewType, request.pageIndex, request.sortType == (int)APIGiftListGet.GiftSortType.kOlder),
    };

    public static APIGiftListOpenResponse Open(Call call, APIGiftListOpenRequest request)
    {
        var player = call.Player;
        APIGiftListOpenResponse answer = new()
        {
            iUserStatus = player.Status, iUserMoney = player.Money, iUserMoneyOsSpecific = player.PaidMoney, iUserItemList = player.Items,
            iUserCharacterList = player.Characters, openUserGiftIdList = [], unOpenUserGiftIdList = [], substituteInfoList = [],
        };
        foreach (var id in (request.userGiftIdList ?? []).Distinct())
        {
            var gift = Waiting(call).FirstOrDefault(gift => gift.Id == id);
            if (gift == null || !Rewards.HasRoomFor(call, (GiftType)gift.Type, gift.ThingId, gift.Count))
            {
                answer.unOpenUserGiftIdList.Add(id);
                continue;
            }
            if (Rewards.FindSubstitute(call, (GiftType)gift.Type, gift.ThingId) is { } substitute) answer.substituteInfoList.Add(substitute);
            Unwrap(call, gift);
            answer.openUserGiftIdList.Add(id);
        }
        answer.viewGiftInfo = Page(call, (GiftViewType)request.giftViewType, request.pageIndex, isOldestFirst: false);
        return answer;
    }

    public static APICharacterGiftOpenResponse OpenCharacter(Call call, APICharacterGiftOpenRequest request)
    {
        var gift = Waiting(call).FirstOrDefault(gift => gift.Id == request.userGiftId);
        Refusal.Unless(gift?.Type == (int)GiftType.kAvatar && !call.Player.Owns(gift.ThingId), GIFT_FAILED_OPENING);
        Unwrap(call, gift);
        return new() { iUserCharacter = call.Player.Characters.Find(row => row.charaId == gift.ThingId) };
    }

    static bool IsWaiting(Gift gift, long now) => gift.OpenedAt == 0 && (gift.ExpiresAt == 0 || now < gift.ExpiresAt);

    static void Unwrap(Call call, Gift gift)
    {
        Rewards.Pay(call, (GiftType)gift.Type, gift.ThingId, gift.Count);
        gift.OpenedAt = call.Now;
        var opened = call.Player.Gifts.FindAll(other => other.OpenedAt != 0);
        if (opened.Count > MostOpened) call.Player.Gifts.Remove(opened.MinBy(other => other.OpenedAt)!);
    }

    /// <param name="page">The page from 1 on; a number beyond the last page shows the last one.</param>
    static ViewGiftInfo Page(Call call, GiftViewType view, int page, bool isOldestFirst)
    {
        var gifts = (view == GiftViewType.eOpened ? call.Player.Gifts : Waiting(call)).Where(gift => ViewOf(gift) == view)
            .OrderBy(gift => gift.OpenedAt).ToList();
        if (!isOldestFirst) gifts.Reverse();
        var pages = Math.Max(1, (gifts.Count + PageSize - 1) / PageSize);
        page = Math.Clamp(page, 1, pages);
        return new()
        {
            maxPageIndex = pages, pageIndex = page,
            giftList =
            [
                .. gifts.Skip((page - 1) * PageSize).Take(PageSize).Select(gift => new UserGift
                {
                    userGiftId = gift.Id, giftId = gift.ThingId, giftType = gift.Type, count = gift.Count, giftMessageTextId = gift.MessageTextId,
                    giftDatetime = view == GiftViewType.eOpened ? gift.OpenedAt : gift.ExpiresAt,
                }),
            ],
            unopenedLimitedGiftCount = Waiting(call).Count(gift => gift.ExpiresAt != 0),
            unopenedUnlimitedGiftCount = Waiting(call).Count(gift => gift.ExpiresAt == 0),
        };
    }
}
