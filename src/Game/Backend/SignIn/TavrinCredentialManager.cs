using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>What the server gave a player who signed in. Whoever has it can act as him until it ends.</summary>
public sealed record TavrinAuthenticationToken(string Token, DateTimeOffset TokenExpirationDate)
{
    public bool IsValid => !string.IsNullOrWhiteSpace(Token) && TokenExpirationDate > AntiCheatDateTime.UtcNow;

    public static TavrinAuthenticationToken Create(string token, long expiration) => new(token, DateTimeOffset.FromUnixTimeSeconds(expiration));

    // A token must not get into a log.
    public override string ToString() => nameof(TavrinAuthenticationToken);
}

/// <summary>Who is signed in, and how.</summary>
public sealed record TavrinAuthenticationData(TavrinAuthenticationType AuthenticationType, string MasterAccountId);

/// <summary>Holds the session, in memory only: every start signs in anew.</summary>
public sealed class TavrinCredentialManager
{
    public TavrinAuthenticationToken? AuthenticationToken { get; private set; }

    public TavrinAuthenticationData? CurrentAuthenticationData { get; private set; }

    public bool IsAuthenticated => AuthenticationToken is { IsValid: true };

    public void SetAuthenticated(TavrinAuthenticationToken? token, TavrinAuthenticationData? data) =>
        (AuthenticationToken, CurrentAuthenticationData) = (token, data);

    public void RemoveAllAuthentication() => SetAuthenticated(null, null);
}
