using apinetwork;
using com.popup;
using dna.database;
using kx.gameplay.language;
using static com.applicationtext.ApplicationText;

namespace com.outgame.single;

/// <summary>How the map and the course list tell when an event area is open. Times are those of the server's clock.</summary>
public static class EventPeriod
{
    const string kDayFormat = "MM/dd";

    public static string FinishedText => new TextMessage(MessageDefine.TypeTour.e_TourTopFinished).ToString();

    static kx.gameplay.unixtime.Manager Clock => kx.gameplay.unixtime.Manager.GetInstance();

    /// <summary>How many seconds before the end a countdown takes the place of the dates.</summary>
    public static int GetSingleEventCountDownStartSeconds() => ActiveSession.Config.GetSingleEventCountDownStartTimeHour() * 3600;

    public static bool IsOpen(MSoloArea area) => Clock.IsBetweenNowTime(area.areaStartDatetime, area.areaEndDatetime);

    /// <summary>Whether the end is near enough to be counted down to, or over.</summary>
    public static bool IsCountdownDue(MSoloArea area) => area.areaEndDatetime - Clock.GetNowTime() <= GetSingleEventCountDownStartSeconds();

    /// <summary>Month and day on which the area opens, in the player's time zone.</summary>
    public static string FirstDayOf(MSoloArea area) => PopupTimes.Format(area.areaStartDatetime, kDayFormat);

    /// <summary>Month and day on which the area can be played for the last time, in the player's time zone.</summary>
    public static string LastDayOf(MSoloArea area) => PopupTimes.FormatLast(area.areaEndDatetime, kDayFormat);
}
