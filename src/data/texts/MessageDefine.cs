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

    public enum TypeCommon
    {
        e_None, e_Common_Screen_Ok, e_Common_Screen_Close, e_Common_Footer_Back, e_Common_Footer_Character, e_CommonCoin, e_CommonGem,
        e_CommonLife, e_YesBtn = 10, e_NoBtn, e_Common_Not_Yet_Play_Hyphen = 18, e_CommonContinue = 40, e_CommonPercent = 62,
        e_CommonUpdateBtn = 74,
    }

    public enum TypeTitle { e_None, e_TapStartBtn = 101 }
    public enum TypeHome { e_None, e_Home_Main_Btn = 101 }
    public enum TypeSingle { e_None, e_Area_Level = 1001001, e_SingleReplayTitle = 1005007 }
    public enum TypeIngame { e_None, e_TP_Detail_1 = 1001001, e_InGameUIShot = 1002001 }
    public enum TypeTour { e_None, e_Tour_Top_Screen_Title = 101, e_Tour_Stage_Play_Screen_Date_Progress = 207 }
    public enum TypeChara { e_None, e_Chara1_Default_Skin_Name = 1000101 }
    public enum TypeGem { e_None, e_PurchaseRubyTitle = 101 }
    public enum TypeOption { e_None, e_DataDLDialogMeasurement = 218 }
    public enum TypeLanguage { e_None, e_LanguageEnglish, e_LanguageJapanese }
    public enum TypeAppVersion { e_None, e_iOS_Update_Reward = 101, e_url_Update_Reward }

    public enum TypeMaintenance
    {
        e_None, e_MaintenanceTitle01 = 101, e_ForceUpdateTitle = 201, e_ForceUpdateText, e_OptionalUpdateTitle,
        e_OptionalUpdateText = 301,
    }

    /// <summary>A message follows its title.</summary>
    public enum TypeError
    {
        e_None, e_ErrorTitle = 101, e_ErrorText, e_ResourcesErrorTitle, e_ResourcesErrorText1, e_ResourcesErrorText2,
        e_Maintenance_All_Title = 100001, e_Maintenance_All_Message, e_Invalid_Token_Title = 100031, e_Invalid_Token_Message,
    }
}
