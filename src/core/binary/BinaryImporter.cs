using multiplay.debug;

namespace kx.core.file;

/// <summary>Walks a tagged container and hands every element to the reader of its format.</summary>
public sealed class BinaryImporter
{
    /// <summary>Must consume exactly the payload at which the stream stands; false ends the import.</summary>
    public delegate bool OnReadElement(short tag, BinaryStream stream);

    public bool ImportBinary(string format, byte[] binary, OnReadElement read_callback)
    {
        Debug.Assert(binary != null && read_callback != null, "invalid variables");
        var stream = new BinaryStream();
        stream.SetBinary(binary);
        if (!Header.IsAccepted(stream, format)) return false;
        // The length of the bytes counts, not the stored size.
        while (stream.position < binary.Length)
            if (!read_callback(stream.TakeInt16(), stream)) return false;
        return true;
    }
}
