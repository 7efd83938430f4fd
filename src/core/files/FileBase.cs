/*
 * Joins a root folder, a name and an extension into one path and hands whole files to SafeFile, as
 * bytes in Base and as UTF-8 in Text.
 */
using System.Text;
using Zarvo.Engine;

namespace file;

public static class Path
{
    public const string kBinaryFileExtension = ".bytes";
    public const string kTextFileExtension = ".txt";
}

/// <summary>Reads and writes plain files below a root folder. The file type is an extension with its dot.</summary>
public abstract class Base
{
    public static void SaveFile(byte[] bytes, string fileName, kx.core.Path.PathType pathType, string fileType) =>
        SafeFile.Write(GetPath(fileName + fileType, pathType), bytes);

    public static byte[]? LoadFile(string fileName, kx.core.Path.PathType pathType, string fileType) =>
        SafeFile.Read(GetPath(fileName + fileType, pathType));

    internal static string GetPath(string fileName, kx.core.Path.PathType pathType)
    {
        var isInside = SafeFile.TryResolve(kx.core.Path.GetRootPath(pathType), fileName, out var path);
        // When TryResolve refuses the name, this throws, so neither saving nor loading goes on
        // with that path.
        Morsk.Assert(isInside, "invalid variables");
        return path;
    }
}

/// <summary>Reads and writes texts in UTF-8.</summary>
public abstract class Text : Base
{
    public static void SaveFile(string text, string fileName, kx.core.Path.PathType pathType, string fileType) =>
        SaveFile(Encoding.UTF8.GetBytes(text), fileName, pathType, fileType);

    /// <summary>
    /// A null from LoadFile stays null, while a file of zero bytes gives an empty string, so
    /// callers can tell the two apart.
    /// </summary>
    public static string? LoadFileToString(string fileName, kx.core.Path.PathType pathType, string fileType) =>
        LoadFile(fileName, pathType, fileType) is { } bytes ? Encoding.UTF8.GetString(bytes) : null;
}
