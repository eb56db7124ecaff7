using System.Security.Cryptography;
using System.Text;
using Harborside.Game.Persistence;

namespace Harborside.Game.Backend;

/// <summary>The login of this device, and what a new one must look like.</summary>
public sealed class TavrinUtils(SecretStore secrets)
{
    public const int MinUserNameLength = 3;
    public const int MaxUserNameLength = 25;
    public const int MinPasswordLength = 5;

    private const string UsernameKey = "Username";
    private const string PasswordKey = "Password";
    private const string PlayerKey = "Player";

    private const int SecretBytes = 32;

    /// <summary>The form in which passwords leave the game.</summary>
    public static string ToHashedString(string text) => Convert.ToHexString(SHA1.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>A password that nobody has to remember.</summary>
    public static string CreateSecret() => Convert.ToHexString(RandomNumberGenerator.GetBytes(SecretBytes));

    /// <summary>Gives the key of the text that tells what is wrong; null when all is well.</summary>
    public static string? ValidateUsernamePasswordInput(string username, string password, bool isTermsAccepted) => (username, password) switch
    {
        _ when !isTermsAccepted => "tou_accept",
        ("", _) => "ACCOUNT_USERNAME_EMPTY",
        ({ Length: < MinUserNameLength or > MaxUserNameLength }, _) => "ACCOUNT_NAME_LENGTH_ERROR",
        (_, "") => "ACCOUNT_PASSWORD_EMPTY",
        (_, { Length: < MinPasswordLength }) => "ACCOUNT_PASSWORD_LENGTH_ERROR",
        _ => null,
    };

    public void SaveAccountToStorage(string username, string hashedPassword) =>
        secrets.Set((UsernameKey, username), (PasswordKey, hashedPassword));

    public (string Username, string HashedPassword) LoadAccountFromStorage() => (secrets.Get(UsernameKey), secrets.Get(PasswordKey));

    public void DeleteAccountFromStorage() => SaveAccountToStorage("", "");

    /// <summary>The server inside the game won't know him again either.</summary>
    public void ForgetPlayer() => secrets.Set((PlayerKey, ""));

    /// <summary>What the server inside the game knows its player by; it was never seen anywhere else.</summary>
    public string GetPlayerSecret()
    {
        if (secrets.Get(PlayerKey) == "")
            secrets.Set((PlayerKey, CreateSecret()));
        return secrets.Get(PlayerKey);
    }
}
