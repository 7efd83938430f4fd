namespace Zarvo.Server;

/// <summary>A day, an event or a tour: its number and its time, in Unix seconds. The end is the first second after it.</summary>
readonly record struct Period(int Number, long Start, long End)
{
    /// <summary>Until the year 2100, which is how the tables say "for ever".</summary>
    public static readonly Period Always = new(0, 0, 4102444800);

    public bool Contains(long time) => time >= Start && time < End;
}

/// <summary>All dates follow from the time alone, so the server needs no operator and no timer. Days end at 00:00 UTC.</summary>
static class Calendar
{
    public const int SecondsPerDay = 24 * 60 * 60, DaysPerTour = 7;

    /// <summary>Tour 1 began on Monday, 1 January 2024.</summary>
    const int FirstTourDay = 19723;
    const int DaysPerEvent = 7;

    /// <summary>Days since 1970.</summary>
    public static int Day(long time) => (int)(time / SecondsPerDay);

    public static Period Today(long time) => Days(Day(time), Day(time), 1);

    public static Period Tour(int number) => Days(number, FirstTourDay + (number - 1) * DaysPerTour, DaysPerTour);

    public static Period TourAt(long time) => Tour(Math.Max(0, Day(time) - FirstTourDay) / DaysPerTour + 1);

    /// <summary>The event of that time's month: its first week.</summary>
    public static Period EventOfMonth(long time)
    {
        var date = DateTimeOffset.FromUnixTimeSeconds(time);
        return Days(date.Year * 12 + date.Month, Day(time) - (date.Day - 1), DaysPerEvent);
    }

    static Period Days(int number, int first, int count) => new(number, (long)first * SecondsPerDay, (long)(first + count) * SecondsPerDay);
}
