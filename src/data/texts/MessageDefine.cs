/*
 * Names the numbers by which texts are looked up: a category from TypeDefine, together with an id
 * from the enumeration of that category. An id alone is not enough, since 101 is e_TapStartBtn in
 * TypeTitle and e_Home_Main_Btn in TypeHome. CategoryOf joins the two levels by spelling at run
 * time, so TypeCommon belongs to e_Common because of its name. Kind.Of uses it to turn a named
 * text into a pair of numbers, and Manager passes such pairs on to AppText. In each enumeration
 * e_None is 0, which Manager.GetLanguageString takes as no label when it reads a whole category,
 * and e_Max lies above the named values.
 */
namespace kx.gameplay.language;

/// <summary>Languages, categories of texts, and the texts that code asks for by name. Files and the server use the numbers.</summary>
public static class MessageDefine
{
    /// <summary>
    /// The order gives the numbers: e_eng is 1, e_jpn is 2 and e_Max is 3. Put a new language right
    /// before e_Max, so that the present numbers stay as they are. TypeLanguage numbers English and
    /// Japanese the same way, 1 and 2, so extend the two together.
    /// </summary>
    public enum LanguageDefine { e_None, e_eng, e_jpn, e_Max }

    /// <summary>
    /// Each member except e_Max has an enumeration of the same name, with Type in place of e_. For
    /// TypeGift, CategoryOf cuts off the first four letters, puts e_ before Gift and parses e_Gift,
    /// which is 13. The parse minds upper and lower case, and a name without a match throws
    /// ArgumentException at run time, where the compiler gives no warning. So rename a member and
    /// its enumeration together, and add both for a new category. Note that it is Ingame here,
    /// although the texts inside are spelled InGame.
    /// </summary>
    public enum TypeDefine
    {
        /// <summary>
        /// These members get their numbers from their order alone, from e_None = 0 and e_Common = 1
        /// up to e_Item = 11 and e_Gem = 12. A member put in the middle would raise those after it
        /// by one, and the numbers in files and on the server would then mean other categories.
        /// </summary>
        e_None, e_Common, e_Title, e_Home, e_Single, e_Ingame, e_Battle, e_Tour, e_Chara, e_CharacterSelect, e_Mission, e_Item, e_Gem,
        /// <summary>
        /// The count goes on here from e_Gift = 13 to e_Language = 21. A new category can follow
        /// e_Language, where it gets 22 and moves no other.
        /// </summary>
        e_Gift, e_Info, e_Option, e_Profile, e_Maintenance, e_Etc, e_Tutorial, e_Roulette, e_Language,
        /// <summary>
        /// The written 1000 restarts the count, so e_AppVersion is 1001 and e_Max is 1002. No
        /// member has a number from 22 to 999, so a loop from 0 to e_Max would meet many values
        /// that are no category.
        /// </summary>
        e_Error = 1000, e_AppVersion, e_Max,
    }

    /// <summary>The category whose texts an enumeration names.</summary>
    public static TypeDefine CategoryOf(Type names) => Enum.Parse<TypeDefine>($"e_{names.Name["Type".Length..]}");

    // The texts of each category. Texts that only tables and lessons ask for have a number and no name.

    public enum TypeNone { e_None, e_Max = 1 }

    /// <summary>
    /// Write a number for each new text. Without one it takes the number before it plus one: a name
    /// put right after e_YesBtn = 10 would get 11, which is e_NoBtn already. C# accepts this, and
    /// both names would then ask for the same text. A gap such as 8 and 9 does not prove that a
    /// number is free, because texts may have a number and no name.
    /// </summary>
    public enum TypeCommon
    {
        e_None, e_Common_Screen_Ok = 1, e_Common_Screen_Close = 2, e_Common_Footer_Back = 3, e_Common_Footer_Character = 4, e_CommonCoin = 5,
        e_CommonGem = 6, e_CommonLife = 7, e_YesBtn = 10, e_NoBtn = 11, e_Common_Shot_Count = 12, e_Common_Tech_Point = 13,
        /// <summary>
        /// e_Common_Rank_Text fills the RankingSuffix slot of six categories in Kind, from
        /// OutGameTourRanking to OutGameSingleCourseSelect, so a change to its wording shows in all
        /// of them.
        /// </summary>
        e_Common_Rank_Text = 14, e_CommonPlay = 17, e_Common_Not_Yet_Play_Hyphen = 18, e_CommonCancel = 19, e_CommonGemShortageTitle = 21,
        e_CommonGemShortageText = 22, e_CommonTitleReturn = 23, e_CommonConfirm = 24, e_CommonSorry = 26, e_CommonMessage = 31,
        e_CommonNoRecords = 32, e_Score_Board_Screen_Title = 33, e_ScoreboardTotal = 34, e_CommonStage = 35, e_ScoreboardTodayTotal = 36,
        e_CommonContinue = 40, e_CommonMultiplication = 43, e_CommonComma = 48, e_CommonOther = 49, e_CommonFriends = 50, e_CommonItems = 51,
        e_CommonShowFriends = 52, e_CommonRejoinTitle = 54, e_CommonRejoinDetail = 55, e_CommonCourse = 56,
        e_CommonInquiriesMailAddress = 59, e_CommonInquiriesTitle = 60, e_CommonInquiriesText = 61, e_CommonPercent = 62,
        e_CommonLinkage1 = 66, e_CommonSignIn = 70, e_CommonOverwrite = 71, e_CommonUpdateBtn = 74, e_CommonEndTheGame = 76,
        e_CommonLicense = 78, e_CommonLicenseText = 79, e_CommonLicenseTitle = 80, e_CommonListOfTwo = 82, e_CommonCoinsAccumulated = 84,
        e_CommonFillEveryField = 86, e_CommonVideoFailed = 87, e_CommonFolderText = 88, e_CommonShowFolderBtn = 89, e_CommonOneShot = 90,
        e_CommonRejoinLoss = 91, e_RankingTitle = 3001, e_RankingTop100 = 3002, e_RankingAroundYou = 3003,
        /// <summary>
        /// e_Max is a bound and not a count: the highest named text is 3007, yet e_Max is 1000051.
        /// Don't size an array by it or work out the next number from it.
        /// </summary>
        e_ScoreboardToday = 3004, e_ScoreboardBestDay = 3005, e_ScoreboardEmpty = 3006, e_CommonNamelessPlayer = 3007, e_Max = 1000051,
    }

    /// <summary>
    /// The enumerations of texts must keep int as their underlying type. Kind.Of unboxes their
    /// values straight to int, and for a byte or long enumeration that cast throws
    /// InvalidCastException.
    /// </summary>
    public enum TypeTitle
    {
        e_None, e_TapStartBtn = 101, e_TitleSupportBtn = 102, e_TitleBackupBtn = 103, e_LangBtn = 104, e_TermsAcceptBtn = 105,
        e_TermsDeclineBtn = 106, e_CacheClearTitle = 201, e_CacheClearText = 202, e_TitleClearCache = 203, e_SupportLogText = 204,
        e_SupportFolderText = 205, e_Max = 303,
    }

    public enum TypeHome
    {
        e_None, e_Home_Main_Btn = 101, e_Home_Sub_NewsBtn = 102, e_Home_Sub_MissionBtn = 103, e_Home_Sub_ProfileBtn = 104,
        e_Home_Sub_GiftBtn = 105, e_Home_Sub_OptionBtn = 106, e_DailyGiftOpenBtn = 107, e_HomeShareBtn = 108, e_Home_Main_SingleTitle = 201,
        e_Home_Main_SingleMessage = 202, e_Home_Main_SingleBadge = 203, e_HomeMainSingleEventBadge = 204, e_Home_Main_TourTitle = 301,
        e_Home_Main_TourMessage = 302, e_Home_Main_TourPlaying = 304, e_Home_Main_TourResult = 305, e_HomeMainTourPeriod = 306,
        /// <summary>
        /// The rejoin messages come as a title and the text after it, from 501 and 502 to 507 and
        /// 508. e_ReJoinPlayDataErrorText = 509 has no named title of its own. e_Max follows at
        /// once with 510, so a new text at the end has to raise it.
        /// </summary>
        e_Home_Main_BattleTitle = 401, e_Home_Main_ComingSoon = 404, e_RejoinTourResultTitle = 501, e_RejoinTourResultText = 502,
        e_RejoinPlaydataVersionTitle = 503, e_RejoinPlaydataVersionText = 504, e_RejoinTourFinishedTitle = 505,
        e_RejoinTourFinishedText = 506, e_ReJoinTourResultErrorTitle = 507, e_ReJoinTourResultErrorText = 508,
        e_ReJoinPlayDataErrorText = 509, e_Max = 510,
    }

    public enum TypeSingle
    {
        /// <summary>
        /// The first four digits form blocks: area texts begin in 1001, course texts in 1002, stage
        /// texts in 1005 and result texts in 1008. Names and blocks don't agree throughout, as
        /// e_AreaOpenPeriod is 1002018 and stands among the courses. Ask for a text by its name,
        /// since a test on the range of numbers would sort such texts wrongly.
        /// </summary>
        e_None, e_Area_Level = 1001001, e_AreaEvents = 1001002, e_AreaIslands = 1001003, e_AreaLockedTitle = 1001004,
        e_AreaLockedText = 1001005, e_NoEventTitle = 1001006, e_NoEventText = 1001007, e_TourBadge = 1001008, e_AreaNewBadge = 1001009,
        e_ReplayBadge = 1001010, e_CourseRewardBtn = 1002001, e_CourseLockedByLastArea = 1002002, e_CourseNumber = 1002004,
        e_CourseYourScore = 1002005, e_CourseRecord = 1002006, e_CourseNextStage = 1002007, e_CourseLockedClear = 1002008,
        e_CourseLockedFirst = 1002009, e_CourseTitle = 1002013, e_StarCourse = 1002014, e_AreaOpenPeriod = 1002018, e_AreaTimeLeft = 1002019,
        e_AreaClosedTitle = 1002020, e_AreaClosedText = 1002021, e_CourseChooseBtn = 1002022, e_ToIslandsBtn = 1002023,
        e_HiddenIslands = 1002024, e_HiddenIslandFound = 1002025, e_CourseStars = 1003001, e_RewardForAllCourses = 1003002,
        e_RewardForAllStars = 1003003, e_RewardForCourseRecord = 1003004, e_RewardForCourse = 1003005, e_RewardForEverything = 1003006,
        e_RewardForStars = 1003008, e_StageNumber = 1005003, e_StageLockedTitle = 1005005, e_StageLockedText = 1005006,
        e_SingleReplayTitle = 1005007, e_ReplayWatchText = 1005008, e_StagePlayBtn = 1005013, e_ReplayExitText = 1005014,
        e_StageOnTourTitle = 1005015, e_StageOnTourText = 1005016, e_ModelPlayTitle = 1005017, e_StageYourScore = 1005101,
        e_StageRank = 1005102, e_StageCourseRecord = 1005103, e_StageScoreboardBtn = 1005104, e_StageReplaysBtn = 1005105,
        e_StageTourBtn = 1005106, e_StageRecord = 1005107, e_StageTarget = 1005108, e_StageNextMark = 1005109,
        e_StageLockedByStars = 1005110, e_SuperPlayTitle = 1006001, e_SuperPlayEmpty = 1006002, e_SuperPlayWatchBtn = 1006003,
        e_SuperPlayNewBadge = 1006004, e_LifeRecoverTitle = 1007001, e_LifeRecoverText = 1007002, e_LifeRecoverAllBtn = 1007003,
        e_LifeRecoverVideoBtn = 1007004, e_LifeRecoverVideoText = 1007009, e_NoMoreVideosToday = 1007011, e_ResultStageClear = 1008001,
        e_ResultClickToGoOn = 1008002, e_ResultCourseClear = 1008003, e_ResultNewRecord = 1008004, e_ResultNextStage = 1008005,
        /// <summary>
        /// e_ResultRankUp and e_StageRank from the 1005 block together label
        /// Category.OutGameSingleResult, so that screen depends on both blocks.
        /// </summary>
        e_ResultFailed = 1008006, e_ResultRankUp = 1008007, e_ResultReward = 1008008, e_ResultTourDayDone = 1008009,
        e_ResultTourEntry = 1008010, e_ResultYourBest = 1008011, e_ResultKeptUnsent = 1008012, e_ResultNotCounted = 1008013,
        e_ItemSelectTitle = 1009001, e_ItemSelectGoBtn = 1009002, e_ItemPurchaseTitle = 1009006, e_ItemPurchaseYesBtn = 1009007,
        e_ItemPurchaseNoBtn = 1009008, e_Max = 1009009,
    }

    public enum TypeIngame
    {
        /// <summary>
        /// The number of a detail is 1001000 plus the number in its name, so e_TP_Detail_7 is
        /// 1001007. The row runs without gaps from 1 to 16, and a new entry has to keep to the sum
        /// if code is to reach it by counting.
        /// </summary>
        e_None, e_TP_Detail_1 = 1001001, e_TP_Detail_2 = 1001002, e_TP_Detail_3 = 1001003, e_TP_Detail_4 = 1001004, e_TP_Detail_5 = 1001005,
        e_TP_Detail_6 = 1001006, e_TP_Detail_7 = 1001007, e_TP_Detail_8 = 1001008, e_TP_Detail_9 = 1001009, e_TP_Detail_10 = 1001010,
        e_TP_Detail_11 = 1001011, e_TP_Detail_12 = 1001012, e_TP_Detail_13 = 1001013, e_TP_Detail_14 = 1001014, e_TP_Detail_15 = 1001015,
        e_TP_Detail_16 = 1001016, e_InGameUIShot = 1002001, e_InGameItemTitle = 1002007, e_InGameItemBtnUse = 1002008,
        e_InGameItemBtnCancel = 1002009, e_InGameRetireTitle = 1002010, e_InGameRetireText = 1002011, e_InGameContinueTitle = 1002019,
        e_InGameContinueText = 1002020, e_InGameStageNumber = 1002021, e_InGameNoVideo = 1002022, e_InGameRetryBtn = 1002023,
        e_InGameRetryDialogText = 1002024, e_InGameRetryTitle = 1002025, e_InGameExtrasLost = 1002026,
        e_InGameSpin = 1002101, e_InGameRoll = 1002102, e_InGameFly = 1002103, e_InGameShot = 1002104,
        e_InGameLetGoToCancel = 1002105, e_InGameShareBtn = 1002106, e_InGamePullFurther = 1002107, e_InGameYell = 1002108,
        e_InGameTeeOff = 1002111, e_InGameCupIn = 1002112, e_InGameGameOver = 1002113, e_InGameHoleIn = 1002114, e_InGameOne = 1002115,
        e_InGameOutOfBounds = 1002201, e_InGameContinueBtn = 1002202,
        e_InGameRetireBtn = 1002203, e_InGameContinueOneShot = 1002204, e_InGameContinueAllShots = 1002205, e_InGameContinueVideo = 1002206,
        e_InGameTakeRings = 1002207, e_InGameClickToGoOn = 1002208, e_InGameChooseItems = 1002209, e_InGameLostBallEnds = 1002210,
        e_InGamePauseTitle = 1002901, e_InGamePlayOnTitle = 1002902, e_Max = 1002903,
    }

    public enum TypeBattle
    {
        /// <summary>
        /// Manager.GetBattleStageName reads this same category with an id from its caller. The id
        /// is not checked there: 101 asks for the text of e_Battle_Title and not for a stage. Names
        /// of stages and the texts named here therefore share one set of numbers, and a new text
        /// must not take the number of a stage.
        /// </summary>
        e_None, e_Battle_Title = 101, e_Battle_EndedUndecided = 103, e_Battle_GiveUp = 104, e_Battle_OpponentsTurn = 105, e_Battle_GiveUpBtn = 106,
        e_Battle_EndedWon = 107, e_Battle_EndedLost = 108, e_Battle_StillRuns = 109, e_Battle_Return = 110, e_Battle_Played = 111,
        e_Battle_Wins = 112, e_Battle_Trophies = 113, e_Battle_Ranking = 114, e_Battle_Stages = 115, e_Battle_FreeMatch = 116,
        e_Battle_RankMatch = 117, e_Battle_Waiting = 118, e_Battle_CupIn = 119, e_Battle_FirstInCupWins = 120, e_Battle_WinnerIs = 121,
        e_Battle_RoomNumber = 122, e_Battle_Invite = 123, e_Battle_OpenRoom = 124, e_Battle_RoomIsOpen = 125, e_Battle_You = 126,
        e_Battle_OpponentLost = 127, e_Battle_GettingReady = 128, e_Battle_WonWhileAway = 129, e_Battle_LostWhileAway = 130,
        e_Battle_NoConnection = 131, e_Battle_NobodyWaits = 132, e_Battle_RoomClosed = 133, e_Battle_CoinsShort = 134,
        e_Battle_LivesShort = 135, e_Max = 205,
    }

    public enum TypeTour
    {
        e_None, e_Tour_Top_Screen_Title = 101, e_Tour_Top_Screen_Menu_Rule = 102, e_Tour_Top_Screen_Menu_Mission = 103,
        e_Tour_Top_Screen_Menu_Reward = 104, e_TourTopStagesBtn = 105, e_TourTopRankingBtn = 106, e_TourTopPeriod = 107,
        e_TourTopPrize = 108, e_TourTopTimeNow = 109, e_TourTopFinished = 110, e_TourTopPlace = 111, e_NoTourHistory = 116,
        e_TourTopJoinBtn = 117, e_TourTopLatestBtn = 118, e_TourStageSelectCourses = 201, e_TourStageSelectSingleText = 202,
        e_TourStageSelectPractiseBtn = 203,
        e_TourStageSelectScoreboardBtn = 204, e_TourStageSelectScore = 206, e_Tour_Stage_Play_Screen_Date_Progress = 207,
        e_Tour_Stage_Play_Screen_Start_Stage_Mark = 208, e_Tour_Stage_Play_Screen_Next_Stage_Mark = 209,
        /// <summary>
        /// Here a title and its detail are neighbours, 210 with 211 and 212 with 213. Keep each
        /// pair together when you add an alert.
        /// </summary>
        e_Tour_Stage_Play_Alert_Screen_Already_Cleared_Title = 210, e_Tour_Stage_Play_Alert_Screen_Already_Cleared_Detail = 211,
        e_Tour_Stage_Play_Alert_Screen_Not_Been_Released_Title = 212, e_Tour_Stage_Play_Alert_Screen_Not_Been_Released_Detail = 213,
        e_TourStageSelectPlayBtn = 214, e_TourStageSelectSingleTitle = 215, e_TourStageSelectSingleLocked = 216,
        e_TourGiveUp = 217, e_TourRejoin = 218,
        /// <summary>
        /// Dialog n has its title at 299 + 2n and its text at 300 + 2n, so dialog 2 has 303 and
        /// 304. Dialog 4 keeps to this with its text at 308, while 307 has no name.
        /// </summary>
        e_TourHeadsUpDialog1Title = 301, e_TourHeadsUpDialog1Text = 302,
        e_TourHeadsUpDialog2Title = 303, e_TourHeadsUpDialog2Text = 304, e_TourHeadsUpDialog3Title = 305, e_TourHeadsUpDialog3Text = 306,
        e_TourHeadsUpDialog4Text = 308, e_TourReplayWithheld = 401, e_TourNoScoreYet = 402, e_TourNoScores = 403,
        e_Tour_Reward_Screen_Your_Order = 501,
        e_TourRewardYourOrderErrorTitle = 502, e_TourRewardYourOrderErrorText = 503, e_Max = 504,
    }

    /// <summary>
    /// Texts of characters are split over two categories: this one is e_Chara = 8, and
    /// TypeCharacterSelect is e_CharacterSelect = 9. An id from one of them passed with the other
    /// category asks for a different text.
    /// </summary>
    public enum TypeChara { e_None, e_Chara1_Default_Skin_Name = 1000101, e_Max = 1000102 }

    public enum TypeCharacterSelect
    {
        e_None, e_CharaUnlockTitle = 201, e_CharaUnlockCondition = 202, e_CharaUnlockForCoinsBtn = 203, e_CharaUnlockForGemsBtn = 204,
        e_CharaUnlockByRanking = 205, e_CharaToIslandsBtn = 206, e_CharaToTourBtn = 207, e_CharaReceiveBtn = 208, e_CharaToRouletteBtn = 209,
        e_Chara_Favorite = 301, e_Chara_FavoriteMessage = 302, e_CharaReleasedTitle = 401, e_CharaReleasedText = 402,
        e_CharaReleaseErrorTitle = 403, e_CharaReleaseErrorText = 404, e_CharaInPlay = 501, e_CharaChooseBtn = 503, e_CharaUnlockBtn = 506,
        e_CharaConfirmTitle = 507, e_CharaListErrorTitle = 601, e_CharaListErrorText = 602, e_Max = 603,
    }

    public enum TypeMission
    {
        e_None, e_HomeMissionTitle = 101, e_MissionTabAlways = 102, e_MissionTabDaily = 103, e_MissionTabLimited = 104,
        e_MissionRecommended = 105, e_Mission_Details_Text = 106, e_Mission_Get_Text = 107, e_MissionDetailsTitle = 108,
        e_MissionEmpty = 109, e_MissionNotification = 201, e_MissionNotificationCount = 202, e_MissionEndTime = 203,
        e_MissionEndedTitle = 204, e_MissionEndedText = 205, e_MissionLastDay = 206, e_MissionBulkReceiveBtn = 301, e_Max = 302,
    }

    /// <summary>
    /// No item text has a name, so a caller passes the number itself, as in
    /// Manager.GetLanguageString(11, id), where 11 is e_Item. The enumeration still has a use: it
    /// lets CategoryOf give e_Item for typeof(TypeItem).
    /// </summary>
    public enum TypeItem { e_None, e_Max = 1 }

    public enum TypeGem
    {
        e_None, e_PurchaseRubyTitle = 101, e_GemText = 102, e_GemDetailTitle = 201, e_GemDetailBtn = 202, e_GemBought = 203, e_GemFree = 204,
        e_Max = 205,
    }

    public enum TypeGift
    {
        e_None, e_GiftTitle = 101, e_GiftTabLimited = 102, e_GiftTabNoLimit = 103, e_GiftOpenBtn = 104, e_GiftOpenAllBtn = 105,
        e_GiftReceiveBtn = 106, e_GiftHistoryBtn = 107, e_GiftErrorDetail = 109, e_GiftFromMissionTitle = 110, e_GiftReceiveDetail01 = 111,
        e_GiftReceiptHistory = 117, e_GiftAlreadyPossessed = 119, e_GiftDays = 121, e_GiftEmpty = 122, e_GiftNoHistory = 123,
        /// <summary>
        /// The named texts end at 126 although e_Max is 1000000, so the numbers in between can't be
        /// taken as existing texts.
        /// </summary>
        e_GiftHours = 124, e_GiftMinutes = 125, e_GiftTooLate = 126, e_Max = 1000000,
    }

    public enum TypeInfo
    {
        e_None, e_News_Title = 101, e_News_Update = 102, e_News_Event = 103, e_News_Bugs = 104, e_News_New = 105, e_News_Important = 106,
        e_News_SceneBtn = 107, e_News_Empty = 108, e_Max = 109,
    }

    public enum TypeOption
    {
        e_None, e_Option_Title = 101, e_Option_System_Title = 102, e_Option_Help_Title = 105, e_Option_Return_Title = 106,
        e_OptionOtherTitle = 107, e_OptionCreditTitle = 108, e_Option_ProfileSettings_Title = 213, e_Option_DataDL_Title = 214,
        e_Option_DataDL_Message = 215, e_DataDLDialogTitle = 216, e_DataDLDialogText3 = 217, e_DataDLDialogMeasurement = 218,
        e_OptionMusic = 301, e_OptionSounds = 302, e_OptionNotifications = 303, e_OptionLanguage = 304, e_DataDLFinishTitle = 501,
        e_DataDLFinishText = 502, e_IssuingHandoverIDBtn = 801, e_HandoverCode = 802, e_HandoverPassword = 803, e_HandoverCopyBtn = 804,
        e_HandoverCodeHint = 805, e_HandoverPasswordHint = 806, e_TermsOfServiceTitle = 808, e_PrivacyPolicyTitle = 809,
        e_ServiceCurrencyGuidelinesTitle = 810, e_NotationOfSpecifiedCommercialTransactionsTitle = 811, e_WageSettlementRawtitle = 812,
        e_HandoverCopied = 813, e_HandoverChoosePassword = 821, e_HandoverEnterBoth = 822, e_ProgressFolderText = 823,
        e_ProgressFolderCopyBtn = 824, e_AccountCooperationCancellation = 829,
        /// <summary>
        /// Each of these five texts has the number of its title plus 193: e_TermsOfServiceTitle is
        /// 808 and its text 1001, and e_WageSettlementRawtitle is 812 and its text 1005. Add new
        /// ones to both rows in the same order to keep the distance.
        /// </summary>
        e_TermsOfServiceTextAndroid = 1001, e_PrivacyPolicyTextAndroid = 1002, e_ServiceCurrencyGuidelinesTextAndroid = 1003,
        /// <summary>
        /// A help detail has the number of its title plus one. From 02 on, title n is 1111 + 2n, so
        /// e_HelpTitle02 is 1115 and e_HelpTitle39 is 1189. The first does not fit: the sum would
        /// give 1113 for n = 1, which is e_CharacterTitle, while e_HelpTitle01 is 1101. There are
        /// no names for 14 and 15 either, so code that counts through the topics has to deal with
        /// 1139 to 1142.
        /// </summary>
        e_NotationOfSpecifiedCommercialTransactionsTextAndroid = 1004, e_WageSettlementTextAndroid = 1005, e_HelpTitle01 = 1101,
        e_HelpDetail01 = 1102, e_BasicPlayTitle = 1103, e_BasicPlayDetail = 1104, e_BasicOperationsTitle = 1109,
        e_BasicOperationsDetail = 1110, e_LinkageTitle = 1111, e_LinkageDetail = 1112, e_CharacterTitle = 1113, e_CharacterDetail = 1114,
        e_HelpTitle02 = 1115, e_HelpDetail02 = 1116, e_HelpTitle03 = 1117, e_HelpDetail03 = 1118, e_HelpTitle04 = 1119,
        e_HelpDetail04 = 1120, e_HelpTitle05 = 1121, e_HelpDetail05 = 1122, e_HelpTitle06 = 1123, e_HelpDetail06 = 1124,
        e_HelpTitle07 = 1125, e_HelpDetail07 = 1126, e_HelpTitle08 = 1127, e_HelpDetail08 = 1128, e_HelpTitle09 = 1129,
        e_HelpDetail09 = 1130, e_HelpTitle10 = 1131, e_HelpDetail10 = 1132, e_HelpTitle11 = 1133, e_HelpDetail11 = 1134,
        e_HelpTitle12 = 1135, e_HelpDetail12 = 1136, e_HelpTitle13 = 1137, e_HelpDetail13 = 1138, e_HelpTitle16 = 1143,
        e_HelpDetail16 = 1144, e_HelpTitle17 = 1145, e_HelpDetail17 = 1146, e_HelpTitle18 = 1147, e_HelpDetail18 = 1148,
        e_HelpTitle19 = 1149, e_HelpDetail19 = 1150, e_HelpTitle20 = 1151, e_HelpDetail20 = 1152, e_HelpTitle21 = 1153,
        e_HelpDetail21 = 1154, e_HelpTitle22 = 1155, e_HelpDetail22 = 1156, e_HelpTitle23 = 1157, e_HelpDetail23 = 1158,
        e_HelpTitle24 = 1159, e_HelpDetail24 = 1160, e_HelpTitle25 = 1161, e_HelpDetail25 = 1162, e_HelpTitle26 = 1163,
        e_HelpDetail26 = 1164, e_HelpTitle27 = 1165, e_HelpDetail27 = 1166, e_HelpTitle28 = 1167, e_HelpDetail28 = 1168,
        e_HelpTitle29 = 1169, e_HelpDetail29 = 1170, e_HelpTitle30 = 1171, e_HelpDetail30 = 1172, e_HelpTitle31 = 1173,
        e_HelpDetail31 = 1174, e_HelpTitle32 = 1175, e_HelpDetail32 = 1176, e_HelpTitle33 = 1177, e_HelpDetail33 = 1178,
        e_HelpTitle34 = 1179, e_HelpDetail34 = 1180, e_HelpTitle35 = 1181, e_HelpDetail35 = 1182, e_HelpTitle36 = 1183,
        e_HelpDetail36 = 1184, e_HelpTitle37 = 1185, e_HelpDetail37 = 1186, e_HelpTitle38 = 1187, e_HelpDetail38 = 1188,
        e_HelpTitle39 = 1189, e_HelpDetail39 = 1190, e_Max = 1191,
    }

    public enum TypeProfile
    {
        e_None, e_NicknameDialogTitle = 201, e_NicknameDialogText = 202, e_NicknameHint = 203, e_ProfileSaveBtn = 204,
        e_NicknameDialogFinishing = 208, e_ProfileSettingsLanguageUpdate = 303, e_ProfileTitle = 401, e_ProfileUserId = 402,
        e_ProfileIslands = 403, e_ProfileEventIslands = 404, e_ProfileTourPlaces = 405, e_NicknameDialogEntryformError = 501,
        e_ProfileSelectCountryTitle = 601, e_Max = 602,
    }

    public enum TypeMaintenance
    {
        e_None, e_MaintenanceTitle01 = 101, e_ForceUpdateTitle = 201, e_ForceUpdateText = 202, e_OptionalUpdateTitle = 203,
        /// <summary>
        /// Unlike e_ForceUpdateText, which follows its title at once, this text is at 301 while its
        /// title is at 203. Adding one to the title would give 204, which has no name.
        /// </summary>
        e_OptionalUpdateText = 301, e_Max = 302,
    }

    public enum TypeEtc
    {
        e_None, e_OneLifeBackText = 101, e_AllLivesBackText = 102, e_OneLifeBackTitle = 103, e_AllLivesBackTitle = 104,
        e_DailyRewardsTitle = 201, e_DailyRewardsText = 202, e_DailyRewardsWatchBtn = 203, e_DailyRewardsPrizesBtn = 204,
        e_ModelPlayText = 211, e_ModelPlayBtn = 212, e_RouletteRecommendText = 221, e_RouletteRecommendBtn = 222,
        /// <summary>
        /// The letters in the names of these dialogs don't follow the numbers: K is at 319, L at
        /// 321 and E at 323. Look for a free place by number, not by letter.
        /// </summary>
        e_AccountLinkageDialogATitle = 301, e_AccountLinkageSignInText = 302, e_AccountLinkageMethodText = 303,
        e_AccountLinkageByCodeBtn = 304, e_AccountLinkageOwnTitle = 307, e_AccountLinkageOwnText = 308, e_AccountLinkageFoundTitle = 309,
        e_AccountLinkageFoundText = 310, e_AccountLinkageWelcomeBackBySignIn = 311, e_AccountLinkageDialogHTitle = 313,
        e_AccountLinkageDialogHText = 314, e_AccountLinkageDialogKTitle = 319, e_AccountLinkageDialogKText = 320,
        e_AccountLinkageDialogLTitle = 321, e_AccountLinkageDialogLText = 322, e_AccountLinkageDialogEText = 323,
        e_AccountLinkageQuestionTitle = 325, e_AccountLinkageDialogOTitle = 329, e_AccountLinkageDialogOText = 330,
        e_AccountLinkageDialogQTitle = 333, e_AccountLinkageDialogQText = 334, e_AccountLinkageNotFoundTitle = 335,
        e_AccountLinkageNotFoundText = 336, e_AccountLinkageTakenOverText = 343, e_AccountLinkageWelcomeBackByCode = 345,
        e_AccountLinkageReplaceTitle = 346, e_AccountLinkageReplaceText = 347, e_AccountLinkageFailureWithRejoinDataText = 348,
        e_SingleStageSelectShareBtn = 602, e_TourTopShareBtn = 603, e_SharePosted = 606,
        e_ShareHoleInOne = 612, e_ShareStageClear = 613, e_ShareNewRecord = 614, e_ShareTourFinished = 615, e_ShareReplay = 616,
        e_ShareCharacterReceived = 617, e_ShareCharacterUnlocked = 618, e_ShareTitle = 619, e_FacebookUnreachable = 620,
        e_TwitterUnreachable = 621, e_ShareNoPicture = 622, e_ShareNoAnimation = 623, e_ShareUnsupportedTitle = 624,
        e_ShareUnsupportedText = 625, e_ShareChooseServiceTitle = 626, e_ShareChooseServiceText = 627, e_Twitter = 635, e_Facebook = 636,
        e_ShareLinkAccountText = 637, e_TwitterSignOutText = 638, e_FacebookUnlinkText = 639, e_TwitterSignedOut = 640,
        e_FacebookUnlinked = 641, e_FacebookStillLinked = 642, e_ShareSavedTitle = 650, e_ShareSavedText = 651, e_ShareSaveBtn = 652,
        e_ShareTwitterBtn = 653, e_ShareFacebookBtn = 654, e_ShareTwitterKind = 655, e_ShareFacebookKind = 656, e_ShareMessageHint = 657,
        e_ShareMoving = 658, e_InheritanceCodeIssueDialogTitle = 829, e_ReviewTitle = 901, e_ReviewText = 902, e_ReviewBtn = 903,
        /// <summary>
        /// From here on the numbers come in blocks for single popups. Kind reads them for
        /// PopupFreeMatch (1001 to 1004), PopupRoomInput (1011 and 1012), PopupRoomOpen (1021 and
        /// 1022), PopupReplayComfirm (1031) and PopupLifeRecovery (1041 to 1044). If one of these
        /// texts is missing, its popup gets none of its labels from Manager.
        /// </summary>
        e_VideoRewardTitle = 911, e_VideoRewardText = 912, e_MaintenanceRefreshBtn = 921, e_FreeMatchTitle = 1001, e_FreeMatchEnterNumberBtn = 1002,
        e_FreeMatchMakeRoomBtn = 1003, e_FreeMatchAnyoneBtn = 1004, e_RoomInputTitle = 1011, e_RoomInputJoinBtn = 1012,
        e_RoomOpenTitle = 1021, e_RoomOpenText = 1022, e_ReplayConfirmTitle = 1031, e_LifeRecoveryTitle = 1041,
        e_LifeRecoveryNextLife = 1042, e_LifeRecoveryVideoBtn = 1043, e_LifeRecoveryAskFriendBtn = 1044, e_Max = 1045,
    }

    /// <summary>
    /// As with TypeItem, only the bounds have names, and texts of e_Tutorial = 19 are asked for by
    /// number.
    /// </summary>
    public enum TypeTutorial { e_None, e_Max = 1 }

    public enum TypeRoulette
    {
        e_None, e_RouletteAlreadyHaveSkinDialogTitle = 102, e_RouletteAlreadyHaveSkinDialogText = 103, e_CoinShortageErrorDialogTitle = 104,
        e_CoinShortageErrorDialogBtn1 = 105, e_CoinShortageErrorDialogBtn2 = 106, e_OfferListBtn = 107, e_RouletteSpinBtn = 108,
        e_RoulettePrizesBtn = 109, e_SaleDetail = 110, e_OnePlayText = 111, e_OneDayLimitText = 112, e_RouletteSale = 113,
        e_RouletteClosed = 115, e_PrizeInGiftBox = 116, e_Max = 117,
    }

    public enum TypeLanguage { e_None, e_LanguageEnglish = 1, e_LanguageJapanese = 2, e_Max = 3 }

    public enum TypeError
    {
        e_None, e_ErrorTitle = 101, e_ErrorText = 102, e_ResourcesErrorTitle = 103, e_ResourcesErrorText1 = 104, e_ResourcesErrorText2 = 105,
        /// <summary>
        /// From here on a message usually has the number of its title plus one, as 100001 with
        /// 100002 and 200031 with 200032. Buttons break the row at 100035, 100036 and 100039, and
        /// the messages 100040 and 100041 have no named title beside them, so check the names
        /// before you add one to a title.
        /// </summary>
        e_OldReplayText = 106, e_ExpiredEErrorText = 108, e_RewardNotReadyTitle = 109, e_RewardNotReadyText = 110, e_Maintenance_All_Title = 100001,
        e_Maintenance_All_Message = 100002, e_Invalid_Token_Title = 100031, e_Invalid_Token_Message = 100032,
        e_Silent_Server_Title = 100033, e_Silent_Server_Message = 100034, e_Try_Again_Btn = 100035, e_To_Title_Btn = 100036,
        e_Full_Disk_Title = 100037, e_Full_Disk_Message = 100038, e_Close_Unsaved_Btn = 100039, e_Full_Server_Message = 100040,
        e_Too_Many_Tries_Message = 100041,
        e_Unknown_Player_Title = 101021, e_Unknown_Player_Message = 101022, e_Gem_Shortage_Title = 200001, e_Gem_Shortage_Message = 200002,
        e_Coin_Shortage_Title = 200031, e_Coin_Shortage_Message = 200032, e_Gift_Failed_Opening_Title = 205011,
        /// <summary>
        /// e_Max comes right after e_Handover_Input_Title. A text at 239072 would share its value
        /// with e_Max, so raise e_Max before you add one there.
        /// </summary>
        e_Gift_Failed_Opening_Message = 205012, e_Handover_Input_Title = 239071, e_Max = 239072,
    }

    /// <summary>
    /// The ids 101 and 102 are also those of e_ErrorTitle and e_ErrorText. The category alone keeps
    /// them apart, 1001 here and 1000 there.
    /// </summary>
    public enum TypeAppVersion { e_None, e_iOS_Update_Reward = 101, e_url_Update_Reward = 102, e_Max = 103 }
}
