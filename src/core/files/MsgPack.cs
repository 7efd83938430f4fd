using kx.core;
using Zarvo.Engine;

namespace file;

/// <summary>
/// Saves and loads records as files "NAME.bytes" below a root folder. A record not saved yet comes from the built-in "database/NAME".
/// </summary>
public static class MsgPack
{
    const string fileType_ = Path.kBinaryFileExtension;
    const string inAppPath_ = "database/";

    /// <summary>Throws what the disk reports.</summary>
    public static void SaveAndSerializeFile<T>(T obj, string fileName, kx.core.Path.PathType pathType, bool isEncript) =>
        SafeFile.Write(Base.GetPath(fileName + fileType_, pathType), Pack(obj, fileName, isEncript));

    /// <summary>
    /// When the disk refuses the record, that is logged, and until the program ends it is loaded from memory. Returns whether it is on the disk.
    /// </summary>
    public static bool TrySave<T>(T obj, string fileName, kx.core.Path.PathType pathType, bool isEncript) =>
        SafeFile.TryWrite(Base.GetPath(fileName + fileType_, pathType), Pack(obj, fileName, isEncript));

    public static T? LoadFileAndDeserialize<T>(string fileName, kx.core.Path.PathType pathType, bool isEncript) =>
        LoadFileAndDeserialize<T>(fileName, pathType, isEncript, out _);

    /// <summary>Does the same while the game goes on.</summary>
    public static void SaveLater<T>(T obj, string fileName, kx.core.Path.PathType pathType, bool isEncript) =>
        SafeFile.WriteLater(Base.GetPath(fileName + fileType_, pathType), Pack(obj, fileName, isEncript));

    /// <summary>A damaged file is replaced by its last good copy, or else by the built-in one.</summary>
    /// <param name="isUsable">When it returns false, the file counts as damaged.</param>
    public static T? LoadFileAndDeserialize<T>(
        string fileName, kx.core.Path.PathType pathType, bool isEncript, out bool isDamaged, Predicate<T>? isUsable = null)
    {
        T? obj = default;
        var isBad = false;
        if (SafeFile.Read(Base.GetPath(fileName + fileType_, pathType), Read) == null && Assets.ReadNow(inAppPath_ + fileName) is { } builtIn)
            Read(builtIn);
        isDamaged = isBad;
        return obj;

        bool Read(byte[] bytes)
        {
            obj = isEncript && bytes.Length % 32 != 0 ? default : SerializeIF<T>.Deserialize(isEncript ? Encryption.Decrypt(bytes) : bytes);
            if (!Soundness.IsSound(obj) || isUsable?.Invoke(obj) == false) obj = default;
            isBad |= obj == null;
            return obj != null;
        }
    }

    static byte[] Pack<T>(T obj, string fileName, bool isEncript)
    {
        var bytes = SerializeIF<T>.Serialize(obj);
        Morsk.Assert(bytes != null, $"{fileName} cannot be saved");
        return isEncript ? Encryption.Encrypt(bytes) : bytes;
    }
}
