using dna;
using dna.database;
using kx.gameplay.database;
using GiftType = apinetwork.APIGiftListGet.GiftType;

namespace apinetwork.rules;

/// <summary>
/// All numbers that the server plays by: the very master tables that the game has built in, and those that only the server reads.
/// Nothing changes it once it is made, so any thread may read it.
/// </summary>
public sealed class Rulebook
{
    /// <summary>Goes up when client and server no longer understand each other.</summary>
    public const int kProtocol = 1;

    /// <summary>The protocol and a hash of tables and levels. Only a game with the same version may join.</summary>
    public required string Version { get; init; }

    /// <summary>Every master table by its name, such as "m_solo_area", and the server's own tables by the names of their files.</summary>
    public required IReadOnlyDictionary<string, IReadOnlyList<CommonInfo>> Tables { get; init; }

    /// <summary>The texts of a language and a category, by their ids.</summary>
    public required Func<int, int, IReadOnlyDictionary<int, string>> Texts { get; init; }

    public IReadOnlyList<MSoloArea> Areas => field ??= Rows<MSoloArea>();
    public IReadOnlyList<MSoloCourse> Courses => field ??= Rows<MSoloCourse>();
    public IReadOnlyList<MSoloStage> Stages => field ??= Rows<MSoloStage>();
    public IReadOnlyList<MSoloAreaStarReward> StarRewards => field ??= Rows<MSoloAreaStarReward>();
    public IReadOnlyList<MCharacter> Characters => field ??= Rows<MCharacter>();
    public IReadOnlyList<MItem> Items => field ??= Rows<MItem>();
    public IReadOnlyList<MCommonRewardDetail> RewardDetails => field ??= Rows<MCommonRewardDetail>();
    public IReadOnlyList<MissionGoalRow> MissionGoals => field ??= Rows<MissionGoalRow>();
    public IReadOnlyList<MissionRow> Missions => field ??= Rows<MissionRow>();

    Dictionary<string, string> Config => field ??= Rows<MConfig>().ToDictionary(row => row.configKeyType, row => row.value);

    public LifeRule Lives => new(Number(ConfigKey.kUserMaxLife), Number(ConfigKey.kUserLifeRecoverySeconds));

    /// <summary>The rows of the table that holds this kind of row; none when there is no such table.</summary>
    public IReadOnlyList<T> Rows<T>() where T : CommonInfo => Tables.Values.OfType<IReadOnlyList<T>>().FirstOrDefault() ?? [];

    /// <summary>A value of the configuration table.</summary>
    public int Number(string key) => int.Parse(Config[key]);

    public IEnumerable<MSoloCourse> CoursesOf(int areaId) => Courses.Where(row => row.soloAreaId == areaId).OrderBy(row => row.orderNo);
    public IEnumerable<MSoloStage> StagesOf(int courseId) => Stages.Where(row => row.soloCourseId == courseId).OrderBy(row => row.orderNo);
    public IEnumerable<MCommonRewardDetail> GiftsOf(int rewardId) => RewardDetails.Where(row => row.commonRewardId == rewardId);

    /// <summary>A line for each reference to a row that does not exist.</summary>
    public IEnumerable<string> FindBrokenReferences()
    {
        var rewards = Rows<MCommonReward>().Select(row => row.commonRewardId);
        (string Kind, IEnumerable<int> Named, IEnumerable<int> Known)[] references =
        [
            ("area", [.. Areas.Select(a => a.precedenceAreaId), .. Courses.Select(c => c.soloAreaId), .. StarRewards.Select(r => r.soloAreaId)],
                Areas.Select(area => area.soloAreaId)),
            ("course", Stages.Select(stage => stage.soloCourseId), Courses.Select(course => course.soloCourseId)),
            ("solo stage", Rows<TourStageRow>().Select(row => row.soloStageId), Stages.Select(stage => stage.soloStageId)),
            ("stage", [.. Stages.Select(stage => stage.stageId), .. Rows<BattleStageRow>().Select(row => row.stageId)],
                Rows<MStage>().Select(row => row.stageId)),
            ("stage option", Stages.Select(stage => stage.stageOptionId), Rows<MStageOption>().Select(row => row.stageOptionId)),
            ("mission goal", Missions.Select(mission => mission.goalId), MissionGoals.Select(goal => goal.goalId)),
            ("roulette", Rows<RoulettePrizeRow>().Select(row => row.rouletteId), Rows<RouletteRow>().Select(row => row.rouletteId)),
            ("item", [.. GiftIds(GiftType.kItem), .. Rows<MProductItemContent>().Select(row => row.itemId)], Items.Select(item => item.itemId)),
            ("character", [.. GiftIds(GiftType.kAvatar), Number(ConfigKey.kUserDefaultCharacterId)], Characters.Select(row => row.charaId)),
            ("reward", NamedRewards(), rewards),
            ("content of reward", rewards, RewardDetails.Select(row => row.commonRewardId)),
        ];
        return references.SelectMany(r => r.Named.Except(r.Known).Where(id => id != 0).Select(id => $"There is no {r.Kind} {id}."));

        IEnumerable<int> GiftIds(GiftType type) => RewardDetails.Where(row => row.giftType == (int)type).Select(row => row.giftId);
    }

    IEnumerable<int> NamedRewards() =>
    [
        .. Areas.SelectMany(area => new[] { area.areaCompleteRewardId, area.starCompleteRewardId, area.allCompleteRewardId }),
        .. Courses.SelectMany(course => new[] { course.courseCompleteRewardId, course.recordAchievementRewardId }),
        .. StarRewards.Select(row => row.completeRewardId),
        .. Missions.Select(row => row.rewardId),
        .. Rows<MTutorial>().Select(row => row.commonRewardId),
        .. Rows<MIntervalRewardProbability>().Select(row => row.commonRewardId),
        .. Rows<MNumberLimitRewardProbability>().Select(row => row.commonRewardId),
        .. Rows<RouletteRow>().Select(row => row.duplicateRewardId),
        .. Rows<RoulettePrizeRow>().Select(row => row.commonRewardId),
        .. Rows<BattleModeRow>().SelectMany(mode => new[] { mode.winnerRewardId, mode.loserRewardId }),
        .. Rows<TourRewardRow>().Select(row => row.commonRewardId),
    ];
}
