using multiplay.debug;

namespace kx.core.file;

/// <summary>Walks a tagged container and hands every element to the reader of its format.</summary>
public sealed class BinaryImporter
{
    /// <summary>Reads the payload of one element, exactly to its end. Returning false ends the import.</summary>
    public delegate bool OnReadElement(short tag, BinaryStream stream);

    public bool ImportBinary(string format, byte[] binary, OnReadElement read_callback)
    {
        Debug.Assert(binary != null && read_callback != null, "invalid variables");
        var stream = new BinaryStream();
        stream.SetBinary(binary);
        if (!Header.IsAccepted(stream, format)) return false;
        // Reads to the end of the bytes, whatever size the head states.
        while (stream.position < binary.Length)
            if (!read_callback(stream.TakeInt16(), stream)) return false;
        return true;
    }
}
