namespace Zarvo.Server;

static class ListExtensions
{
    /// <summary>The first row that matches. When there is none, <paramref name="fresh"/> is added and returned.</summary>
    public static T FindOrAdd<T>(this List<T> rows, Predicate<T> matches, T fresh) where T : class
    {
        if (rows.Find(matches) is { } found) return found;
        rows.Add(fresh);
        return fresh;
    }

    /// <summary>Adds a row, and removes the oldest ones beyond the limit.</summary>
    public static void AddKeepingLast<T>(this List<T> rows, T row, int most)
    {
        rows.Add(row);
        if (rows.Count > most) rows.RemoveRange(0, rows.Count - most);
    }
}
