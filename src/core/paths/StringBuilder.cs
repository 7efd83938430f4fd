namespace kx.core;

public static class StringBuilder
{
    /// <summary>One text comes back as it is, none gives null. Usable from any thread.</summary>
    public static string? Add(params string?[]? str) => str switch
    {
        null or [] => null,
        [var only] => only,
        _ => string.Concat(str),
    };
}
