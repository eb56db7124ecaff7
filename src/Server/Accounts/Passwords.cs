using System.Security.Cryptography;

namespace Harborside.Server;

/// <summary>Hashes passwords for storage, and checks passwords against stored hashes.</summary>
internal static class Passwords
{
    private const int SaltBytes = 16;
    private const int HashBytes = 32;

    /// <summary>How often a hash is repeated, which makes guessing slow. Only tests change it.</summary>
    internal static int Iterations { get; set; } = 210_000;

    public static (byte[] Salt, byte[] Hash) Hash(string password)
    {
        var salt = RandomNumberGenerator.GetBytes(SaltBytes);
        return (salt, Hash(password, salt));
    }

    public static bool IsRight(string password, byte[] salt, byte[] hash) => CryptographicOperations.FixedTimeEquals(Hash(password, salt), hash);

    private static byte[] Hash(string password, byte[] salt) => Rfc2898DeriveBytes.Pbkdf2(password, salt, Iterations, HashAlgorithmName.SHA512, HashBytes);
}
