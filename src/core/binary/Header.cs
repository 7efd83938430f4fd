using kx.core.file.element;

namespace kx.core.file;

/// <summary>
/// Head of a tagged container: total size (uint32), version (int16) and the format name as bare UTF-16 units. Tagged elements
/// follow back to back; neither their kind nor their length is stored, so only a reader that knows the format can walk them.
/// </summary>
public sealed class Header
{
    public uint filesize;
    public short version;
    public string? format;

    /// <summary>The whole container in one array of its exact size; false when an element has no value.</summary>
    internal bool CreateBinary(List<IElement> elements, [NotNullWhen(true)] out byte[]? binary)
    {
        binary = null;
        var size = 6 + 2 * format!.Length;
        foreach (var element in elements)
        {
            if (!element.GetSize(out var bytes)) return false;
            size = checked(size + bytes);
        }

        filesize = (uint)size;
        binary = new byte[size];
        var stream = new BinaryStream();
        stream.SetBinary(binary);
        stream.WriteUInt32(filesize);
        stream.WriteInt16(version);
        foreach (var unit in format) stream.WriteChar(unit);
        foreach (var element in elements) element.WriteBinary(stream);
        return true;
    }

    /// <summary>
    /// Passes the head when the stored name begins with <paramref name="format"/>: "LEVEL" also accepts "LEVEL_COLLISION", so
    /// whoever tells formats apart asks for the longest name first. Size and version are not looked at.
    /// </summary>
    internal static bool IsAccepted(BinaryStream stream, string format)
    {
        if (stream.binary!.Length < 6 + 2 * format.Length) return false;
        stream.TakeUInt32();
        stream.TakeInt16();
        foreach (var unit in format)
            if (stream.TakeChar() != unit || unit == 0) return false;
        return true;
    }
}
