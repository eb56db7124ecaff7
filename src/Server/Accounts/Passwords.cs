using System.Security.Cryptography;
using System.Text;

namespace Harborside.Server;

/// <summary>What is kept of a password: enough to know it again, too little to find it out.</summary>
internal static class Passwords
{
    private const int Rounds = 210_000;
    private const int SaltBytes = 16;
    private const int HashBytes = 32;

    private static readonly byte[] NobodysSalt = new byte[SaltBytes];

    public static (byte[] Salt, byte[] Hash) Hash(string password)
    {
        var salt = RandomNumberGenerator.GetBytes(SaltBytes);
        return (salt, Hash(password, salt));
    }

    public static bool IsRight(string password, byte[] salt, byte[] hash) => CryptographicOperations.FixedTimeEquals(Hash(password, salt), hash);

    /// <summary>Takes as long as a real one, so that nobody can tell which names exist.</summary>
    public static void PretendToCheck(string password) => Hash(password, NobodysSalt);

    private static byte[] Hash(string password, byte[] salt) =>
        Rfc2898DeriveBytes.Pbkdf2(Encoding.UTF8.GetBytes(password), salt, Rounds, HashAlgorithmName.SHA512, HashBytes);
}
