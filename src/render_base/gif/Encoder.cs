using System.Buffers.Binary;

namespace gif;

/// <summary>
/// Writes an animated GIF: <see cref="PlayEncoding"/>, each frame, <see cref="Finish"/>. All frames have the size of the first one.
/// It touches nothing but its stream, so it can work on any thread.
/// </summary>
public sealed class Encoder
{
    const int FirstFrame = 0;
    const int kColorDepth = 8;
    const byte kPalSize = 7;
    /// <summary>By this name all viewers know that an animation repeats.</summary>
    static readonly byte[] kLoopingName = "NETSCAPE2.0"u8.ToArray();

    bool _useColorTable;
    int _repeat = -1, _delay, _dispose = 1, _quality = 10;
    int _firstFrame, _width, _height;
    Stream? _stream;
    byte[]? _colorTable;
    byte[] _indexedPixels = [];
    Quantizer? _quantizer;

    /// <summary>Whether all frames use the same colours: those of <see cref="LearnColors"/>, or else of the first frame.</summary>
    public void SetUseColorTable(bool useColorTable) => _useColorTable = useColorTable;
    /// <summary>How often the animation repeats; 0 is for ever. With a negative number the file does not say.</summary>
    public void SetRepeat(int repeat) => _repeat = repeat;
    /// <summary>How long each frame is shown, in hundredths of a second. With 0 the viewer decides.</summary>
    public void SetDelay(int delay) => _delay = delay;
    public void SetDispose(int dispose) => _dispose = dispose;
    /// <summary>1 looks at the most pixels to find the colours; higher numbers are faster.</summary>
    public void SetQuality(int quality) => _quality = Math.Max(1, quality);

    public bool PlayEncoding(Stream? stream)
    {
        if (stream == null) Log.InvalidVariable("stream");
        _stream = stream;
        _stream.Write("GIF89a"u8);
        return true;
    }

    /// <summary>Chooses the colours for these pixels of four bytes each.</summary>
    public void LearnColors(byte[] pixels)
    {
        _quantizer = new(pixels, pixels.Length / 4, _quality);
        _colorTable = _quantizer.Process();
    }

    public bool AddFrame(Frame? frame)
    {
        var pixels = frame?.GetPixels();
        if (frame == null || pixels == null) Log.InvalidVariable("frame");
        if (_stream == null) Log.InvalidOperation("not called PlayEncoding()");
        var isFirst = _firstFrame == FirstFrame;
        if (isFirst)
        {
            _width = frame.GetWidth();
            _height = frame.GetHeight();
        }
        else if ((_width, _height) != (frame.GetWidth(), frame.GetHeight()))
        {
            Log.InvalidVariable("frame");
        }

        if (_quantizer == null || !_useColorTable) LearnColors(pixels);
        if (isFirst) WriteScreen();
        WriteFrameHeader(hasColorTable: !isFirst && !_useColorTable);
        Index(pixels);
        LZWEncoder.Write(_stream, _indexedPixels, kColorDepth);
        _firstFrame++;
        return true;
    }

    /// <summary>Writes the end of the file. The encoder can then be used for another stream.</summary>
    public bool Finish()
    {
        if (_stream == null) Log.InvalidOperation("not called PlayEncoding()");
        _stream.WriteByte((byte)';');
        _stream.Flush();
        _stream = null;
        _colorTable = null;
        _quantizer = null;
        _firstFrame = FirstFrame;
        return true;
    }

    void Index(byte[] pixels)
    {
        if (_indexedPixels.Length != pixels.Length / 4) _indexedPixels = new byte[pixels.Length / 4];
        for (var i = 0; i < _indexedPixels.Length; i++)
            _indexedPixels[i] = (byte)_quantizer!.Map(pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 2]);
    }

    void WriteScreen()
    {
        WriteShort(_width);
        WriteShort(_height);
        _stream!.Write([0xF0 | kPalSize, 0, 0]);
        _stream.Write(_colorTable);
        if (_repeat < 0) return;
        _stream.Write([0x21, 0xFF, (byte)kLoopingName.Length]);
        _stream.Write(kLoopingName);
        _stream.Write([3, 1]);
        WriteShort(_repeat);
        _stream.WriteByte(0);
    }

    void WriteFrameHeader(bool hasColorTable)
    {
        var packed = _dispose >= 0 ? (_dispose & 7) << 2 : 0;
        _stream!.Write([0x21, 0xF9, 4, (byte)packed]);
        WriteShort(_delay);
        // Nothing is transparent.
        _stream.Write([0, 0]);
        _stream.Write([0x2C, 0, 0, 0, 0]);
        WriteShort(_width);
        WriteShort(_height);
        _stream.WriteByte(hasColorTable ? (byte)(0x80 | kPalSize) : (byte)0);
        if (hasColorTable) _stream.Write(_colorTable);
    }

    void WriteShort(int value)
    {
        Span<byte> bytes = stackalloc byte[2];
        BinaryPrimitives.WriteUInt16LittleEndian(bytes, (ushort)value);
        _stream!.Write(bytes);
    }
}
