namespace gif;

/// <summary>
/// The compression of GIF: runs of indices that came before are written as one code of 9 to 12 bits. Decoders build the same table
/// one entry later, which is why the codes grow before an entry is added.
/// </summary>
static class LZWEncoder
{
    const int kMaxBits = 12, kMaxCodes = 1 << kMaxBits, kMaxBlock = 254;
    const int kSlots = 8192;

    public static void Write(Stream stream, ReadOnlySpan<byte> indices, int colorDepth)
    {
        int clear = 1 << colorDepth, end = clear + 1, free = clear + 2, bits = colorDepth + 1;
        // A hash table: a key is a run with the index that follows it, its value the code for both.
        Span<int> keys = new int[kSlots];
        Span<short> codes = new short[kSlots];
        Span<byte> block = stackalloc byte[kMaxBlock + 1];
        int length = 0, waiting = 0, waitingBits = 0;

        stream.WriteByte((byte)colorDepth);
        Put(clear, block);
        keys.Fill(-1);
        int run = indices[0];
        foreach (var index in indices[1..])
        {
            var key = run << 8 | index;
            var slot = (int)((uint)(key * 0x9E3779B1) >> 19);
            while (keys[slot] >= 0 && keys[slot] != key) slot = (slot + 1) % kSlots;
            if (keys[slot] == key)
            {
                run = codes[slot];
                continue;
            }
            Put(run, block);
            run = index;
            if (free < kMaxCodes)
            {
                keys[slot] = key;
                codes[slot] = (short)free++;
            }
            else
            {
                Put(clear, block);
                keys.Fill(-1);
                free = clear + 2;
                bits = colorDepth + 1;
            }
        }
        Put(run, block);
        Put(end, block);
        if (waitingBits > 0) PutByte((byte)waiting, block);
        if (length > 0) Flush(block);
        stream.WriteByte(0);

        void Put(int code, Span<byte> block)
        {
            waiting |= code << waitingBits;
            for (waitingBits += bits; waitingBits >= 8; waitingBits -= 8, waiting >>= 8) PutByte((byte)waiting, block);
            if (free == 1 << bits && bits < kMaxBits) bits++;
        }

        void PutByte(byte value, Span<byte> block)
        {
            block[++length] = value;
            if (length == kMaxBlock) Flush(block);
        }

        void Flush(Span<byte> block)
        {
            block[0] = (byte)length;
            stream.Write(block[..(length + 1)]);
            length = 0;
        }
    }
}
