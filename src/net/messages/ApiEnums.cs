/*
 * Names the integer codes for accounts, solo play, tours, battles, missions, rewards and
 * synchronisation. Each enum starts at 1 and numbers the rest by position, so inserting, removing
 * or reordering a member shifts those after it; a new one belongs at the end. Similar enums often
 * number the same name differently, so convert by name, not by cast.
 */
namespace apinetwork.enums;

// Kinds and states in the messages; 0 is no value of any of them.

public enum AccountLinkResultType { eSuccess = 1, eDenied }
public enum AppVersionStatusType { Normal = 1, Review, OptionalUpdate, ForceUpdate }
public enum BaseUrlType { eGcsUser = 1, eGcsResource, eGcsDevelop }
/// <summary>
/// eCoin is 2 here but 1 in CharaPurchaseType and RoulettePurchaseType, because eNoConsumption
/// comes first.
/// </summary>
public enum BattleConsumptionType { eNoConsumption = 1, eCoin, eLife }
/// <summary>
/// Numbers rise from eEGread, 1, to eSGread, 6, so grades can be compared by value.
/// </summary>
public enum BattleGreadType { eEGread = 1, eDGread, eCGread, eBGread, eAGread, eSGread }
public enum CharaPurchaseType { eCoin = 1, eGem }
public enum CharaRewardType { eSoloReward = 1, eRankingReward, eMissionReward, eRouletteReward }
public enum FunctionType { eSolo = 1, eTour, eBattle, eLeague }
public enum GiftViewType { eLimited = 1, eUnlimited, eOpened }
public enum InformationType { eUpdate = 1, eEvent, eBug }
public enum IntervalRewardType { eIngameVideoAds = 1, eOutgameVideoAds, eSnsPost, eRandomReward }
public enum MatchingType { eRank = 1, eFriend }

/// <summary>
/// Values run from 1 to 27. The limited-time solo conditions, 8 to 14, repeat the seven plain ones
/// in the same order: eSoloHioByArea is 2 and eSoloLimitedTimeHioByArea is 2 + 7 = 9.
/// </summary>
public enum MissionConditionType
{
    eSoloHioTotal = 1, eSoloHioByArea, eSoloHioByCourse, eSoloHioByStage, eSoloStageClearTotal, eSoloCourseClearTotal,
    eSoloPlayTotal, eSoloLimitedTimeHioTotal, eSoloLimitedTimeHioByArea, eSoloLimitedTimeHioByCourse, eSoloLimitedTimeHioByStage,
    eSoloLimitedTimeStageClearTotal, eSoloLimitedTimeCourseClearTotal, eSoloLimitedTimePlayTotal, eTourEntryTotal,
    eItemUsageTotal, eItemUsageByItem, eCharaUsageByGroup, eCharaUsageByChara, eTourHioTotal, eTourEntryDayTotal,
    eTourAllClearTotal, eTourBestScoreTotal, eSuperPlayViewTotal, eReplayViewTotal, eLoginTotal, eDailyMissionCompleteTotal,
}

public enum MissionType { eResident = 1, eDaily, eLimitedTime, eTour }
public enum NumberLimitRewardType { eVideoAdsLifeRecovery = 1, eVideoAdsRemainingShotRecovery, eVideoAdsRandomReward }
public enum OsType { eIos = 1, eAndroid }
public enum PlayDataSyncResultType { eSuccess = 1, ePartiallySuccessful, eFailure }
public enum PlayResultType { eSuccess = 1, eFailure, eGiveUp, eRejoinGiveUp, eRetry }
public enum RankingFunctionType { eSoloCourse = 1, eTour }
/// <summary>
/// eTour is 1 here but 2 in RankingFunctionType.
/// </summary>
public enum RankingType { eTour = 1, eSingleCourse }
public enum ReplayType { eSoloReplay = 1, eTourReplay, eSoloSuperPlay, eSoloPickupSuperPlay }
public enum RoulettePurchaseType { eCoin = 1, eGem }
public enum RouletteType { eResident = 1, eLimitedTime }
public enum SoloAreaType { eNormalArea = 1, eEventArea, eExtraArea }
public enum SoloCourseType { eNormalCourse = 1, eStarCourse }
/// <summary>
/// Having no record is the value 1, not 0.
/// </summary>
public enum SoloRecordStatusType { eNone = 1, eWorldRecordAchieved, eWorldRecordUpdate }

public enum SoloRewardType
{
    eAreaComplete = 1, eStarComplete, eStarAcquisition, eCourseComplete, eCourseRecordAchievement, eAllComplete,
}

public enum SoloSyncNgType
{
    eFutureDate = 1, eOldSyncDate, eStageCanNotPlay, eLifeShortage, eItemShortage, eNotAcquiredChara, eInvalidPlayData,
}

public enum SoloSyncResultType { eSuccess = 1, ePartiallySuccessful, eFailure }
public enum SoloUserAreaStatus { eNotCompleted = 1, eCompleted, eStarCompleted, eAllCompleted, eNextUnlock }
public enum SoloUserCourseStatus { eNotCompleted = 1, eCompleted, eRecordAchieved }
/// <summary>
/// ePlayable moves eCompleted to 3, while it is 2 for courses and areas.
/// </summary>
public enum SoloUserStageStatus { eNotCompleted = 1, ePlayable, eCompleted, eRecordAchieved }
public enum StageOptionType { eWindId = 1, eOBPlay, eMotifId, eWithoutDecreaseLifeWhenShoot }

/// <summary>
/// Unlike SoloSyncNgType this has a value for "no problem", eNotNg, so shared names are shifted:
/// eFutureDate is 2 here and 1 there.
/// </summary>
public enum SyncNgType
{
    eNotNg = 1, eFutureDate, eStageDoseNotExist, eStageCanNotPlay, eNoLife, eNoItem, eScoreOutOfRange, eNoChara,
}

public enum TechnicalPointCalcType { eAction = 1, ePuzzle }

/// <summary>
/// The first three values equal their stroke counts.
/// </summary>
public enum TechnicalType
{
    eOneStroke = 1, eTwoStroke, eThreeStroke, ePlayTargetAbility, ePlayCharacterAbility, eSprintBonus, eLongDistance,
    eFastestShoot, eComboTargets, eContinue,
}

public enum TransitionType { eNonTransition = 1, eSoloAreaSelect, eSoloCourseSelect, eSoloStageSelect, eTourTop, eRouletteTop }
public enum UserMissionStatus { eUnachieved = 1, eAchieved, eCompleted }

/// <summary>
/// Only 1 allows receiving; 2 to 4 are separate reasons against it.
/// </summary>
public enum UserRouletteSupportCoinRewardStatus
{
    eReceivingPossibility = 1, eReceivingImpossibilityUnsupported, eReceivingImpossibilityReceived,
    eReceivingImpossibilityReceiveLimit,
}

public enum UserTourStatus { eNotPlaying = 1, ePlaying, eFinished }
