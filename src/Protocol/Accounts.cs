using System.Text.Json.Serialization;

namespace Harborside.Protocol;

/// <summary>How a player signs in.</summary>
public enum TavrinAuthenticationType
{
    None = 0,
    UsernamePassword = 1,

    /// <summary>With a secret from the computer, without asking the player. The embedded server needs this; nothing is sent to Google.</summary>
    GooglePlay = 2,

    GameCenter = 3,
    SignInWithApple = 4,
    Facebook = 5,
}

/// <summary>The account of a signed-in player.</summary>
public sealed record MasterAccountUserData
{
    public string UserId { get; init; } = "";

    public string DisplayName { get; init; } = "";

    /// <summary>Unix seconds.</summary>
    public long CreationTimeStamp { get; init; }

    public bool MarkedAsCheater { get; init; }

    [JsonIgnore]
    public DateTime CreationDateTime => DateTimeOffset.FromUnixTimeSeconds(CreationTimeStamp).UtcDateTime;
}

/// <summary>A code that the player enters on another device to link it with this account.</summary>
public sealed record AccountLinkingCode
{
    public string Code { get; init; } = "";

    public long ExpirationUTCSeconds { get; init; }

    [JsonIgnore]
    public DateTime ExpirationDateTime => DateTimeOffset.FromUnixTimeSeconds(ExpirationUTCSeconds).UtcDateTime;
}

/// <summary>Describes the owner of a linking code.</summary>
public sealed record AccountLinkingMetadata
{
    public string DisplayName { get; init; } = "";

    public int PlayerLevel { get; init; }
}

public sealed record CreateAccountUsernamePasswordResponse : TavrinBaseAPIResponse;

public record UserAuthenticateResponse : TavrinBaseAPIResponse
{
    public string MasterAccountUserId { get; init; } = "";

    /// <summary>Identifies the player in all further requests.</summary>
    public string SessionToken { get; init; } = "";

    /// <summary>Unix seconds.</summary>
    public long SessionTokenExpirationTimeStamp { get; init; }

    public MasterAccountUserData? MasterAccountData { get; init; }
}

public sealed record UserAuthenticateUsernamePasswordResponse : UserAuthenticateResponse
{
    public string Username { get; init; } = "";
}

public sealed record UserAuthenticateGooglePlayResponse : UserAuthenticateResponse
{
    public string GooglePlayUserId { get; init; } = "";
}

public sealed record UserLinkAccountResponse : TavrinBaseAPIResponse
{
    public string SessionToken { get; init; } = "";

    public long SessionTokenExpirationTimeStamp { get; init; }

    public MasterAccountUserData? MasterAccountData { get; init; }
}

public sealed record GetMasterUserAccountResponse : TavrinBaseAPIResponse
{
    public MasterAccountUserData? MasterAccountData { get; init; }
}

public sealed record GetAccountLinkCodeResponse : TavrinBaseAPIResponse
{
    public AccountLinkingCode? LinkCode { get; init; }
}

public sealed record GetAccountLinkMetadataResponse : TavrinBaseAPIResponse
{
    public string LinkCode { get; init; } = "";

    public AccountLinkingMetadata? AccountLinkMetadata { get; init; }
}
