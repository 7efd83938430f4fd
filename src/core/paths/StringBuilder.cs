namespace kx.core;

/// <summary>Joins texts with one builder for each thread, which is used again and again.</summary>
public static class StringBuilder
{
    [ThreadStatic] static System.Text.StringBuilder? builder_;

    public static bool Create() => (builder_ ??= new()) != null;

    /// <summary>False when this thread has no builder yet.</summary>
    public static bool Clear() => builder_?.Clear() != null;

    /// <summary>Joins the texts. A single one is returned as it is, and none gives null.</summary>
    public static string? Add(params string?[]? str) => str switch
    {
        null or [] => null,
        [var only] => only,
        _ => (builder_ ??= new()).Clear().AppendJoin("", str).ToString(),
    };
}
