namespace Harborside.Protocol;

/// <summary>The older name of <see cref="AccountLinkingCode"/>.</summary>
public sealed record AccountLinkCode(string Code, long ExpirationUTCSeconds)
{
    public DateTime ExpirationDateTime => DateTimeOffset.FromUnixTimeSeconds(ExpirationUTCSeconds).UtcDateTime;
}

/// <summary>The older name of <see cref="AccountLinkingMetadata"/>.</summary>
public sealed record AccountLinkMetaData(string DisplayName, int PlayerLevel);

public sealed record GetAccountLinkCodeResponseDeprecated(AccountLinkCode? LinkCode) : TavrinBaseAPIResponse;

public sealed record GetAccountLinkMetadataResponseDeprecated(string LinkCode, AccountLinkMetaData? AccountLinkMetaData) : TavrinBaseAPIResponse;

public sealed record TavrinPostSimpleLeaderboardScoreRequest(int XPLevel, int PrimaryScore, int SecondaryScore, int TertiaryScore);

public sealed record TavrinPostSimpleLeaderboardGetAroundRequest(long TotalScore);
