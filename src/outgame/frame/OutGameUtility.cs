using apinetwork;
using apinetwork.enums;
using com.applicationtext;
using kx.frontend.gui;
using kx.gameplay.com;
using static kx.gameplay.language.MessageDefine;
using Key = rna.GlobalCOM.Type;
using Priority = rna.OutGame.Priority;

namespace com.outgame.basic;

/// <summary>
/// What the screens outside of play share: the frame components, canvas orders, and the values that one screen leaves for the next.
/// </summary>
public static partial class Utility
{
    const int kSecondsPerHour = 3600;

    static readonly Key[] kFrameKeys =
        [Key.OutGameBG, Key.OutGameHeader, Key.OutGameLegacyFooter, Key.OutGameTitle, Key.OutGameFooter, Key.OutGameMenu];

    static int out_game_sort_order_contents_ = (int)Priority.StartContents, out_game_sort_order_popup_ = (int)Priority.StartPopup;

    public static Set<Key>? InternalGetManager() => kernel.Global.statesystem?.global_com_manager;
    public static kx.gameplay.com.Component? InternalGetComponent(Key type) => InternalGetManager()?.coms.GetValueOrDefault(type);

    /// <summary>The global component of a key, which is created when there is none. Null when the key holds one of another class.</summary>
    public static T? GetComponent<T>(Key type) where T : kx.gameplay.com.Component, new() =>
        type == Key.Max ? null : InternalGetComponent(type) is { } stored ? stored as T : InternalGetManager()?.Add<T>(type, true);

    /// <summary>False when there is nothing to delete.</summary>
    public static bool TermComponent(Key type) => kernel.COM.Delete(type);

    /// <summary>Deletes every part of the frame; true only when all of them existed.</summary>
    public static bool TermComponentAll() => kFrameKeys.Count(TermComponent) == kFrameKeys.Length;

    /// <summary>The next free canvas order for the contents of a screen. When they are used up, the header's.</summary>
    public static int GetSortOrderContents() => Take(ref out_game_sort_order_contents_, Priority.Header);
    public static int GetSortOrderPopup() => Take(ref out_game_sort_order_popup_, Priority.OverPopup);

    // False when the orders are used up.
    public static bool SetSortOrderContents(RootCanvasBase? canvas) => canvas != null && Apply(canvas, GetSortOrderContents(), Priority.Header);
    public static bool SetSortOrderPopup(RootCanvasBase? canvas) => canvas != null && Apply(canvas, GetSortOrderPopup(), Priority.OverPopup);

    public static void ResetSortOrderContents() => out_game_sort_order_contents_ = (int)Priority.StartContents;
    public static void ResetSortOrderPopup() => out_game_sort_order_popup_ = (int)Priority.StartPopup;

    public static void ResetSortOrderAll()
    {
        ResetSortOrderContents();
        ResetSortOrderPopup();
    }

    /// <summary>Whether lives are unlimited, and their end is near enough to be counted down to.</summary>
    public static bool IsShowLifeInfiniteCountdownTimer() =>
        ActiveSession.User.IsLifeInfiniteMode(out var endTime) && IsWithinHours(endTime, ActiveSession.Config.GetNewUserLifeInfiniteCountdownHour());

    /// <summary>Whether the end of a tour, in Unix seconds, is near enough to be counted down to.</summary>
    public static bool IsShowTourCountdownTourTimer(long tourEndTime) =>
        IsWithinHours(tourEndTime, ActiveSession.Config.GetTourCountDownStartTimeHour());

    /// <summary>Shows what a reward of single play is given for.</summary>
    public static void SetSoloRewardTypeText(ApplicationText? appText, SoloRewardType soloRewardType, string? courseName = null)
    {
        TypeSingle? text = soloRewardType switch
        {
            SoloRewardType.eAreaComplete => TypeSingle.e_RewardForAllCourses,
            SoloRewardType.eStarComplete => TypeSingle.e_RewardForAllStars,
            SoloRewardType.eCourseRecordAchievement => TypeSingle.e_RewardForCourseRecord,
            SoloRewardType.eCourseComplete => TypeSingle.e_RewardForCourse,
            SoloRewardType.eAllComplete => TypeSingle.e_RewardForEverything,
            SoloRewardType.eStarAcquisition => TypeSingle.e_RewardForStars,
            _ => null,
        };
        if (text is { } name) appText?.SetTextId(name, courseName ?? "");
    }

    /// <summary>Finds a part of the frame for a scene's controller; a missing one is logged.</summary>
    internal static T? FindFramePart<T>(Key key) where T : Component
    {
        if (kernel.COM.GetCOM<T>(key, out var part)) return part;
        var name = typeof(T).Name;
        com.gui.UiLog.Error(InternalGetComponent(key) != null
            ? $"{name} 取得失敗."
            : $"{name} 取得失敗. ルールに定義していないシチュエーションで {name} を使用している可能性があります");
        return null;
    }

    /// <summary>Clears the action of a button and runs it. A tap that finds none releases the tap lock.</summary>
    internal static void UseUp(ref Action? action)
    {
        var taken = action;
        action = null;
        if (taken != null) taken();
        else kernel.SceneManager.ResetButtonControl();
    }

    static int Take(ref int counter, Priority end) => counter < (int)end ? counter++ : counter;
    static bool Apply(RootCanvasBase canvas, int order, Priority end) => order < (int)end && canvas.SetCanvasSortOrder(order);
    static bool IsWithinHours(long endTime, int hours) => endTime - ActiveSession.Now is >= 0 and var left && left <= (long)hours * kSecondsPerHour;
}
