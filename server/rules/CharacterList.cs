namespace Zarvo.Server;

/// <summary>Lists every character, and how a player can get those that they lack.</summary>
static class CharacterList
{
    public static APICharacterDisplayListGetResponse Show(Call call, APICharacterDisplayListGetRequest request) =>
        new()
        {
            userCharaDisplayList = [.. call.Book.Characters.Select(character => Describe(call, character))],
            iUserCharacterList = call.Player.Characters
        };

    static UserCharaDisplayInfo Describe(Call call, MCharacter character)
    {
        var id = character.charaId;
        UserCharaDisplayInfo info = new() { charaId = id, charaGourpId = character.charaGroupId, possessionFlag = call.Player.Owns(id) };
        if (info.possessionFlag) return info;

        info.purchaseFlag = Shop.IsForSale(character, call.Now);
        if (Gifts.Waiting(call).FirstOrDefault(gift => gift.Type == (int)GiftType.kAvatar && gift.ThingId == id) is { } gift)
            info.charaGiftInfo = new()
            {
                giftViewType = (int)Gifts.ViewOf(gift), userGiftId = gift.Id,
                userGiftMessageTextId = gift.MessageTextId, limitDatetime = gift.ExpiresAt,
            };
        AddWay(call, info,
            [.. call.Book.RewardDetails.Where(row => row.giftType == (int)GiftType.kAvatar && row.giftId == id).Select(row => row.commonRewardId)]);
        return info;
    }

    /// <param name="rewards">The ids of the rewards that include the character.</param>
    static void AddWay(Call call, UserCharaDisplayInfo info, HashSet<int> rewards)
    {
        var book = call.Book;
        var bands = book.Rows<TourRewardRow>().Where(band => rewards.Contains(band.commonRewardId)).ToList();
        if (book.Areas.SelectMany(area => Progress.RewardsOf(book, area)).FirstOrDefault(one => rewards.Contains(one.RewardId)) is { } solo)
        {
            info.charaSoloRewardInfo = new() { soloRewardType = (int)solo.Type, soloAreaId = solo.AreaId, soloCourseId = solo.CourseId };
            var isOpen = Progress.IsOpen(call.Player, book.Areas.First(area => area.soloAreaId == solo.AreaId));
            Lead(CharaRewardType.eSoloReward, isOpen ? TransitionType.eSoloCourseSelect : TransitionType.eNonTransition, solo.AreaId);
        }
        else if (book.Missions.FirstOrDefault(row => rewards.Contains(row.rewardId)) is { } mission)
        {
            info.charaMissionRewardInfo = Missions.DescribeAsWayToCharacter(call, mission);
            Lead(CharaRewardType.eMissionReward, TransitionType.eNonTransition, 0);
        }
        else if (bands.Count > 0)
        {
            info.charaRankingRewardInfo =
                new() { rankingStartRange = bands.Min(band => band.startRanking), rankingEndRange = bands.Max(band => band.endRanking) };
            Lead(CharaRewardType.eRankingReward, TransitionType.eTourTop, Calendar.TourAt(call.Now).Number);
        }
        else if (Roulette.Running(call)
            .FirstOrDefault(row => Roulette.PrizesOf(book, row).Any(prize => rewards.Contains(prize.RewardId))) is { } roulette)
        {
            info.charaRouletteRewardInfo = new()
            {
                rouletteId = roulette.rouletteId, rouletteType = roulette.rouletteType, endDatetime = Roulette.PeriodOf(roulette, call.Now).End,
            };
            Lead(CharaRewardType.eRouletteReward, TransitionType.eRouletteTop, roulette.rouletteId);
        }

        void Lead(CharaRewardType by, TransitionType to, int id) =>
            info.charaTrasitionInfo = new() { charaRewardType = (int)by, transitionType = (int)to, transitionId = id };
    }
}
