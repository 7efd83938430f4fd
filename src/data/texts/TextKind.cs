/*
 * Maps each screen or popup in Category to an ordered list of labels, each a pair of text category
 * and text number. GetTypeAndId picks the list, and Of builds the pairs from named texts with the
 * help of MessageDefine.CategoryOf. Manager.GetLanguageString then looks up the texts, and
 * Manager.SetLanguageString hands them to widgets by position. Three orders must therefore agree:
 * the slots of the nested enumeration, the arguments of Of, and the widgets that a caller passes.
 * The compiler compares none of them, so a swapped pair shows only as a wrong label on the screen.
 */
using static kx.gameplay.language.MessageDefine;

namespace languagestring;

/// <summary>The category and number of a text.</summary>
public readonly record struct TypeAndId(int type_, int id_);

/// <summary>Screens and popups that take all their labels at once.</summary>
public enum Category
{
    /// <summary>
    /// A new member needs an arm in GetTypeAndId and an enumeration of its slots in Kind. Without
    /// the arm the labels are null and Manager.SetLanguageString returns false.
    /// </summary>
    OutGameFooter, OutGameAreaSelect, OutGameCourseSelect, OutGameStageSelect, OutGameSingleResult, PopupLifeRecovery,
    PopupCourseOpen, PopupReplayComfirm, OutGameBattleTopTitle, OutGameBattleTop, OutGameBattleMatchingUser,
    OutGameBattleMatchingBase, OutGameBattleMatchingFree, PopupFreeMatch, PopupRoomInput, PopupRoomOpen, OutGameTourTop,
    OutGameTourList, OutGameTourRanking, OutGameTourMenu, PopupPlaySingle, PopupRule, PopupScoreboard, PopupReward, PopupReplay,
    /// <summary>
    /// Max has no arm in GetTypeAndId, so it gives null like an undefined number.
    /// </summary>
    OutGameSingleStageSelect, OutGameSingleAreaSelect, OutGameSingleCourseSelect, Max,
}

/// <summary>The labels of each category. A slot with <c>e_None</c> has none yet: the screen then keeps the labels that it has.</summary>
public static class Kind
{
    /// <summary>
    /// Max is the number of slots, here 5, and Of gets just as many texts. Slots may share a text:
    /// CourseOpen and RankMatch both take e_CommonCancel.
    /// </summary>
    public enum OutGameFooter { Back, CharaChange, CourseOpen, Play, RankMatch, Max }
    /// <summary>
    /// All four slots have e_None, so Manager.GetLanguageString returns null before it looks up any
    /// text.
    /// </summary>
    public enum OutGameAreaSelect { Title, ClearCourse, InfoOpenStage, InfoAddCourse, Max }
    public enum OutGameCourseSelect { ReleaseChallenge, Max }
    public enum OutGameStageSelect { Ranking, SuperPlay, Share, Max }
    public enum OutGameSingleResult { Rank, Rank_Update, Max }
    public enum PopupLifeRecovery { Title, Body, WatchVideo, Request, Close, Max }
    /// <summary>
    /// One empty slot holds back the whole set. Close has a text, e_Common_Screen_Close, but the
    /// four slots before it have e_None, so Manager changes none of the five widgets.
    /// </summary>
    public enum PopupCourseOpen { Title, Coin, Gem, Request, Close, Max }
    public enum PopupReplayComfirm { Title, Play, Close, Max }
    public enum OutGameBattleTopTitle { Title, BattleNum, WinNum, Rating, Ranking, Max }
    public enum OutGameBattleTop { StageText, ButtonText, Max }
    public enum OutGameBattleMatchingUser { NowMatching, CupIn, Max }
    public enum OutGameBattleMatchingBase { RankMatch, FreeMatch, PreComment, EndComment, Back, OK, Max }
    public enum OutGameBattleMatchingFree { RoomTitle, RoomButton, RoomOpen, RoomOnOpen, Max }
    public enum PopupFreeMatch { Title, Input, Create, Auto, Max }
    public enum PopupRoomInput { Title, Join, Max }
    public enum PopupRoomOpen { Title, Body, OK, Max }
    /// <summary>
    /// YourRanking has e_None, so the text given for StageList is not shown through Manager until
    /// both slots have one.
    /// </summary>
    public enum OutGameTourTop { YourRanking, StageList, Max }
    public enum OutGameTourList { LatestCumulativeScore, Play, Max }

    public enum OutGameTourRanking
    {
        /// <summary>
        /// The first four slots have e_None. Hyphen in the next row takes
        /// e_Common_Not_Yet_Play_Hyphen, while NotYetPlay takes e_CommonNoRecords, so go by the
        /// position and not by the likeness of names.
        /// </summary>
        Title, SuperiorRanking, CloseRanking, InATeamRanking, RankingSuffix, ShotCountSuffix, TechnicalPointSuffix, Hyphen,
        NotYetPlay, Max,
    }

    public enum OutGameTourMenu { Tour, OldTour, MoreOldTour, StageList, Rule, Mission, Ranking, Reward, Max }
    public enum PopupPlaySingle { ToSinglePlay, Single, Unlocked, Max }
    public enum PopupRule { Rule, Description, Tips, Notes, Max }

    public enum PopupScoreboard
    {
        /// <summary>
        /// Each of the nine slots has a text, so this set can be shown in full. RankingSuffix is
        /// slot 5 here but slot 1 in PopupReward, so an index from one category must not be used in
        /// another.
        /// </summary>
        Scoreboard, Total, Stage, TodayTotalScore, NoData, RankingSuffix, ShotCountSuffix, TechnicalPointSuffix, Hyphen, Max,
    }

    public enum PopupReward { Reward, RankingSuffix, YourRanking, Hyphen, Max }
    public enum PopupReplay { Preview, Replay, Max }

    public enum OutGameSingleStageSelect
    {
        /// <summary>
        /// The stars come before the courses here: StarCount, StarCourse, Course.
        /// OutGameSingleCourseSelect has Course, StarCourse, Reward, StarCount, so its arguments
        /// can't be copied over as they stand.
        /// </summary>
        Play, CourseRecord, RankingSuffix, ShotCountSuffix, TechnicalPointSuffix, StarCount, StarCourse, Course, Hyphen, Max,
    }

    public enum OutGameSingleAreaSelect
    {
        Title, Event, Normal, RankingSuffix, ShotCountSuffix, TechnicalPointSuffix, CourseList, Max,
    }

    public enum OutGameSingleCourseSelect
    {
        StageList, Course, StarCourse, Reward, StarCount, RankingSuffix, ShotCountSuffix, TechnicalPointSuffix, Hyphen, Max,
    }

    /// <summary>The labels of a category, in the order of its slots. Null for a category that does not exist.</summary>
    public static TypeAndId[]? GetTypeAndId(Category category) => category switch
    {
        Category.OutGameFooter => Of(
            TypeCommon.e_Common_Footer_Back, TypeCommon.e_Common_Footer_Character, TypeCommon.e_CommonCancel, TypeCommon.e_CommonPlay,
            TypeCommon.e_CommonCancel),
        Category.OutGameAreaSelect => Of(TypeSingle.e_None, TypeSingle.e_None, TypeSingle.e_None, TypeSingle.e_None),
        Category.OutGameCourseSelect => Of(TypeSingle.e_None),
        Category.OutGameStageSelect => Of(TypeSingle.e_None, TypeSingle.e_None, TypeSingle.e_None),
        Category.OutGameSingleResult => Of(TypeSingle.e_StageRank, TypeSingle.e_ResultRankUp),
        Category.PopupLifeRecovery => Of(
            TypeEtc.e_LifeRecoveryTitle, TypeEtc.e_LifeRecoveryNextLife, TypeEtc.e_LifeRecoveryVideoBtn, TypeEtc.e_LifeRecoveryAskFriendBtn,
            TypeCommon.e_Common_Screen_Close),
        Category.PopupCourseOpen => Of(
            TypeSingle.e_None, TypeSingle.e_None, TypeSingle.e_None, TypeSingle.e_None, TypeCommon.e_Common_Screen_Close),
        Category.PopupReplayComfirm => Of(TypeEtc.e_ReplayConfirmTitle, TypeCommon.e_CommonPlay, TypeCommon.e_Common_Screen_Close),
        Category.OutGameBattleTopTitle => Of(
            TypeBattle.e_Battle_Title, TypeBattle.e_Battle_Played, TypeBattle.e_Battle_Wins, TypeBattle.e_Battle_Trophies,
            TypeBattle.e_Battle_Ranking),
        Category.OutGameBattleTop => Of(TypeBattle.e_Battle_Stages, TypeBattle.e_Battle_FreeMatch),
        Category.OutGameBattleMatchingUser => Of(TypeBattle.e_Battle_Waiting, TypeBattle.e_Battle_CupIn),
        Category.OutGameBattleMatchingBase => Of(
            TypeBattle.e_Battle_RankMatch, TypeBattle.e_Battle_FreeMatch, TypeBattle.e_Battle_FirstInCupWins, TypeBattle.e_Battle_WinnerIs,
            TypeCommon.e_Common_Footer_Back, TypeCommon.e_Common_Screen_Ok),
        Category.OutGameBattleMatchingFree => Of(
            TypeBattle.e_Battle_RoomNumber, TypeBattle.e_Battle_Invite, TypeBattle.e_Battle_OpenRoom, TypeBattle.e_Battle_RoomIsOpen),
        Category.PopupFreeMatch => Of(
            TypeEtc.e_FreeMatchTitle, TypeEtc.e_FreeMatchEnterNumberBtn, TypeEtc.e_FreeMatchMakeRoomBtn, TypeEtc.e_FreeMatchAnyoneBtn),
        Category.PopupRoomInput => Of(TypeEtc.e_RoomInputTitle, TypeEtc.e_RoomInputJoinBtn),
        Category.PopupRoomOpen => Of(TypeEtc.e_RoomOpenTitle, TypeEtc.e_RoomOpenText, TypeCommon.e_Common_Screen_Ok),
        Category.OutGameTourTop => Of(TypeTour.e_None, TypeTour.e_TourTopStagesBtn),
        Category.OutGameTourList => Of(TypeTour.e_TourStageSelectScore, TypeCommon.e_CommonPlay),
        Category.OutGameTourRanking => Of(
            TypeTour.e_None, TypeTour.e_None, TypeTour.e_None, TypeTour.e_None, TypeCommon.e_Common_Rank_Text,
            TypeCommon.e_Common_Shot_Count, TypeCommon.e_Common_Tech_Point, TypeCommon.e_Common_Not_Yet_Play_Hyphen,
            TypeCommon.e_CommonNoRecords),
        Category.OutGameTourMenu => Of(
            TypeTour.e_Tour_Top_Screen_Title, TypeTour.e_None, TypeTour.e_None, TypeTour.e_TourTopStagesBtn,
            TypeTour.e_Tour_Top_Screen_Menu_Rule, TypeTour.e_Tour_Top_Screen_Menu_Mission, TypeTour.e_None,
            TypeTour.e_Tour_Top_Screen_Menu_Reward),
        Category.PopupPlaySingle => Of(TypeTour.e_None, TypeTour.e_TourStageSelectCourses, TypeTour.e_None),
        Category.PopupRule => Of(TypeTour.e_Tour_Top_Screen_Menu_Rule, TypeTour.e_None, TypeTour.e_None, TypeTour.e_None),
        Category.PopupScoreboard => Of(
            TypeCommon.e_Score_Board_Screen_Title, TypeCommon.e_ScoreboardTotal, TypeCommon.e_CommonStage, TypeCommon.e_ScoreboardTodayTotal,
            TypeCommon.e_CommonNoRecords, TypeCommon.e_Common_Rank_Text, TypeCommon.e_Common_Shot_Count, TypeCommon.e_Common_Tech_Point,
            TypeCommon.e_Common_Not_Yet_Play_Hyphen),
        Category.PopupReward => Of(
            TypeTour.e_Tour_Top_Screen_Menu_Reward, TypeCommon.e_Common_Rank_Text, TypeTour.e_Tour_Reward_Screen_Your_Order,
            TypeCommon.e_Common_Not_Yet_Play_Hyphen),
        Category.PopupReplay => Of(TypeTour.e_None, TypeTour.e_None),
        Category.OutGameSingleStageSelect => Of(
            TypeCommon.e_CommonPlay, TypeSingle.e_None, TypeCommon.e_Common_Rank_Text, TypeCommon.e_Common_Shot_Count,
            TypeCommon.e_Common_Tech_Point, TypeSingle.e_CourseStars, TypeSingle.e_StarCourse, TypeSingle.e_CourseTitle,
            TypeCommon.e_Common_Not_Yet_Play_Hyphen),
        Category.OutGameSingleAreaSelect => Of(
            TypeSingle.e_None, TypeSingle.e_None, TypeSingle.e_None, TypeCommon.e_Common_Rank_Text, TypeCommon.e_Common_Shot_Count,
            TypeCommon.e_Common_Tech_Point, TypeSingle.e_None),
        Category.OutGameSingleCourseSelect => Of(
            TypeSingle.e_None, TypeSingle.e_CourseTitle, TypeSingle.e_StarCourse, TypeSingle.e_CourseRewardBtn, TypeSingle.e_CourseStars,
            TypeCommon.e_Common_Rank_Text, TypeCommon.e_Common_Shot_Count, TypeCommon.e_Common_Tech_Point,
            TypeCommon.e_Common_Not_Yet_Play_Hyphen),
        _ => null,
    };

    /// <summary>
    /// The run-time type of each boxed value gives the category, and its number gives the id:
    /// TypeCommon.e_CommonPlay becomes (1, 17), and TypeSingle.e_None becomes (4, 0), whose zero
    /// marks an empty slot. The cast goes through object because C# has no direct cast from Enum to
    /// int. An enumeration whose name CategoryOf can't match throws here, when the category is
    /// asked for. Each call builds a new array.
    /// </summary>
    static TypeAndId[] Of(params Enum[] names) => Array.ConvertAll(names, name => new TypeAndId((int)CategoryOf(name.GetType()), (int)(object)name));
}
