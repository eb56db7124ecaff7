using System.Security.Cryptography;

namespace Harborside.Server;

/// <summary>Creates random codes that players read, tell others and type.</summary>
internal static class ReadableCode
{
    // Without letters and digits that look alike.
    private const string Characters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";

    public static string Create(int length) => RandomNumberGenerator.GetString(Characters, length);
}
