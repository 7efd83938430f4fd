using System.Text;
using Org.BouncyCastle.Crypto.Engines;
using Org.BouncyCastle.Crypto.Modes;
using Org.BouncyCastle.Crypto.Parameters;

namespace kx.core;

/// <summary>
/// The cipher of local files: Rijndael with blocks and key of 256 bits (AES has blocks of 128), chained, filled up with zeros
/// to whole blocks. Nothing tells the length of the plain text, so its readers must find its end by themselves.
/// </summary>
public static class Encryption
{
    const int blockSize_ = 256, keySize_ = 256;

    static readonly byte[] aesKey_ = Read("local files: key", keySize_);
    static readonly byte[] aesInitVector_ = Read("local files: vector", blockSize_);

    public static byte[] Encrypt(byte[] bytes)
    {
        const int block = blockSize_ / 8;
        var padded = new byte[(bytes.Length + block - 1) / block * block];
        bytes.CopyTo(padded, 0);
        return Transform(padded, true);
    }

    /// <summary>As long as the input: the plain text and up to 31 zeros. Throws when the input is no whole number of blocks.</summary>
    public static byte[] Decrypt(byte[] bytes) => Transform(bytes, false);

    /// <summary>Reads a setting whose signs are the bytes. The cipher would take a shorter key too, and be another one.</summary>
    static byte[] Read(string name, int bits)
    {
        var bytes = Encoding.UTF8.GetBytes(Settings.Get(name));
        return bytes.Length == bits / 8 ? bytes : throw new FormatException($"\"{name}\" in settings.json must have {bits / 8} plain letters.");
    }

    static byte[] Transform(byte[] bytes, bool encrypts)
    {
        var cipher = new CbcBlockCipher(new RijndaelEngine(blockSize_));
        cipher.Init(encrypts, new ParametersWithIV(new KeyParameter(aesKey_), aesInitVector_));
        var result = new byte[bytes.Length];
        for (var i = 0; i < bytes.Length; i += cipher.GetBlockSize()) cipher.ProcessBlock(bytes, i, result, i);
        return result;
    }
}
