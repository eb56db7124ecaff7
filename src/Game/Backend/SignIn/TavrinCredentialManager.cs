using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>The token of a session. It must stay secret, because every program that has it can act as the player until it expires.</summary>
public sealed record TavrinAuthenticationToken(string Token, DateTimeOffset TokenExpirationDate)
{
    public bool IsValid => !string.IsNullOrWhiteSpace(Token) && TokenExpirationDate > AntiCheatDateTime.UtcNow;

    public static TavrinAuthenticationToken Create(string token, long expiration) => new(token, DateTimeOffset.FromUnixTimeSeconds(expiration));

    // A token must not get into a log.
    public override string ToString() => nameof(TavrinAuthenticationToken);
}

/// <summary>The account that is signed in, and the way in which the player has signed in.</summary>
public abstract record TavrinAuthenticationDataBase(string MasterAccountId)
{
    public abstract TavrinAuthenticationType AuthenticationType { get; }
}

public sealed record TavrinUsernamePasswordAuthData(string MasterAccountId, string Username) : TavrinAuthenticationDataBase(MasterAccountId)
{
    public override TavrinAuthenticationType AuthenticationType => TavrinAuthenticationType.UsernamePassword;
}

public sealed record TavrinGooglePlayAuthData(string MasterAccountId, string GooglePlayUserId) : TavrinAuthenticationDataBase(MasterAccountId)
{
    public override TavrinAuthenticationType AuthenticationType => TavrinAuthenticationType.GooglePlay;
}

/// <summary>Stores the session, only in memory: the game signs in again at each start.</summary>
public sealed class TavrinCredentialManager
{
    public TavrinAuthenticationToken? AuthenticationToken { get; private set; }

    public TavrinAuthenticationDataBase? CurrentAuthenticationData { get; private set; }

    public TavrinAuthenticationType CurrentAuthenticationType => CurrentAuthenticationData?.AuthenticationType ?? TavrinAuthenticationType.None;

    public bool HasValidSessionToken => AuthenticationToken is { IsValid: true };

    public bool IsAuthenticated => HasValidSessionToken;

    public void SetAuthenticated(TavrinAuthenticationToken? token, TavrinAuthenticationDataBase? data) =>
        (AuthenticationToken, CurrentAuthenticationData) = (token, data);

    public void RemoveAllAuthentication() => SetAuthenticated(null, null);
}
