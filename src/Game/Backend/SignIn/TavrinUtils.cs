using System.Security.Cryptography;
using System.Text;
using Harborside.Game.Persistence;

namespace Harborside.Game.Backend;

public static class SecurityUtils
{
    /// <summary>Hashes a password. The game only sends and stores the hash.</summary>
    public static string ToHashedString(string text) => Convert.ToHexString(SHA1.HashData(Encoding.UTF8.GetBytes(text)));
}

/// <summary>Stores the login of this device, and checks new names and passwords.</summary>
public sealed class TavrinUtils(SecretStore secrets)
{
    public const int MinUserNameLength = 3;
    public const int MaxUserNameLength = 25;
    public const int MinPasswordLength = 5;

    /// <summary>
    /// How many letters can be typed into a field for a name: more than a name has, so that a message explains the limit, but no more than fit into the field.
    /// </summary>
    public const int MaxTypedUserNameLength = 30;

    private const string UsernameKey = "Username";
    private const string PasswordKey = "Password";
    private const string PlayerKey = "Player";

    private const int SecretBytes = 32;

    /// <summary>Returns the key of the text that explains what is wrong; null if everything is valid.</summary>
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

    /// <summary>Deletes the secret by which the embedded server recognises the player.</summary>
    public void ForgetPlayer() => secrets.Set((PlayerKey, ""));

    /// <summary>The secret by which the embedded server recognises the player. It is created at the first call, and never leaves this device.</summary>
    public string GetPlayerSecret()
    {
        if (secrets.Get(PlayerKey) == "")
            secrets.Set((PlayerKey, Convert.ToHexString(RandomNumberGenerator.GetBytes(SecretBytes))));
        return secrets.Get(PlayerKey);
    }
}
