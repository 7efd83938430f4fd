using apinetwork;
using dna.localdata;

namespace com.data.tour;

/// <summary>Remembers which tours the player has entered and which days were played, to tell when the tour's cut-ins are due.</summary>
public static class Entry
{
    // Read each time: a static copy would outlive the session whose folder it came from.
    static rna.localdata.TourEntries Save => new();

    public static TourEntries ReadData() => Save.LoadData();

    public static bool IsNowBeingHeld(TourInfo? info) =>
        info != null && kx.gameplay.unixtime.Manager.GetInstance().IsBetweenNowTime(info.tourStartDateTime, info.tourEndDateTime);

    public static bool IsEntryAlready(int tourId) => Find(tourId) != null;

    public static void EntryTour(int tourId)
    {
        var data = ReadData();
        if (data.entries.TryAdd(tourId, new() { tourId = tourId })) Save.SaveData(data);
    }

    // Nothing is written for a tour that was never entered.
    public static void WriteLastPlayDays(int tourId, int days) => Change(tourId, entry => entry.lastPlayDays = days);
    public static void WriteLastPlayFinishDays(int tourId, int days) => Change(tourId, entry => entry.lastPlayFinishDays = days);
    public static void WritePlayDayFinish(int tourId, bool isFinished) => Change(tourId, entry => entry.isPlayDayFinish = isFinished);

    public static int ReadLastPlayDays(int tourId) => Find(tourId)?.lastPlayDays ?? 0;
    public static int ReadLastPlayFinishDays(int tourId) => Find(tourId)?.lastPlayFinishDays ?? 0;
    public static bool ReadPlayDayFinish(int tourId) => Find(tourId)?.isPlayDayFinish ?? false;

    public static bool IsNeedPlayCutInEntry(TourInfo? info) => info != null && IsNowBeingHeld(info) && !IsEntryAlready(info.tourId);

    /// <summary>Whether the player played on a day that is over, and has not been shown its end.</summary>
    public static bool IsNeedPlayCutInDayFinish(TourInfo? info) =>
        info != null && Find(info.tourId) is { isPlayDayFinish: false } entry && entry.lastPlayFinishDays < entry.lastPlayDays &&
        (!IsNowBeingHeld(info) || entry.lastPlayDays < info.todaysTourDates);

    public static bool IsDayFinish(TourInfo? info) => info != null && IsEntryAlready(info.tourId) && ActiveSession.Now >= info.todaysTourEndDateTime;

    static TourEntry? Find(int tourId) => ReadData().entries.GetValueOrDefault(tourId);

    static void Change(int tourId, Action<TourEntry> change)
    {
        var data = ReadData();
        if (!data.entries.TryGetValue(tourId, out var entry)) return;
        change(entry);
        Save.SaveData(data);
    }
}
