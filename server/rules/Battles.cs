using RequestBase = kx.gameplay.apinetwork.RequestBase;

namespace Zarvo.Server;

/// <summary>The server's part in battles: modes, room names, entry costs, ratings and rewards. The rooms themselves are in the relay.</summary>
static class Battles
{
    public const string RankLobby = "rank", FriendLobby = "friends";
    /// <summary>What a client says with its result: the battle was played to its end, or the player knows how it ends.</summary>
    const int Played = 1, Known = 3;
    /// <summary>The kind under which the ranking of battles is stored. No client can ask for it.</summary>
    const RankingFunctionType Ladder = 0;

    static readonly TimeSpan longestWaitForCup = TimeSpan.FromSeconds(5);

    public static APIMultiplayBattletopGetResponse ShowTop(Call call, APIMultiplayBattletopGetRequest request) => new()
    {
        // An interrupted search begins anew: meanwhile somebody else may have come, and waits in another room.
        rejoinInfo = call.Site.Relay.Inspect(call.Player.Id, (room, _) => room.IsSearch) ? null : FindRoom(call),
        iUserStatus = call.Player.Status, userRanking = RankOf(call),
        realtimeServerConnectionConfiguration = new() { masterAddress = call.Caller.Origin.Host, port = call.Caller.Origin.Port, isTcp = true },
        battleModeList = [.. call.Book.Rows<BattleModeRow>().Select(mode => Describe(call, mode))],
        battleRuleParameterList =
        [
            .. call.Book.Rows<BattleModeRow>().Select(mode => new BattleRuleParameter
            {
                battleRuleParameterId = mode.battleModeId, battleRuleType = 1, numTeam = mode.teams, numParticipant = mode.players,
                numMaxTurn = mode.turns, descriptionTextId = mode.descriptionTextId, resourcePath = mode.picturePath,
            }),
        ],
    };

    public static List<MatchingProperty> PropertiesOf(BattleModeRow mode) =>
        [new() { matchingPropertyKey = "mode", matchingPropertyValue = $"{mode.battleModeId}" }];

    public static APIMultiplayMatchingqueriesGetResponse ShowFilter(Call call, APIMultiplayMatchingqueriesGetRequest request) =>
        new() { matchingProperties = PropertiesOf(FindMode(call, request.battleModeId)) };

    public static APIMultiplayRoomCreateResponse PlanRoom(Call call, APIMultiplayRoomCreateRequest request)
    {
        var mode = FindMode(call, request.battleModeId);
        var type = (MatchingType)request.battleMatchingType;
        Refusal.Unless(Enum.IsDefined(type), BATTLE_NO_SUCH_JOINABLE_ROOM);
        var stages = StagesOf(call.Book, mode).ToList();
        var plan = call.Site.Relay.Plan(call.Player.Id, mode, type, stages[call.Random.Next(stages.Count)].stageId);
        return new() { roomName = plan.Name, roomPasscode = plan.Passcode, stageId = plan.StageId, matchingProperties = PropertiesOf(mode) };
    }

    public static APIMultiplayRoomSearchResponse Search(Call call, APIMultiplayRoomSearchRequest request)
    {
        call.Site.Limits.Take(Rate.WrongPasscodes, call.Player.Id);
        var plan = call.Site.Relay.Search(request.roomPasscode, call.Player.Id) ?? throw new Refusal(BATTLE_NO_SUCH_JOINABLE_ROOM);
        call.Site.Limits.GiveBack(Rate.WrongPasscodes, call.Player.Id);
        return new() { roomName = plan.Name, battleModeId = plan.Mode.battleModeId };
    }

    public static APIMultiplayRoomJoinResponse ConfirmJoin(Call call, APIMultiplayRoomJoinRequest request)
    {
        var room = FindRoom(call);
        Refusal.Unless(room != null && (room.roomName, room.actorId) == (request.roomName, request.actorId), BATTLE_NO_SUCH_JOINABLE_ROOM);
        // From here on the last battle's reward must not appear as the one for this battle.
        call.Player.LastBattle.RewardId = 0;
        return new() { roomPasscode = room.roomPasscode, battleMatchingType = room.battleMatchingType };
    }

    public static void Leave(Call call, APIMultiplayRoomLeaveRequest request) => call.Site.Relay.Forget(call.Player.Id);

    public static APIMultiplayRoomRejoinResponse ShowRoom(Call call, APIMultiplayRoomRejoinRequest request) => new() { rejoinInfo = FindRoom(call) };

    /// <summary>Takes the entry cost once for each room. A battle that has already ended costs nothing.</summary>
    public static APIMultiplayBattleStartResponse Start(Call call, APIMultiplayBattleStartRequest request)
    {
        var player = call.Player;
        if (call.Site.Relay.Inspect(player.Id, (room, _) => room.HasBegun ? room.Plan : null) is { } plan && plan.Name != player.PaidRoom)
        {
            Purse.PayCoins(player, plan.Mode.coins, request.consumptionValue);
            player.PaidRoom = plan.Name;
        }
        return new() { iUserStatus = player.Status, iUserMoney = player.Money, iUserMoneyOsSpecific = player.PaidMoney };
    }

    /// <summary>Waits a moment for the batch with the ball in the cup: a report that takes another way may be quicker.</summary>
    public static Task AwaitCup(Site site, int playerId, RequestBase request) =>
        ((APIMultiplayBattleresultSaveRequest)request).battleResult is { status: Played }
            ? Task.WhenAny(site.Relay.WaitForSettlement(playerId), Task.Delay(longestWaitForCup)) : Task.CompletedTask;

    /// <summary>
    /// The player's records and the reward of the last battle. That is told until the player knows it, or is in another room, since an answer
    /// may be lost.
    /// </summary>
    public static APIMultiplayBattleresultSaveResponse ShowResult(Call call, APIMultiplayBattleresultSaveRequest request)
    {
        var player = call.Player;
        var last = player.LastBattle;
        // Who gives up says so before the battle is settled.
        if (request.battleResult is { status: Known } && !call.Site.Relay.NoteGivingUp(player.Id)) last.IsKnown = true;
        var total = player.BattleTotals.Find(row => row.matchingType == last.MatchingType);
        var isRanked = last.MatchingType == (int)MatchingType.eRank;
        var isNews = last.RewardId != 0 && !last.IsKnown;
        return new()
        {
            ranking = RankOf(call), matchingType = last.MatchingType, iUserStatus = player.Status, iUserBattleTotalRecord = total,
            iUserBattleModeRecord = player.BattleModes.Find(row => (row.battleModeId, row.matchingType) == (last.ModeId, last.MatchingType)),
            battleRewardList = isNews && isRanked
                ? [new() { battleRatingNumber = total!.worldRatingPoint, battleRewardType = last.RewardType, commonRewardId = last.RewardId }] : [],
            battleFriendRewardList = isNews && !isRanked ? [new() { battleRewardType = last.RewardType, commonRewardId = last.RewardId }] : [],
        };
    }

    /// <summary>Stores the result of a decided battle for all its players.</summary>
    public static async Task Settle(Site site, Room room)
    {
        var plan = room.Plan;
        var players = room.Seats.Select(seat => (seat.PlayerId, seat.HasGivenUp)).ToList();
        if (room.Outcome?.Winner is not { } winner) return;
        try
        {
            await site.Store.Write(sql =>
            {
                foreach (var (id, hasGivenUp) in players)
                    Record(new(site, sql, site.Now, default, new()) { Player = Players.Find(sql, id)! }, plan, hasWon: id == winner, hasGivenUp);
            }, mayWait: true);
        }
        catch (Exception e) { site.LogFailure("to settle a battle", e); }
    }

    /// <summary>The record of a player who has not battled yet.</summary>
    public static IUserBattleTotalRecord FirstTotal(int playerId, MatchingType type, int rating) =>
        new() { userId = playerId, matchingType = (int)type, worldRatingPoint = rating, maxWorldRatingPoint = rating };

    static void Record(Call call, RoomPlan plan, bool hasWon, bool hasGivenUp)
    {
        var player = call.Player;
        var mode = plan.Mode;
        var type = (int)plan.Type;
        var (wins, defeats) = hasWon ? (1, 0) : (0, 1);
        var (start, change) = plan.Type == MatchingType.eRank ? (mode.firstRating, (wins - defeats) * mode.ratingStep) : (0, 0);

        var own = player.BattleModes.FindOrAdd(row => (row.battleModeId, row.matchingType) == (mode.battleModeId, type),
            new() { userId = player.Id, battleModeId = mode.battleModeId, matchingType = type, ratingPoint = start, maxRatingPoint = start });
        own.numBattle++;
        own.numVictory += wins;
        own.numDefeat += defeats;
        own.ratingPoint = Math.Max(0, own.ratingPoint + change);
        own.maxRatingPoint = Math.Max(own.maxRatingPoint, own.ratingPoint);

        var total = player.BattleTotals.FindOrAdd(row => row.matchingType == type, FirstTotal(player.Id, plan.Type, start));
        total.numBattle++;
        total.numVictory += wins;
        total.numDefeat += defeats;
        total.worldRatingPoint = Math.Max(0, total.worldRatingPoint + change);
        total.maxWorldRatingPoint = Math.Max(total.maxWorldRatingPoint, total.worldRatingPoint);
        if (plan.Type == MatchingType.eRank) new Leaderboard(call.Sql, Ladder, 0).Put(player.Id, 0, total.worldRatingPoint, call.Now);

        var (reward, cause) = hasWon ? (mode.winnerRewardId, BattleRewardType.eVictory) : (mode.loserRewardId, BattleRewardType.eDefeat);
        Rewards.Pay(call, reward);
        player.LastBattle = new()
        {
            ModeId = mode.battleModeId, MatchingType = type, RewardType = (int)cause, RewardId = reward, IsKnown = hasGivenUp && !hasWon,
        };
        Players.Save(call.Sql, player);
    }

    static BattleMode Describe(Call call, BattleModeRow mode)
    {
        var record = call.Player.BattleModes.Find(row => (row.battleModeId, row.matchingType) == (mode.battleModeId, (int)MatchingType.eRank));
        return new()
        {
            battleModeId = mode.battleModeId, battleRuleParameterId = mode.battleModeId, resourcePath = mode.picturePath,
            endAcceptingDatetime = int.MaxValue, endDatetime = int.MaxValue, closeDatetime = int.MaxValue,
            userBattleRatingNumber = (short)(record?.ratingPoint ?? mode.firstRating), userRanking = RankOf(call),
            matchingInfoList = [Way(MatchingType.eRank, RankLobby), Way(MatchingType.eFriend, FriendLobby)],
            stageList = [.. StagesOf(call.Book, mode)
                .Select(row => new BattleStage { stageId = row.stageId, battleStageNameTextId = row.nameTextId })],
        };

        MatchingInfo Way(MatchingType type, string lobby) => new()
        {
            battleMatchingType = (int)type, lobbyName = lobby, waitSecond = mode.waitSeconds, consumptionValue = mode.coins,
            consumptionType = (int)(mode.coins > 0 ? apinetwork.BattleConsumptionType.eCoin : apinetwork.BattleConsumptionType.eNoConsumption),
        };
    }

    /// <summary>The room to which the player can return; null when there is none.</summary>
    static RejoinInfo? FindRoom(Call call) =>
        call.Site.Relay.Inspect(call.Player.Id, (room, seat) => new RejoinInfo
        {
            roomName = room.Plan.Name, actorId = seat.Actor, battleModeId = room.Plan.Mode.battleModeId, battleStarted = room.HasBegun,
            roomPasscode = room.Plan.Passcode, battleMatchingType = (int)room.Plan.Type,
        });

    static BattleModeRow FindMode(Call call, int id) =>
        call.Book.Rows<BattleModeRow>().FirstOrDefault(mode => mode.battleModeId == id) ?? throw new Refusal(BATTLE_NO_SUCH_JOINABLE_ROOM);

    static IEnumerable<BattleStageRow> StagesOf(Rulebook book, BattleModeRow mode) =>
        book.Rows<BattleStageRow>().Where(row => row.battleModeId == mode.battleModeId);

    static int RankOf(Call call) => new Leaderboard(call.Sql, Ladder, 0).RankOf(call.Player.Id);
}
