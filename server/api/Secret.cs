using System.Security.Cryptography;
using System.Text;

namespace Zarvo.Server;

/// <summary>Values that nobody can guess, and the hashes in which they are stored.</summary>
static class Secret
{
    const int PasswordRounds = 600_000;

    /// <summary>128 random bits as text.</summary>
    public static string New() => RandomNumberGenerator.GetHexString(32, lowercase: true);

    public static byte[] Hash(string? secret) => SHA256.HashData(Encoding.UTF8.GetBytes(secret ?? ""));

    public static bool Matches(byte[] hash, string? secret) => CryptographicOperations.FixedTimeEquals(hash, Hash(secret));

    /// <summary>Slow on purpose: keep it off the writing thread.</summary>
    public static byte[] HashPassword(string password, byte[] salt) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, PasswordRounds, HashAlgorithmName.SHA256, 32);
}
