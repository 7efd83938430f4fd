/*
 * Spoils byte arrays for the tests of damaged input. Three draws in ten cut, drop or repeat a
 * piece, and the others overwrite one to three places in a copy, so the caller's array stays
 * intact.
 */
namespace Zarvo.Tests.trials;

static class Damage
{
    static readonly byte[][] edges = [[0, 0, 0, 0], [255, 255, 255, 255], [255, 255, 255, 127], [0, 0, 0, 128], [0, 0, 248, 127]];

    /// <summary>Returns a damaged copy: cut off, with a piece missing or added, or with a few wrong bits, bytes or numbers.</summary>
    public static byte[] Damaged(this Random random, byte[] sound)
    {
        // The input needs at least one byte.
        var at = random.Next(sound.Length);
        // A piece has 1 to 15 bytes, fewer at the end: from 95 of 100, at most 5.
        var end = Math.Min(sound.Length, at + random.Next(1, 16));
        switch (random.Next(10))
        {
            case 0: return sound[..at];
            case 1: return [.. sound[..at], .. sound[end..]];
            case 2: return [.. sound[..end], .. sound[at..]];
        }
        byte[] copy = [.. sound];
        for (var wounds = random.Next(1, 4); wounds > 0; wounds--)
        {
            at = random.Next(copy.Length);
            if (random.Chance(0.4)) copy[at] ^= (byte)(1 << random.Next(8));
            else if (random.Chance(0.5)) copy[at] = (byte)random.Next(256);
            else random.OneOf(edges).AsSpan(0, Math.Min(4, copy.Length - at)).CopyTo(copy.AsSpan(at));
        }
        return copy;
    }
}
