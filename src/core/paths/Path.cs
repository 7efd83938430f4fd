using Zarvo.Engine;

namespace kx.core;

/// <summary>The two folders under which every local file lives.</summary>
public static class Path
{
    public enum PathType { ePersistentData, eTemporaryCache }

    const string rootPath_ = "uadd/";

    /// <summary>The address of the resource server's files, with a slash at the end. Null until the session has learnt it.</summary>
    public static string? ResourcePath { get; set; }

    /// <summary>The root folder's path, with a slash at the end.</summary>
    public static string GetRootPath(PathType type) =>
        (type == PathType.eTemporaryCache ? Folders.Cache : Folders.Persistent) + "/" + rootPath_;

    /// <summary>Creates the folder of a file when it does not exist.</summary>
    public static void CheckAndCreateDirectory(string fullPathFileName)
    {
        var folder = System.IO.Path.GetDirectoryName(fullPathFileName);
        if (string.IsNullOrEmpty(folder) || Directory.Exists(folder)) return;
        Zarvo.Engine.Log.Debug($"Create Directory : {folder}");
        try
        {
            Directory.CreateDirectory(folder);
        }
        catch (Exception e)
        {
            Log.Error(Log.kCoreChannel, e.Message);
        }
    }
}
