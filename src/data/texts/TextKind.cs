using static kx.gameplay.language.MessageDefine.TypeDefine;

namespace languagestring;

/// <summary>The category and number of a text.</summary>
public readonly record struct TypeAndId(int type_, int id_);

/// <summary>Screens and popups that take all their labels at once.</summary>
public enum Category
{
    OutGameFooter, OutGameAreaSelect, OutGameCourseSelect, OutGameStageSelect, OutGameSingleResult, PopupLifeRecovery,
    PopupCourseOpen, PopupReplayComfirm, OutGameBattleTopTitle, OutGameBattleTop, OutGameBattleMatchingUser,
    OutGameBattleMatchingBase, OutGameBattleMatchingFree, PopupFreeMatch, PopupRoomInput, PopupRoomOpen, OutGameTourTop,
    OutGameTourList, OutGameTourRanking, OutGameTourMenu, PopupPlaySingle, PopupRule, PopupScoreboard, PopupReward, PopupReplay,
    OutGameSingleStageSelect, OutGameSingleAreaSelect, OutGameSingleCourseSelect, Max,
}

/// <summary>The labels of each category. A slot with text 0 has none yet: the screen then keeps the labels that it has.</summary>
public static class Kind
{
    public enum OutGameFooter { Back, CharaChange, CourseOpen, Play, RankMatch, Max }
    public enum OutGameAreaSelect { Title, ClearCourse, InfoOpenStage, InfoAddCourse, Max }
    public enum OutGameCourseSelect { ReleaseChallenge, Max }
    public enum OutGameStageSelect { Ranking, SuperPlay, Share, Max }
    public enum OutGameSingleResult { Rank, Rank_Update, Max }
    public enum PopupLifeRecovery { Title, Body, WatchVideo, Request, Close, Max }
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
    public enum OutGameTourTop { YourRanking, StageList, Max }
    public enum OutGameTourList { LatestCumulativeScore, Play, Max }

    public enum OutGameTourRanking
    {
        Title, SuperiorRanking, CloseRanking, InATeamRanking, RankingSuffix, ShotCountSuffix, TechnicalPointSuffix, Hyphen,
        NotYetPlay, Max,
    }

    public enum OutGameTourMenu { Tour, OldTour, MoreOldTour, StageList, Rule, Mission, Ranking, Reward, Max }
    public enum PopupPlaySingle { ToSinglePlay, Single, Unlocked, Max }
    public enum PopupRule { Rule, Description, Tips, Notes, Max }

    public enum PopupScoreboard
    {
        Scoreboard, Total, Stage, TodayTotalScore, NoData, RankingSuffix, ShotCountSuffix, TechnicalPointSuffix, Hyphen, Max,
    }

    public enum PopupReward { Reward, RankingSuffix, YourRanking, Hyphen, Max }
    public enum PopupReplay { Preview, Replay, Max }

    public enum OutGameSingleStageSelect
    {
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
        Category.OutGameFooter => [.. Of(e_Common, 3, 4, 19, 17, 19)],
        Category.OutGameAreaSelect => [.. Of(e_Single, 0, 0, 0, 0)],
        Category.OutGameCourseSelect => [.. Of(e_Single, 0)],
        Category.OutGameStageSelect => [.. Of(e_Single, 0, 0, 0)],
        Category.OutGameSingleResult => [.. Of(e_Single, 1005102, 1008007)],
        Category.PopupLifeRecovery => [.. Of(e_Etc, 1041, 1042, 1043, 1044), .. Of(e_Common, 2)],
        Category.PopupCourseOpen => [.. Of(e_Single, 0, 0, 0, 0), .. Of(e_Common, 2)],
        Category.PopupReplayComfirm => [.. Of(e_Etc, 1031), .. Of(e_Common, 17, 2)],
        Category.OutGameBattleTopTitle => [.. Of(e_Battle, 101, 111, 112, 113, 114)],
        Category.OutGameBattleTop => [.. Of(e_Battle, 115, 116)],
        Category.OutGameBattleMatchingUser => [.. Of(e_Battle, 118, 119)],
        Category.OutGameBattleMatchingBase => [.. Of(e_Battle, 117, 116, 120, 121), .. Of(e_Common, 3, 1)],
        Category.OutGameBattleMatchingFree => [.. Of(e_Battle, 122, 123, 124, 125)],
        Category.PopupFreeMatch => [.. Of(e_Etc, 1001, 1002, 1003, 1004)],
        Category.PopupRoomInput => [.. Of(e_Etc, 1011, 1012)],
        Category.PopupRoomOpen => [.. Of(e_Etc, 1021, 1022), .. Of(e_Common, 1)],
        Category.OutGameTourTop => [.. Of(e_Tour, 0, 105)],
        Category.OutGameTourList => [.. Of(e_Tour, 206), .. Of(e_Common, 17)],
        Category.OutGameTourRanking => [.. Of(e_Tour, 0, 0, 0, 0), .. Of(e_Common, 14, 12, 13, 18, 32)],
        Category.OutGameTourMenu => [.. Of(e_Tour, 101, 0, 0, 105, 102, 103, 0, 104)],
        Category.PopupPlaySingle => [.. Of(e_Tour, 0, 201, 0)],
        Category.PopupRule => [.. Of(e_Tour, 102, 0, 0, 0)],
        Category.PopupScoreboard => [.. Of(e_Common, 33, 34, 35, 36, 32, 14, 12, 13, 18)],
        Category.PopupReward => [.. Of(e_Tour, 104), .. Of(e_Common, 14), .. Of(e_Tour, 501), .. Of(e_Common, 18)],
        Category.PopupReplay => [.. Of(e_Tour, 0, 0)],
        Category.OutGameSingleStageSelect => [.. Of(e_Common, 17), .. Of(e_Single, 0), .. Of(e_Common, 14, 12, 13),
            .. Of(e_Single, 1003001, 1002014, 1002013), .. Of(e_Common, 18)],
        Category.OutGameSingleAreaSelect => [.. Of(e_Single, 0, 0, 0), .. Of(e_Common, 14, 12, 13), .. Of(e_Single, 0)],
        Category.OutGameSingleCourseSelect => [.. Of(e_Single, 0, 1002013, 1002014, 1002001, 1003001),
            .. Of(e_Common, 14, 12, 13, 18)],
        _ => null,
    };

    static IEnumerable<TypeAndId> Of(kx.gameplay.language.MessageDefine.TypeDefine type, params int[] ids) =>
        ids.Select(id => new TypeAndId((int)type, id));
}
