using static apinetwork.enums.MissionConditionType;

namespace Zarvo.Server;

// A goal counts something, and each of its missions asks for a certain count. The count is kept separately for each day, event or tour, so it
// starts at 0 without being reset. Missions of the last tour can still be collected, so the ids of tour missions include the tour's number.

/// <summary>Counts, lists and pays missions.</summary>
static class Missions
{
    const int IdsPerTour = 1000;
    /// <summary>For how many periods the progress with a goal is kept: those that the player has begun last.</summary>
    const int PeriodsKept = 9;

    /// <summary>Chooses the friend of the day from the player's characters, and counts the visit.</summary>
    public static void BeginDay(Call call)
    {
        var player = call.Player;
        // Progress of other periods stays for a while, though nobody sees it: it counts again when a clock that was wrong is put right.
        player.Goals =
        [
            .. player.Goals.GroupBy(progress => progress.GoalId).Where(kept => call.Book.MissionGoals.Any(goal => goal.goalId == kept.Key))
                .SelectMany(kept => kept.TakeLast(PeriodsKept)),
        ];
        int[] groups = [.. call.Book.Characters.Where(row => player.Owns(row.charaId)).Select(row => row.charaGroupId).Distinct()];
        player.FriendOfTheDay = groups[player.LatestDay % groups.Length];
        Count(call, eLoginTotal);
    }

    /// <summary>Adds to every current goal that counts this kind of thing.</summary>
    /// <param name="once">The id of a stage or a day that may count only once in a period.</param>
    public static void Count(Call call, MissionConditionType kind, int amount = 1, int? once = null)
    {
        foreach (var goal in call.Book.MissionGoals.Where(goal => goal.conditionType == (int)kind))
        {
            var type = (MissionType)goal.missionType;
            var period = PeriodOf(call, type);
            if (amount == 0 || type == MissionType.eLimitedTime && !period.Contains(call.Now)) continue;
            var progress = ProgressOf(call.Player, goal, period.Number);
            if (once is { } key)
            {
                if (progress.Counted.Contains(key)) continue;
                progress.Counted.Add(key);
            }
            var before = progress.Value;
            progress.Value += amount;
            foreach (var mission in StepsOf(call, goal).Where(mission => mission.targetValue > before && mission.targetValue <= before + amount))
            {
                call.Achieved.Add(new()
                {
                    missionType = goal.missionType, targetValue = mission.targetValue, missionTitleTextId = TitleOf(call.Player, goal),
                    tourId = type == MissionType.eTour ? period.Number : 0,
                });
                if (type == MissionType.eDaily && kind != eDailyMissionCompleteTotal) Count(call, eDailyMissionCompleteTotal);
            }
        }
    }

    public static APIMissionResidentListGetResponse ListResident(Call call, APIMissionResidentListGetRequest request) =>
        new() { missionType = (int)MissionType.eResident, missionInfo = Describe(call, MissionType.eResident), missionBadgeInfoList = Badges(call) };

    public static APIMissionDailyListGetResponse ListDaily(Call call, APIMissionDailyListGetRequest request) =>
        new() { missionType = (int)MissionType.eDaily, missionInfo = Describe(call, MissionType.eDaily), missionBadgeInfoList = Badges(call) };

    public static APIMissionLimitedTimeListGetResponse ListLimited(Call call, APIMissionLimitedTimeListGetRequest request) => new()
    {
        missionType = (int)MissionType.eLimitedTime, missionBadgeInfoList = Badges(call),
        missionInfoList = IsListed(call, MissionType.eLimitedTime) ? [Describe(call, MissionType.eLimitedTime)] : [],
    };

    public static APIMissionTourListGetResponse ListOfTour(Call call, APIMissionTourListGetRequest request) => new()
    {
        tourId = request.tourId, missionType = (int)MissionType.eTour,
        missionInfoList = Tours.WasHeld(call.Sql, request.tourId) ? [Describe(call, MissionType.eTour, request.tourId)] : [],
    };

    public static APIMissionRewardReceiveResponse Receive(Call call, APIMissionRewardReceiveRequest request)
    {
        var type = (MissionType)request.missionType;
        var tour = request.missionId / IdsPerTour;
        var step = Steps(call, type, tour).FirstOrDefault(step => step.Id == request.missionId) ?? throw new Refusal(MISSION_NOT_EXISTS);
        Refusal.Unless(step.Status == UserMissionStatus.eAchieved, step.Status == UserMissionStatus.eCompleted
            ? MISSION_REWARD_RECEIVED : MISSION_REWARD_ERROR);
        step.Progress.PaidMissions.Add(step.Mission.missionId);
        return new()
        {
            missionType = request.missionType,
            receivedRewardResultInfo = Rewards.PayAndReport<ReceivedMissionRewardResultInfo>(call, step.Mission.rewardId),
            missionBadgeInfoList = Badges(call), missionInfo = Describe(call, type, tour),
        };
    }

    public static APIMissionRewardBulkReceiveResponse ReceiveAll(Call call, APIMissionRewardBulkReceiveRequest request)
    {
        var player = call.Player;
        var type = (MissionType)request.missionType;
        var steps = Waiting(call, type, request.tourId).ToList();
        Refusal.Unless(steps.Count > 0, MISSION_REWARD_RECEIVED);
        var isOverLimit = false;
        foreach (var step in steps)
        {
            step.Progress.PaidMissions.Add(step.Mission.missionId);
            isOverLimit |= Rewards.Pay(call, step.Mission.rewardId);
        }
        return new()
        {
            missionType = request.missionType, missionBadgeInfoList = Badges(call), missionInfo = Describe(call, type, request.tourId),
            receivedRewardResultInfo = new()
            {
                commonRewardIdList = steps.ConvertAll(step => step.Mission.rewardId), excessPossessionLimitFlag = isOverLimit,
                iUserStatus = player.Status, iUserMoney = player.Money, iUserMoneyOsSpecific = player.PaidMoney,
                iUserCharacterList = player.Characters, iUserItemList = player.Items,
            },
        };
    }

    public static List<MissionBadgeInfo> Badges(Call call) =>
    [
        .. ((MissionType[])[MissionType.eResident, MissionType.eDaily, MissionType.eLimitedTime]).Select(type => new MissionBadgeInfo
        {
            missionType = (int)type, missionUpdateDatetime = IsListed(call, type) ? PeriodOf(call, type).Start : 0,
            missionRewardCount = Waiting(call, type, 0).Count(),
        }),
    ];

    /// <summary>How many rewards can be collected for this week's tour and for the one before.</summary>
    public static List<TourMissionBadgeInfo> TourBadges(Call call) =>
    [
        .. PayingTours(call).Where(tour => tour != 0).Select(tour => new TourMissionBadgeInfo
        {
            tourId = tour, missionUpdateDatetime = Calendar.Tour(tour).Start, missionRewardCount = Waiting(call, MissionType.eTour, tour).Count(),
        }),
    ];

    public static CharaMissionRewardInfo? DescribeAsWayToCharacter(Call call, MissionRow mission)
    {
        var type = (MissionType)call.Book.MissionGoals.First(goal => goal.goalId == mission.goalId).missionType;
        var tour = Calendar.TourAt(call.Now).Number;
        return Steps(call, type, tour).FirstOrDefault(step => step.Mission == mission) is not { } step ? null : new()
        {
            missionType = (int)type, missionId = step.Id, missionTitleTextId = TitleOf(call.Player, step.Goal), targetValue = mission.targetValue,
            userCurrentValue = step.Progress.Value, userMissionStatus = (int)step.Status, endDatetime = PeriodOf(call, type, tour).End,
        };
    }

    /// <summary>One mission, with the player's progress in one period.</summary>
    sealed record Step(MissionGoalRow Goal, MissionRow Mission, GoalProgress Progress)
    {
        public int Id => Mission.missionId + (Goal.missionType == (int)MissionType.eTour ? Progress.Period * IdsPerTour : 0);

        public UserMissionStatus Status => Progress.PaidMissions.Contains(Mission.missionId) ? UserMissionStatus.eCompleted
            : Progress.Value >= Mission.targetValue ? UserMissionStatus.eAchieved : UserMissionStatus.eUnachieved;
    }

    /// <summary>The current period for a type of mission.</summary>
    static Period PeriodOf(Call call, MissionType type, int tour = 0) => type switch
    {
        MissionType.eDaily => Calendar.Today(call.Now),
        MissionType.eLimitedTime => Calendar.EventOfMonth(call.Now),
        MissionType.eTour => tour == 0 ? Calendar.TourAt(call.Now) : Calendar.Tour(tour),
        _ => Period.Always,
    };

    static bool IsListed(Call call, MissionType type) => type != MissionType.eLimitedTime || PeriodOf(call, type).Contains(call.Now);

    static IEnumerable<MissionRow> StepsOf(Call call, MissionGoalRow goal) => call.Book.Missions.Where(mission => mission.goalId == goal.goalId);

    static GoalProgress ProgressOf(Player player, MissionGoalRow goal, int period) =>
        player.Goals.FindOrAdd(one => one.GoalId == goal.goalId && one.Period == period, new() { GoalId = goal.goalId, Period = period });

    /// <summary>The title of a goal. The one for the friend of the day has a different title for each group of characters.</summary>
    static int TitleOf(Player player, MissionGoalRow goal) =>
        goal.titleTextId + (goal.conditionType == (int)eCharaUsageByGroup ? player.FriendOfTheDay - 1 : 0);

    /// <summary>The tours whose rewards can be collected: this week's, and the one before it, which is 0 when there was none.</summary>
    static int[] PayingTours(Call call)
    {
        var current = Calendar.TourAt(call.Now).Number;
        return [current, Tours.Previous(call.Sql, current)];
    }

    /// <summary>The missions of a type. Those of a tour that no longer pays, or does not yet, are shown as if nothing had been done.</summary>
    static IEnumerable<Step> Steps(Call call, MissionType type, int tour)
    {
        var period = PeriodOf(call, type, tour).Number;
        var isHidden = type == MissionType.eTour && !PayingTours(call).Contains(period);
        return from goal in call.Book.MissionGoals
               where goal.missionType == (int)type && IsListed(call, type)
               from mission in StepsOf(call, goal)
               select new Step(goal, mission, isHidden ? new() { GoalId = goal.goalId, Period = period } : ProgressOf(call.Player, goal, period));
    }

    static IEnumerable<Step> Waiting(Call call, MissionType type, int tour) =>
        Steps(call, type, tour).Where(step => step.Status == UserMissionStatus.eAchieved);

    static MissionInfo Describe(Call call, MissionType type, int tour = 0)
    {
        var period = PeriodOf(call, type, tour);
        var steps = Steps(call, type, tour).ToList();
        var details = steps.ConvertAll(step => new MissionDetailInfo
        {
            missionId = step.Id, missionConditionId = step.Goal.goalId, targetValue = step.Mission.targetValue, rewardId = step.Mission.rewardId,
            userMissionStatus = (int)step.Status,
        });
        return new()
        {
            // The rewards of a tour can be collected until the next one ends.
            missionStartDateTime = period.Start, missionEndDateTime = type == MissionType.eTour ? Calendar.Tour(period.Number + 1).End : period.End,
            missionConditionInfoList =
            [
                .. steps.DistinctBy(step => step.Goal).Select(step => new MissionConditionInfo
                {
                    missionConditionId = step.Goal.goalId, missionConditionType = step.Goal.conditionType, userCurrentValue = step.Progress.Value,
                    missionTitleTextId = TitleOf(call.Player, step.Goal), missionDescriptionTextId = step.Goal.descriptionTextId,
                }),
            ],
            missionDetailInfoList = details,
            // The next mission that earns a new character is recommended.
            pickupMissionDetailInfo = details.Find(detail => detail.userMissionStatus != (int)UserMissionStatus.eCompleted
                && call.Book.GiftsOf(detail.rewardId).Any(gift => gift.giftType == (int)GiftType.kAvatar)),
        };
    }
}
