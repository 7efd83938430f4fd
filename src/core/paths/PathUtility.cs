/// <summary>
/// Swaps one kind of slash for the other throughout a path, turning null into "".
/// </summary>
public static class PathUtility
{
    public const char Slash = '/';
    public const char Backslash = '\\';

    public static string ToUnixStylePath(string? path) => path?.Replace(Backslash, Slash) ?? "";
    public static string ToWindowsStylePath(string? path) => path?.Replace(Slash, Backslash) ?? "";
}
