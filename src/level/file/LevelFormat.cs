namespace com.tessarunvald.level.file;

public static class Format
{
    public const short kVersion = 0;
    public const string kCurrent = "LEVEL";
    /// <summary>The name in the files of an older kind of course, which is recognised and refused.</summary>
    public const string kLegacy = "MAP";
}
