using kx.core.file.element;
using multiplay.debug;

namespace kx.core.file;

/// <summary>Writes the tagged containers of command logs. Their elements are byte arrays only.</summary>
public sealed class BinaryExporter
{
    readonly Header header_ = new();
    List<IElement>? elements_;

    public bool Init()
    {
        Debug.Assert(elements_ == null, "do already initialized");
        elements_ = [];
        return true;
    }

    public bool SetHeader(string format, short version)
    {
        header_.format = format;
        header_.version = version;
        return true;
    }

    /// <summary>Copies the bytes, so the caller may go on using its buffer.</summary>
    public bool AddByteArray(short tag, byte[] bytes, int length)
    {
        Debug.Assert(elements_ != null && bytes != null, "not initialized");
        Debug.Assert(length >= 0 && length <= bytes.Length, "invalid variables");
        elements_.Add(new Element<byte[]>(tag, bytes[..length], value => 4 + value.Length, (stream, value) => stream.WriteByte(value)));
        return true;
    }

    public bool CreateBinary(out byte[] binary)
    {
        Debug.Assert(elements_ != null && header_.format != null, "not initialized");
        return header_.CreateBinary(elements_, out binary!);
    }
}
