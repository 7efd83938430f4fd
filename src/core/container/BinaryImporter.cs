using kx.core;
using kx.core.file;

namespace com.file;

/// <summary>Walks a tagged container and hands every element to the reader of its format.</summary>
public sealed class BinaryImporter
{
    /// <summary>Must consume exactly the payload at which the stream stands; false ends the import.</summary>
    public delegate bool OnReadElement(short tag, BinaryStream stream);

    public bool ImportBinary(string format, byte[] binary, OnReadElement read_callback)
    {
        Morsk.Assert(binary != null && read_callback != null, "invalid variables");
        return new kx.core.file.BinaryImporter().ImportBinary(format, binary, read_callback.Invoke);
    }

    /// <summary>True also when the stored name goes on after <paramref name="format"/>.</summary>
    public bool CheckImportHeader(byte[]? binary, string? format)
    {
        if (binary == null || string.IsNullOrEmpty(format)) return false;
        var stream = new BinaryStream();
        stream.SetBinary(binary);
        return Header.IsAccepted(stream, format);
    }
}
