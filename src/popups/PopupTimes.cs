using System.Globalization;

namespace com.popup;

/// <summary>Writes times of the server in the device's time zone.</summary>
static class PopupTimes
{
    public const string kDateFormat = "yyyy/M/d", kDayFormat = "yyyy/M/d H:mm:ss", kDateTimeFormat = "yyyy:MM:dd HH:mm:ss", kTimeFormat = "H:mm";

    /// <summary>Empty for a time that is not set.</summary>
    public static string Format(long unixTime, string format) => unixTime <= 0
        ? ""
        : kx.gameplay.unixtime.Manager.GetInstance().FromUnixTimeToLocalTime(unixTime).ToString(format, CultureInfo.InvariantCulture);

    /// <summary>Writes the last second of a period. Its end is the first second after it, and may be another day.</summary>
    public static string FormatLast(long end, string format) => Format(end - 1, format);
}
