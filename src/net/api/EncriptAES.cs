using System.Security.Cryptography;
using System.Text;
using kx.core;
using Org.BouncyCastle.Crypto;
using Org.BouncyCastle.Crypto.Engines;
using Org.BouncyCastle.Crypto.Modes;
using Org.BouncyCastle.Crypto.Paddings;
using Org.BouncyCastle.Crypto.Parameters;

namespace Korvexal.Library.Cryptography;

/// <summary>A cipher over whole messages.</summary>
public interface IEncript
{
    byte[] Encrypt(byte[] binData);

    /// <summary>Returns exactly the plain bytes. Throws <see cref="CryptographicException"/> for what this cipher did not make.</summary>
    byte[] Decrypt(byte[] binData);
}

/// <summary>Rijndael in CBC mode with PKCS#7 padding and a fixed vector. Any thread may use it.</summary>
public sealed class EncriptAES(EncriptAES.Param param) : IEncript
{
    /// <summary>Vector and key as texts whose UTF-8 bytes are used; sizes in bits.</summary>
    public sealed class Param(string aesInitVector, string aesKey, int blockSize, int keySize)
    {
        public readonly string aesInitVector = aesInitVector, aesKey = aesKey;
        public readonly int blockSize = blockSize, keySize = keySize;
    }

    readonly byte[] key = Encoding.UTF8.GetBytes(param.aesKey)[..(param.keySize / 8)], vector = Encoding.UTF8.GetBytes(param.aesInitVector);

    public byte[] Encrypt(byte[] binData) => Transform(binData, encrypts: true);

    public byte[] Decrypt(byte[] binData) => Transform(binData, encrypts: false);

    byte[] Transform(byte[] bytes, bool encrypts) => param.blockSize == 128 ? TransformAes(bytes, encrypts) : TransformRijndael(bytes, encrypts);

    /// <summary>With blocks of 128 bits the cipher is AES, which the system has.</summary>
    byte[] TransformAes(byte[] bytes, bool encrypts)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        return encrypts ? aes.EncryptCbc(bytes, vector) : aes.DecryptCbc(bytes, vector);
    }

    byte[] TransformRijndael(byte[] bytes, bool encrypts)
    {
        var cipher = new PaddedBufferedBlockCipher(new CbcBlockCipher(new RijndaelEngine(param.blockSize)));
        cipher.Init(encrypts, new ParametersWithIV(new KeyParameter(key), vector));
        try { return cipher.DoFinal(bytes); }
        catch (CryptoException e) { throw new CryptographicException(e.Message, e); }
    }
}

/// <summary>The cipher with blocks of 256 bits and the key of local files.</summary>
public static class StdEncription
{
    static readonly EncriptAES standard = new(new(Settings.Get("local files: vector"), Settings.Get("local files: key"), 256, 256));

    public static IEncript GetStandardEncript() => standard;
    public static EncriptAES GetStandardAESEncript() => standard;
}
