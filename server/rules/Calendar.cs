namespace Zarvo.Server;

/// <summary>A day, an event or a tour. Start and end are in Unix seconds; the end is the first second after it.</summary>
readonly record struct Period(int Number, long Start, long End)
{
    /// <summary>A period without an end. The tables write "for ever" as the year 2100.</summary>
    public static readonly Period Always = new(0, 0, 4102444800);

    public bool Contains(long time) => time >= Start && time < End;
}

/// <summary>Works out days, events and tours from the time alone, so that the server needs no operator. Days end at 00:00 UTC.</summary>
static class Calendar
{
    public const int SecondsPerDay = 24 * 60 * 60, DaysPerTour = 7;

    /// <summary>The day on which tour 1 began, in days since 1970: Monday, 1 January 2024.</summary>
    const int FirstTourDay = 19723;
    const int DaysPerEvent = 7;

    /// <summary>Days since 1970.</summary>
    public static int Day(long time) => (int)(time / SecondsPerDay);

    public static Period Today(long time) => Days(Day(time), Day(time), 1);

    public static Period Tour(int number) => Days(number, FirstTourDay + (number - 1) * DaysPerTour, DaysPerTour);

    public static Period TourAt(long time) => Tour(Math.Max(0, Day(time) - FirstTourDay) / DaysPerTour + 1);

    /// <summary>The event of the month that contains this time. It lasts for the month's first week.</summary>
    public static Period EventOfMonth(long time)
    {
        var date = DateTimeOffset.FromUnixTimeSeconds(time);
        return Days(date.Year * 12 + date.Month, Day(time) - (date.Day - 1), DaysPerEvent);
    }

    static Period Days(int number, int first, int count) => new(number, (long)first * SecondsPerDay, (long)(first + count) * SecondsPerDay);
}
