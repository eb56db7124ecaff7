using System.Security.Cryptography;
using System.Text;

namespace Harborside.Server;

/// <summary>Hashes passwords for storage, and checks passwords against stored hashes.</summary>
internal static class Passwords
{
    private const int SaltBytes = 16;
    private const int HashBytes = 32;

    private static readonly byte[] DummySalt = new byte[SaltBytes];
    private static readonly SemaphoreSlim FreeCores = new(MaxConcurrentChecks);

    /// <summary>How often a hash is repeated, which makes guessing slow. Only tests change it.</summary>
    internal static int Iterations { get; set; } = 210_000;

    /// <summary>Half of the processor's cores, so that the server can answer other requests meanwhile.</summary>
    public static int MaxConcurrentChecks => Math.Max(2, Environment.ProcessorCount / 2);

    public static (byte[] Salt, byte[] Hash) Hash(string password)
    {
        var salt = RandomNumberGenerator.GetBytes(SaltBytes);
        return (salt, Hash(password, salt));
    }

    public static bool IsRight(string password, byte[] salt, byte[] hash) => CryptographicOperations.FixedTimeEquals(Hash(password, salt), hash);

    /// <summary>Takes as long as <see cref="IsRight"/>, so that response times don't reveal which names exist.</summary>
    public static void PretendToCheck(string password) => Hash(password, DummySalt);

    private static byte[] Hash(string password, byte[] salt)
    {
        FreeCores.Wait();
        try
        {
            return Rfc2898DeriveBytes.Pbkdf2(Encoding.UTF8.GetBytes(password), salt, Iterations, HashAlgorithmName.SHA512, HashBytes);
        }
        finally
        {
            FreeCores.Release();
        }
    }
}
