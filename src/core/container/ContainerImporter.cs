using kx.core;
using kx.core.file;
using kx.core.math;

namespace com.file;

/// <summary>Walks a tagged container and hands every element to the reader of its format.</summary>
public sealed class BinaryImporter
{
    public const uint kInvalidFilesize = uint.MaxValue;
    public const short kInvalidVersion = -1;

    /// <summary>Reads the payload of one element, exactly to its end. Returning false ends the import.</summary>
    public delegate bool OnReadElement(short tag, BinaryStream stream);

    public bool ImportBinary(string format, byte[] binary, OnReadElement read_callback)
    {
        Morsk.Assert(binary != null && read_callback != null, "invalid variables");
        return new kx.core.file.BinaryImporter().ImportBinary(format, binary, read_callback.Invoke);
    }

    /// <summary>Imports data from outside. Any damage is logged and returns false instead of throwing.</summary>
    internal static bool TryImport(string format, byte[]? binary, OnReadElement read_callback)
    {
        if (binary is not { Length: > 0 }) return false;
        try
        {
            return new BinaryImporter().ImportBinary(format, binary, read_callback);
        }
        catch (Exception error)
        {
            kx.Log.Error(dna.LogChannel.kCOM, "failed to import binary: " + error.Message);
            return false;
        }
    }

    /// <summary>Whether the container's format name begins with <paramref name="format"/>.</summary>
    public bool CheckImportHeader(byte[]? binary, string? format)
    {
        if (binary == null || string.IsNullOrEmpty(format)) return false;
        var stream = new BinaryStream();
        stream.SetBinary(binary);
        return Header.IsAccepted(stream, format);
    }

    /// <summary>Reads what <see cref="BinaryExporter.AddVector3Array(short, Vector3[])"/> wrote.</summary>
    public static bool TakeVector3(BinaryStream stream, out Vector3[] vectors)
    {
        Morsk.Assert(stream != null, "fatal!!!!!!!!!");
        float[] x = stream.TakeFloatArray(), y = stream.TakeFloatArray(), z = stream.TakeFloatArray();
        Morsk.Assert(x.Length == y.Length && y.Length == z.Length, "fatal!!!!!!!!!");
        vectors = new Vector3[x.Length];
        for (var i = 0; i < x.Length; i++) vectors[i] = new(x[i], y[i], z[i]);
        return true;
    }
}
