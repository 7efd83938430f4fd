using System.Security.Cryptography;
using System.Text;

namespace Zarvo.Server;

/// <summary>Makes random values that nobody can guess, and the hashes under which they are stored.</summary>
static class Secret
{
    const int PasswordRounds = 600_000;

    /// <summary>128 random bits as text.</summary>
    public static string New() => RandomNumberGenerator.GetHexString(32, lowercase: true);

    public static byte[] Hash(string? secret) => SHA256.HashData(Encoding.UTF8.GetBytes(secret ?? ""));

    public static bool Matches(byte[] hash, string? secret) => CryptographicOperations.FixedTimeEquals(hash, Hash(secret));

    /// <summary>Hashes a password. This is slow on purpose, so it must not run on the writing thread.</summary>
    public static byte[] HashPassword(string password, byte[] salt) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, PasswordRounds, HashAlgorithmName.SHA256, 32);
}
