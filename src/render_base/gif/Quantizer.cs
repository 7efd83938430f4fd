namespace gif;

/// <summary>
/// Finds 256 colours for a picture with the published NeuQuant algorithm by Anthony Dekker: a row of neurons, each a colour, is
/// drawn towards samples of the picture, the nearest neuron most and its neighbours less and less. Its arithmetic on bytes is kept,
/// but counts pixels here.
/// </summary>
public sealed class Quantizer
{
    const int netsize = 256, maxnetpos = netsize - 1;
    const int prime1 = 499, prime2 = 491, prime3 = 487, prime4 = 503;
    const int minpicturebytes = 3 * prime4;
    const int ncycles = 100;

    // Colours have 4 more bits than bytes have.
    const int netbiasshift = 4;

    // How often each neuron wins, and how much that speaks against it.
    const int intbiasshift = 16, intbias = 1 << intbiasshift;
    const int gammashift = 10, betashift = 10, beta = intbias >> betashift, betagamma = intbias << (gammashift - betashift);

    // How far from the winner neurons follow, and how fast that shrinks.
    const int initrad = netsize >> 3, radiusbiasshift = 6, initradius = initrad << radiusbiasshift, radiusdec = 30;

    // How much they follow.
    const int alphabiasshift = 10, initalpha = 1 << alphabiasshift;
    const int radbiasshift = 8, radbias = 1 << radbiasshift, alpharadbias = 1 << (alphabiasshift + radbiasshift);

    readonly byte[] thepicture;
    readonly int lengthcount, samplefac;

    // One entry for each neuron. First, second and third are red, green and blue.
    readonly int[] first = new int[netsize], second = new int[netsize], third = new int[netsize];
    readonly int[] bias = new int[netsize], freq = new int[netsize];
    readonly int[] radpower = new int[initrad];

    // For the search: numbers in the order of the second colour, and where each of its values begins.
    readonly int[] order = new int[netsize], netindex = new int[256];

    // Colours met lately with their index in the low byte, each in the place of its hash. An empty place reads as black with index 0,
    // so only black's own place, the first, has to know better.
    readonly uint[] met = new uint[1 << 16];

    /// <param name="thepic">Four bytes for each pixel.</param>
    /// <param name="len">How many pixels.</param>
    /// <param name="sample">1 looks at the most pixels; higher numbers are faster.</param>
    public Quantizer(byte[] thepic, int len, int sample)
    {
        thepicture = thepic;
        lengthcount = len;
        samplefac = len < minpicturebytes ? 1 : sample;
        for (var i = 0; i < netsize; i++)
        {
            first[i] = second[i] = third[i] = (i << (netbiasshift + 8)) / netsize;
            freq[i] = intbias / netsize;
        }
    }

    /// <summary>The palette: red, green and blue of each index.</summary>
    public byte[] Process()
    {
        Learn();
        var palette = new byte[netsize * 3];
        for (var i = 0; i < netsize; i++)
        {
            palette[i * 3] = (byte)(first[i] >>= netbiasshift);
            palette[i * 3 + 1] = (byte)(second[i] >>= netbiasshift);
            palette[i * 3 + 2] = (byte)(third[i] >>= netbiasshift);
        }
        BuildIndex();
        met[0] = (uint)Search(0, 0, 0);
        return palette;
    }

    /// <summary>The index of the nearest colour. The arguments are named as published; here they are red, green and blue.</summary>
    public int Map(int b, int g, int r)
    {
        var colour = (uint)(b << 16 | g << 8 | r);
        ref var known = ref met[colour * 0x9E3779B1 >> 16];
        if (known >> 8 != colour) known = colour << 8 | (uint)Search(b, g, r);
        return (int)(known & 0xFF);
    }

    void Learn()
    {
        var alphadec = 30 + (samplefac - 1) / 3;
        var samplepixels = lengthcount / (3 * samplefac);
        var delta = Math.Max(1, samplepixels / ncycles);
        int alpha = initalpha, radius = initradius;
        var rad = SetRadius(alpha, radius);
        var step = 3 * GetStride();
        var pixel = 0;
        for (var i = 1; i <= samplepixels; i++)
        {
            int b = thepicture[pixel * 4] << netbiasshift, g = thepicture[pixel * 4 + 1] << netbiasshift,
                r = thepicture[pixel * 4 + 2] << netbiasshift;
            var winner = Contest(b, g, r);
            Move(winner, alpha, initalpha, b, g, r);
            for (var distance = 1; distance < rad; distance++)
            {
                if (winner + distance < netsize) Move(winner + distance, radpower[distance], alpharadbias, b, g, r);
                if (winner - distance >= 0) Move(winner - distance, radpower[distance], alpharadbias, b, g, r);
            }

            pixel += step;
            if (pixel >= lengthcount) pixel -= lengthcount;
            if (i % delta != 0) continue;
            alpha -= alpha / alphadec;
            radius -= radius / radiusdec;
            rad = SetRadius(alpha, radius);
        }
    }

    int GetStride() =>
        lengthcount < minpicturebytes ? 1
        : lengthcount % prime1 != 0 ? prime1
        : lengthcount % prime2 != 0 ? prime2
        : lengthcount % prime3 != 0 ? prime3
        : prime4;

    int SetRadius(int alpha, int radius)
    {
        var rad = radius >> radiusbiasshift;
        if (rad <= 1) return 0;
        for (var i = 0; i < rad; i++) radpower[i] = alpha * ((rad * rad - i * i) * radbias / (rad * rad));
        return rad;
    }

    /// <summary>Finds the nearest neuron, with a handicap for those that win often.</summary>
    int Contest(int b, int g, int r)
    {
        int bestd = int.MaxValue, bestbiasd = int.MaxValue, bestpos = 0, bestbiaspos = 0;
        for (var i = 0; i < netsize; i++)
        {
            var dist = Math.Abs(first[i] - b) + Math.Abs(second[i] - g) + Math.Abs(third[i] - r);
            if (dist < bestd)
            {
                bestd = dist;
                bestpos = i;
            }
            var biasdist = dist - (bias[i] >> (intbiasshift - netbiasshift));
            if (biasdist < bestbiasd)
            {
                bestbiasd = biasdist;
                bestbiaspos = i;
            }
            var betafreq = freq[i] >> betashift;
            freq[i] -= betafreq;
            bias[i] += betafreq << gammashift;
        }
        freq[bestpos] += beta;
        bias[bestpos] -= betagamma;
        return bestbiaspos;
    }

    void Move(int i, int power, int whole, int b, int g, int r)
    {
        first[i] -= power * (first[i] - b) / whole;
        second[i] -= power * (second[i] - g) / whole;
        third[i] -= power * (third[i] - r) / whole;
    }

    void BuildIndex()
    {
        for (var i = 0; i < netsize; i++) order[i] = i;
        int previouscol = 0, startpos = 0;
        for (var i = 0; i < netsize; i++)
        {
            var small = i;
            for (var j = i + 1; j < netsize; j++)
                if (second[order[j]] < second[order[small]]) small = j;
            (order[i], order[small]) = (order[small], order[i]);
            var value = second[order[i]];
            if (value == previouscol) continue;
            netindex[previouscol] = (startpos + i) >> 1;
            for (var j = previouscol + 1; j < value; j++) netindex[j] = i;
            previouscol = value;
            startpos = i;
        }
        netindex[previouscol] = (startpos + maxnetpos) >> 1;
        for (var j = previouscol + 1; j < 256; j++) netindex[j] = maxnetpos;
    }

    int Search(int b, int g, int r)
    {
        int bestd = 1000, best = 0;
        for (int up = netindex[g], down = up - 1; up < netsize || down >= 0;)
        {
            if (up < netsize)
            {
                if (second[order[up]] - g >= bestd) up = netsize;
                else Try(order[up++]);
            }
            if (down >= 0)
            {
                if (g - second[order[down]] >= bestd) down = -1;
                else Try(order[down--]);
            }
        }
        return best;

        void Try(int i)
        {
            var dist = Math.Abs(second[i] - g) + Math.Abs(first[i] - b) + Math.Abs(third[i] - r);
            if (dist < bestd)
            {
                bestd = dist;
                best = i;
            }
        }
    }
}
