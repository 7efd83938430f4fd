using System.Security.Cryptography;
using System.Text;

namespace Vyl.Logger;

/// <summary>Turns a message into one line that only the holder of the private key can read: "#$" and Base64 for each RSA block.</summary>
public sealed class RSACrypto
{
    const string ENCRYPT_DATA_SPLITTER = "#$";
    /// <summary>Bytes of each block that the PKCS#1 v1.5 padding takes.</summary>
    const int kPadding = 11;

    readonly RSA csp = RSA.Create();
    readonly bool hasPrivateKey;

    /// <summary>Throws <see cref="CryptographicException"/> for a text that is no key.</summary>
    public RSACrypto(string xmlKey)
    {
        csp.FromXmlString(xmlKey);
        hasPrivateKey = xmlKey.Contains("<D>", StringComparison.Ordinal);
    }

    public int EncryptBlockSize => csp.KeySize / 8 - kPadding;

    public string Encrypt(string text) => string.Concat(Encoding.UTF8.GetBytes(text).Chunk(EncryptBlockSize)
        .Select(block => ENCRYPT_DATA_SPLITTER + Convert.ToBase64String(csp.Encrypt(block, RSAEncryptionPadding.Pkcs1))));

    /// <summary>The blocks are joined before they are decoded, since a character may lie across two.</summary>
    public string Decrypt(string text)
    {
        if (!hasPrivateKey) throw new CryptographicException("復号化するためには秘密鍵が必要です");
        var blocks = text.Split(ENCRYPT_DATA_SPLITTER, StringSplitOptions.RemoveEmptyEntries);
        return Encoding.UTF8.GetString([.. blocks.SelectMany(block => csp.Decrypt(Convert.FromBase64String(block), RSAEncryptionPadding.Pkcs1))]);
    }
}
