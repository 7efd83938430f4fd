using apinetwork;
using apinetwork.enums;
using apinetwork.rules;
using database.table;
using dna;
using dna.database;
using kx.gameplay.database;
using static state.Single;

namespace com.data;

/// <summary>The stages of each course with the player's results and locks. A list stays as it was built until <see cref="Clear"/>.</summary>
public sealed class SoloStageStore
{
    internal const string kDefaultBGM = "sound/bgm/bgm_machi_ingame";

    readonly Dictionary<int, List<SingleStageInfo>> _infoListCache = [];
    readonly Dictionary<int, int> _worldRecords = [];
    ILookup<int, MSoloStage>? _stagesByCourse;

    /// <summary>The fewest shots of all players, by solo stage; takes effect when the list is next built.</summary>
    public List<SoloStageInfo>? StageInfoList
    {
        set
        {
            _worldRecords.Clear();
            foreach (var info in value?.OfType<SoloStageInfo>() ?? []) _worldRecords.TryAdd(info.stageId, info.stageBestShot);
        }
    }

    /// <summary>The solo stages of the current tour; takes effect when the list is next built.</summary>
    public List<int>? TourStageIdList { get; set; }

    public static int GetStageOptionValue(int soloStageId, StageOptionType type, int defaultValue) =>
        GetStage(soloStageId) is { } stage && MStageOptionData.GetMStageOptionData().GetDNAInfo(new(stage.stageOptionId, (int)type)) is { } option
            ? option.value
            : defaultValue;

    public static uint GetStageOptionValueLegacy(int soloStageId, StageOptionType type, uint defaultValue) =>
        (uint)GetStageOptionValue(soloStageId, type, (int)defaultValue);

    /// <summary><see cref="uint.MaxValue"/> for a stage without wind.</summary>
    public static uint GetWindId(int soloStageId) => GetStageOptionValueLegacy(soloStageId, StageOptionType.eWindId, uint.MaxValue);
    public static bool IsOBPlay(int soloStageId) => GetStageOptionValue(soloStageId, StageOptionType.eOBPlay, 0) != 0;
    public static int GetMotifId(int soloStageId) => GetStageOptionValue(soloStageId, StageOptionType.eMotifId, (int)Map.kDefaultMotifId);

    /// <summary>The music that plays during the game.</summary>
    public static string GetBGM(int soloStageId) => GetBGMOfMotif(GetMotifId(soloStageId));
    public static string GetBGMOfMotif(int motifId) => GetMotifWithMusic(motifId)?.ingameBgmPath ?? kDefaultBGM;

    public void Load(int courseId, CourseState courseState, int areaStarCount)
    {
        Clear();
        GetInfoList(courseId, courseState, areaStarCount);
    }

    public void Clear()
    {
        _infoListCache.Clear();
        _stagesByCourse = null;
    }

    /// <summary>A new list of the course's stages, in their order.</summary>
    public List<SingleStageInfo> GetInfoList(int courseId, CourseState courseState, int areaStarCount)
    {
        if (_infoListCache.TryGetValue(courseId, out var list)) return [.. list];
        _stagesByCourse ??= MSoloStageData.GetMSoloStageData().GetDNAInfoDict().Values.ToLookup(stage => stage.soloCourseId);
        var results = IUserSoloStageResultData.GetIUserSoloStageResultData();
        var levels = MStageData.GetMStageData();
        _infoListCache[courseId] = list = [];
        foreach (var stage in _stagesByCourse[courseId].OrderBy(stage => stage.orderNo))
        {
            var id = stage.soloStageId;
            var result = GetMergedOfflineData(id, results.GetDNAInfo(id));
            if (result != null && GetOfflineStarCount(id) is var stars && stars > result.starCount) (result = result.Copy()).starCount = stars;
            var previous = list.Count > 0 && stage.orderNo > 1 && list[^1].mSoloStage.orderNo == stage.orderNo - 1 ? list[^1] : null;
            list.Add(new()
            {
                mSoloStage = stage,
                mStage = levels.GetDNAInfo(new(stage.stageId)),
                iUserSoloStageResult = result,
                state = courseState < CourseState.eOpen ? StageState.eLock : GetState(previous, stage, result, areaStarCount),
                worldRecord = SoloRules.RecordAfter(GetWorldRecord(id), SoloRules.IsCleared(result), result?.stageShotCount ?? 0),
                tour = GetTourFlg(id),
            });
        }
        if (list.Count > 0) list[^1].last = true;
        return [.. list];
    }

    /// <summary>The server's row, or a copy of it with what the unsent plays of the stage add.</summary>
    public IUserSoloStageResult? GetMergedOfflineData(int soloStageId, IUserSoloStageResult? result)
    {
        var plays = ActiveSession.SoloPlayData.GetData().playdataList;
        return plays.Count == 0 ? result : Merge(soloStageId, plays, result);
    }

    /// <summary>The same for one play. Only <paramref name="latest"/> makes a stage count as cleared.</summary>
    public IUserSoloStageResult? GetMergedOfflineData(int soloStageId, SoloPlayDataInfo? play, LatestStageData? latest, IUserSoloStageResult? result)
    {
        if (play?.playResultType != (int)PlayResultType.eSuccess) return result;
        var merged = result?.Copy() ?? new()
        {
            soloStageId = soloStageId,
            stageShotCount = play.shotCount,
            stageTechnicalPoint = Integer.FromRaw(play.technicalPoint).GetComposite(),
            userStageStatus = (int)SoloUserStageStatus.eNotCompleted,
        };
        if (latest == null) return merged;
        merged.stageShotCount = FewerShots(merged.stageShotCount, latest.shotCount);
        merged.stageTechnicalPoint = Math.Max(merged.stageTechnicalPoint, latest.technicalPoint);
        merged.userStageStatus = (int)SoloUserStageStatus.eCompleted;
        return merged;
    }

    /// <summary>Stars of the stage that unsent plays have earned.</summary>
    public int GetOfflineStarCount(int soloStageId) => ActiveSession.SoloPlayData.GetOfflineLatestStageData(soloStageId) switch
    {
        { defaultBestShotClear: true } => 2,
        { firstClear: true } => 1,
        _ => 0,
    };

    /// <summary>The state of a stage of an open course.</summary>
    public StageState GetState(SingleStageInfo? previous, MSoloStage stage, IUserSoloStageResult? result, int areaStarCount)
    {
        if (SoloRules.IsStageLocked(stage, result, areaStarCount, previous != null, previous?.iUserSoloStageResult)) return StageState.eLock;
        return SoloRules.IsCleared(result) ? StageState.eOpen : StageState.eNext;
    }

    public int GetWorldRecord(int soloStageId) => _worldRecords.GetValueOrDefault(soloStageId);
    public bool GetTourFlg(int soloStageId) => TourStageIdList?.Contains(soloStageId) ?? false;

    /// <summary>The course of each tour stage, in the tour's order.</summary>
    public List<int> GetTourCourseIdList() => [.. TourStageIdList?.Select(GetStage).OfType<MSoloStage>().Select(stage => stage.soloCourseId) ?? []];

    /// <summary>The area of each tour stage, in the tour's order.</summary>
    public List<int> GetTourAreaIdList() =>
    [
        .. GetTourCourseIdList().Select(id => MSoloCourseData.GetMSoloCourseData().GetDNAInfo(new(id))).OfType<MSoloCourse>()
            .Select(course => course.soloAreaId),
    ];

    /// <summary>The better of two counts of shots, where one below 1 means "none yet".</summary>
    internal static int FewerShots(int best, int other) => best < 1 || other >= 1 && other < best ? other : best;

    internal static MStageMotif? GetMotifWithMusic(int motifId) =>
        MStageMotifData.GetMStageMotifData().GetDNAInfo(new(motifId)) is { ingameBgmPath.Length: > 0 } motif ? motif : null;

    static MSoloStage? GetStage(int soloStageId) => MSoloStageData.GetMSoloStageData().GetDNAInfo(new(soloStageId));

    IUserSoloStageResult? Merge(int soloStageId, List<SoloPlayDataInfo> plays, IUserSoloStageResult? result) => GetMergedOfflineData(
        soloStageId, plays.Find(play => play.soloStageId == soloStageId && play.playResultType == (int)PlayResultType.eSuccess),
        ActiveSession.SoloPlayData.GetOfflineLatestStageData(soloStageId), result);
}
