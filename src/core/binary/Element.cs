namespace kx.core.file.element;

public interface IElement
{
    /// <summary>The size of tag and payload in bytes; false when there is no value to write.</summary>
    bool GetSize(out int size);
    void WriteBinary(BinaryStream stream);
}

/// <summary>A tag with a value that knows its size and how to write itself. The value is kept by reference.</summary>
public sealed class Element<T>(short tag_, T? value_, Func<T, int> size, Action<BinaryStream, T> write) : IElement
{
    public bool GetSize(out int bytes)
    {
        bytes = value_ is null ? 0 : 2 + size(value_);
        return value_ is not null;
    }

    public void WriteBinary(BinaryStream stream)
    {
        stream.WriteInt16(tag_);
        write(stream, value_!);
    }
}
