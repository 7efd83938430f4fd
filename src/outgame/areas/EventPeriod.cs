using apinetwork;
using dna.database;
using kx.gameplay.language;

namespace com.outgame.single;

/// <summary>How the map and the course list tell when an event area is open. Times are those of the server's clock.</summary>
public static class EventPeriod
{
    public static string FinishedText => AppTextUtility.GetTextHome(MessageDefine.TypeHome.e_Home_Main_TourResult);

    static kx.gameplay.unixtime.Manager Clock => kx.gameplay.unixtime.Manager.GetInstance();

    /// <summary>How many seconds before the end a countdown takes the place of the dates.</summary>
    public static int GetSingleEventCountDownStartSeconds() => ActiveSession.Config.GetSingleEventCountDownStartTimeHour() * 3600;

    public static bool IsOpen(MSoloArea area) => Clock.IsBetweenNowTime(area.areaStartDatetime, area.areaEndDatetime);

    /// <summary>Whether the end is near enough to be counted down to, or over.</summary>
    public static bool IsCountdownDue(MSoloArea area) => area.areaEndDatetime - Clock.GetNowTime() <= GetSingleEventCountDownStartSeconds();

    /// <summary>Month and day in the player's time zone.</summary>
    public static string DateOf(long unixTime) => com.popup.PopupTimes.Format(unixTime, "MM/dd");
}
