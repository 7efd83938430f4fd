namespace kx.gameplay.language;

/// <summary>Languages, categories of texts, and the texts that code asks for by name. Files and the server use the numbers.</summary>
public static class MessageDefine
{
    public enum LanguageDefine { e_None, e_eng, e_jpn, e_Max }

    public enum TypeDefine
    {
        e_None, e_Common, e_Title, e_Home, e_Single, e_Ingame, e_Battle, e_Tour, e_Chara, e_CharacterSelect, e_Mission, e_Item, e_Gem,
        e_Gift, e_Info, e_Option, e_Profile, e_Maintenance, e_Etc, e_Tutorial, e_Roulette, e_Language,
        e_Error = 1000, e_AppVersion, e_Max,
    }

    // The texts of each category. Texts that only tables or templates ask for have a number and no name.

    public enum TypeNone { e_None, e_Max = 1 }

    public enum TypeCommon
    {
        e_None, e_Common_Screen_Ok = 1, e_Common_Screen_Close = 2, e_Common_Footer_Back = 3, e_Common_Footer_Character = 4,
        e_CommonCoin = 5, e_CommonGem = 6, e_CommonLife = 7, e_YesBtn = 10, e_NoBtn = 11, e_Common_Shot_Count = 12,
        e_Common_Tech_Point = 13, e_Common_Rank_Text = 14, e_Common_Not_Yet_Play_Hyphen = 18, e_CommonCancel = 19, e_CommonTitleReturn = 23,
        e_CommonConfirm = 24, e_CommonMessage = 31, e_Score_Board_Screen_Title = 33, e_CommonContinue = 40, e_CommonMultiplication = 43,
        e_CommonComma = 48, e_CommonOther = 49, e_CommonRejoinTitle = 54, e_CommonRejoinDetail = 55, e_CommonInquiriesMailAddress = 59,
        e_CommonInquiriesTitle = 60, e_CommonInquiriesText = 61, e_CommonPercent = 62, e_CommonLinkage1 = 66, e_CommonOverwrite = 71,
        e_CommonUpdateBtn = 74, e_CommonEndTheGame = 76, e_CommonLicense = 78, e_CommonLicenseTitle = 80, e_CommonCoinsAccumulated = 84,
        e_Max = 1000051,
    }

    public enum TypeTitle
    {
        e_None, e_TapStartBtn = 101, e_LangBtn = 104, e_CacheClearTitle = 201, e_CacheClearText = 202, e_TitleClearCache = 203, e_Max = 303,
    }

    public enum TypeHome
    {
        e_None, e_Home_Main_Btn = 101, e_Home_Sub_NewsBtn = 102, e_Home_Sub_MissionBtn = 103, e_Home_Sub_ProfileBtn = 104,
        e_Home_Sub_GiftBtn = 105, e_Home_Sub_OptionBtn = 106, e_Home_Main_SingleTitle = 201, e_Home_Main_SingleMessage = 202,
        e_Home_Main_SingleBadge = 203, e_HomeMainSingleEventBadge = 204, e_Home_Main_TourTitle = 301, e_Home_Main_TourMessage = 302,
        e_Home_Main_TourPlaying = 304, e_Home_Main_TourResult = 305, e_HomeMainTourPeriod = 306, e_Home_Main_BattleTitle = 401,
        e_Home_Main_ComingSoon = 404, e_RejoinTourResultTitle = 501, e_RejoinTourResultText = 502, e_RejoinPlaydataVersionTitle = 503,
        e_RejoinPlaydataVersionText = 504, e_RejoinTourFinishedTitle = 505, e_RejoinTourFinishedText = 506,
        e_ReJoinTourResultErrorTitle = 507, e_ReJoinTourResultErrorText = 508, e_ReJoinPlayDataErrorText = 509, e_Max = 510,
    }

    public enum TypeSingle { e_None, e_Area_Level = 1001001, e_SingleReplayTitle = 1005007, e_ReplayExitText = 1005014, e_Max = 1005015 }

    public enum TypeIngame
    {
        e_None, e_TP_Detail_1 = 1001001, e_TP_Detail_2 = 1001002, e_TP_Detail_3 = 1001003, e_TP_Detail_4 = 1001004, e_TP_Detail_5 = 1001005,
        e_TP_Detail_6 = 1001006, e_TP_Detail_7 = 1001007, e_TP_Detail_8 = 1001008, e_TP_Detail_9 = 1001009, e_TP_Detail_10 = 1001010,
        e_TP_Detail_11 = 1001011, e_TP_Detail_12 = 1001012, e_TP_Detail_13 = 1001013, e_TP_Detail_14 = 1001014, e_TP_Detail_15 = 1001015,
        e_TP_Detail_16 = 1001016, e_InGameUIShot = 1002001, e_InGameItemTitle = 1002007, e_InGameItemBtnUse = 1002008,
        e_InGameItemBtnCancel = 1002009, e_InGameRetireTitle = 1002010, e_InGameRetireText = 1002011, e_InGameRetryBtn = 1002023,
        e_InGameRetryDialogText = 1002024, e_Max = 1002025,
    }

    public enum TypeBattle
    {
        e_None, e_Battle_Title = 101, e_Battle_Ended = 103, e_Battle_GiveUp, e_Battle_EndedWon = 107, e_Battle_EndedLost,
        e_Battle_StillRuns, e_Battle_Return, e_Battle_RankMatch = 117, e_Battle_NoConnection = 131,
        e_Battle_NobodyWaits, e_Battle_RoomClosed, e_Battle_CoinsShort, e_Battle_LivesShort, e_Max = 205,
    }

    public enum TypeTour
    {
        e_None, e_Tour_Top_Screen_Title = 101, e_Tour_Top_Screen_Menu_Rule = 102, e_Tour_Top_Screen_Menu_Mission = 103,
        e_Tour_Top_Screen_Menu_Reward = 104, e_TourTopTimeNow = 109, e_NoTourHistory = 116, e_TourStageSelectSingleText = 202,
        e_Tour_Stage_Play_Screen_Date_Progress = 207, e_Tour_Stage_Play_Screen_Start_Stage_Mark = 208,
        e_Tour_Stage_Play_Screen_Next_Stage_Mark = 209, e_Tour_Stage_Play_Alert_Screen_Already_Cleared_Title = 210,
        e_Tour_Stage_Play_Alert_Screen_Already_Cleared_Detail = 211, e_Tour_Stage_Play_Alert_Screen_Not_Been_Released_Title = 212,
        e_Tour_Stage_Play_Alert_Screen_Not_Been_Released_Detail = 213, e_TourStageSelectSingleTitle = 215, e_TourHeadsUpDialog1Title = 301,
        e_TourHeadsUpDialog1Text = 302, e_TourHeadsUpDialog2Title = 303, e_TourHeadsUpDialog2Text = 304, e_TourHeadsUpDialog3Title = 305,
        e_TourHeadsUpDialog3Text = 306, e_TourHeadsUpDialog4Text = 308, e_Tour_Reward_Screen_Your_Order = 501,
        e_TourRewardYourOrderErrorTitle = 502, e_TourRewardYourOrderErrorText = 503, e_Max = 504,
    }

    public enum TypeChara { e_None, e_Chara1_Default_Skin_Name = 1000101, e_Max = 1000102 }

    public enum TypeCharacterSelect
    {
        e_None, e_Chara_Favorite = 301, e_Chara_FavoriteMessage = 302, e_CharaReleaseErrorTitle = 403, e_CharaReleaseErrorText = 404,
        e_Max = 405,
    }

    public enum TypeMission
    {
        e_None, e_HomeMissionTitle = 101, e_Mission_Details_Text = 106, e_Mission_Get_Text = 107, e_MissionNotification = 201,
        e_MissionNotificationCount = 202, e_Max = 203,
    }

    public enum TypeItem { e_None, e_Max = 1 }

    public enum TypeGem { e_None, e_PurchaseRubyTitle = 101, e_Max = 102 }

    public enum TypeGift
    {
        e_None, e_GiftTitle = 101, e_GiftReceiveBtn = 106, e_GiftErrorDetail = 109, e_GiftReceiveDetail01 = 111, e_GiftReceiptHistory = 117,
        e_GiftAlreadyPossessed = 119, e_GiftDays = 121, e_GiftEmpty = 122, e_GiftNoHistory = 123, e_GiftHours = 124, e_GiftMinutes = 125,
        e_Max = 1000000,
    }

    public enum TypeInfo { e_None, e_News_Title = 101, e_News_Update = 102, e_News_Event = 103, e_News_Bugs = 104, e_Max = 105 }

    public enum TypeOption
    {
        e_None, e_Option_Title = 101, e_Option_System_Title = 102, e_Option_Help_Title = 105, e_Option_Return_Title = 106,
        e_OptionOtherTitle = 107, e_OptionCreditTitle = 108, e_Option_ProfileSettings_Title = 213, e_Option_DataDL_Title = 214,
        e_Option_DataDL_Message = 215, e_DataDLDialogTitle = 216, e_DataDLDialogText3 = 217, e_DataDLDialogMeasurement = 218,
        e_DataDLFinishTitle = 501, e_DataDLFinishText = 502, e_IssuingHandoverIDBtn = 801, e_TermsOfServiceTitle = 808,
        e_PrivacyPolicyTitle = 809, e_ServiceCurrencyGuidelinesTitle = 810, e_NotationOfSpecifiedCommercialTransactionsTitle = 811,
        e_WageSettlementRawtitle = 812, e_AccountCooperationCancellation = 829, e_TermsOfServiceTextAndroid = 1001,
        e_PrivacyPolicyTextAndroid = 1002, e_ServiceCurrencyGuidelinesTextAndroid = 1003,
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
        e_None, e_NicknameDialogTitle = 201, e_NicknameDialogText = 202, e_NicknameDialogFinishing = 208,
        e_ProfileSettingsLanguageUpdate = 303, e_ProfileTitle = 401, e_NicknameDialogEntryformError = 501,
        e_ProfileSelectCountryTitle = 601, e_Max = 602,
    }

    public enum TypeMaintenance
    {
        e_None, e_MaintenanceTitle01 = 101, e_ForceUpdateTitle = 201, e_ForceUpdateText = 202, e_OptionalUpdateTitle = 203,
        e_OptionalUpdateText = 301, e_Max = 302,
    }

    public enum TypeEtc
    {
        e_None, e_DailyRewardsTitle = 201, e_AccountLinkageDialogATitle = 301, e_AccountLinkageDialogHTitle = 313,
        e_AccountLinkageDialogHText = 314, e_AccountLinkageDialogKTitle = 319, e_AccountLinkageDialogKText = 320,
        e_AccountLinkageDialogLTitle = 321, e_AccountLinkageDialogLText = 322, e_AccountLinkageDialogEText = 323,
        e_AccountLinkageDialogOTitle = 329, e_AccountLinkageDialogOText = 330, e_AccountLinkageDialogQTitle = 333,
        e_AccountLinkageDialogQText = 334, e_AccountLinkageFailureWithRejoinDataText = 348, e_SingleStageSelectShareBtn = 602,
        e_TourTopShareBtn = 603, e_InheritanceCodeIssueDialogTitle = 829, e_Max = 830,
    }

    public enum TypeTutorial { e_None, e_Max = 1 }

    public enum TypeRoulette
    {
        e_None, e_RouletteAlreadyHaveSkinDialogTitle = 102, e_RouletteAlreadyHaveSkinDialogText = 103, e_CoinShortageErrorDialogTitle = 104,
        e_CoinShortageErrorDialogBtn1 = 105, e_CoinShortageErrorDialogBtn2 = 106, e_OfferListBtn = 107, e_SaleDetail = 110,
        e_OnePlayText = 111, e_OneDayLimitText = 112, e_Max = 113,
    }

    public enum TypeLanguage { e_None, e_LanguageEnglish = 1, e_LanguageJapanese = 2, e_Max = 3 }

    public enum TypeError
    {
        e_None, e_ErrorTitle = 101, e_ErrorText = 102, e_ResourcesErrorTitle = 103, e_ResourcesErrorText1 = 104,
        e_ResourcesErrorText2 = 105, e_ExpiredEErrorText = 108, e_Maintenance_All_Title = 100001, e_Maintenance_All_Message = 100002,
        e_Invalid_Token_Title = 100031, e_Invalid_Token_Message = 100032, e_Gift_Failed_Opening_Title = 205011,
        e_Gift_Failed_Opening_Message = 205012, e_Max = 205013,
    }

    public enum TypeAppVersion { e_None, e_iOS_Update_Reward = 101, e_url_Update_Reward = 102, e_Max = 103 }
}
