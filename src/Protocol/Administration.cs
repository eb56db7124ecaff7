using System.Text.Json.Serialization;

namespace Harborside.Protocol;

/// <summary>States when one account was linked to another.</summary>
public sealed record AccountLinkMetadata
{
    public string LinkedAccountId { get; init; } = "";

    /// <summary>Unix seconds.</summary>
    public long LinkedAtTimestamp { get; init; }

    /// <summary>Unix seconds; 0 while the accounts are linked.</summary>
    public long UnlinkedAtTimestamp { get; init; }

    [JsonIgnore]
    public DateTime LinkedAtDateTime => DateTimeOffset.FromUnixTimeSeconds(LinkedAtTimestamp).UtcDateTime;

    [JsonIgnore]
    public DateTime UnlinkedAtDateTime => DateTimeOffset.FromUnixTimeSeconds(UnlinkedAtTimestamp).UtcDateTime;
}

/// <summary>An account as administrators see it.</summary>
public sealed record MasterAccountMetadata
{
    public string UserId { get; init; } = "";

    public string DisplayName { get; init; } = "";

    /// <summary>Unix seconds.</summary>
    public long CreationTimeStamp { get; init; }

    /// <summary>Unix seconds; 0 if the account isn't deleted.</summary>
    public long DeletionTimeStamp { get; init; }

    public bool IsDeleted { get; init; }

    public bool MarkedAsCheater { get; init; }

    public bool HasUsernamePasswordAuth { get; init; }

    public bool HasGooglePlayAuth { get; init; }

    public bool HasGameCenterAuth { get; init; }

    public bool HasAccountLinks { get; init; }

    public bool IsAdmin { get; init; }

    /// <summary>The account to which this one is linked, by the id of the game.</summary>
    public IReadOnlyDictionary<string, AccountLinkMetadata> LinkedToAccounts { get; init; } = new Dictionary<string, AccountLinkMetadata>();

    /// <summary>The accounts that are linked to this one, by the id of the game.</summary>
    public IReadOnlyDictionary<string, IReadOnlyList<AccountLinkMetadata>> LinkedFromAccounts { get; init; } =
        new Dictionary<string, IReadOnlyList<AccountLinkMetadata>>();

    [JsonIgnore]
    public DateTime CreationDateTime => DateTimeOffset.FromUnixTimeSeconds(CreationTimeStamp).UtcDateTime;

    [JsonIgnore]
    public DateTime DeletionDateTime => DateTimeOffset.FromUnixTimeSeconds(DeletionTimeStamp).UtcDateTime;
}

public sealed record GetMasterAccountMetadataResponse : TavrinBaseAPIResponse
{
    public MasterAccountMetadata? MasterAccountMetadata { get; init; }
}

public sealed record GetMasterAccountsMetadataResponse : TavrinBaseAPIResponse
{
    public MasterAccountMetadata? RequestedMasterAccountMetadata { get; init; }

    public IReadOnlyList<MasterAccountMetadata> RelatedMasterAccounts { get; init; } = [];
}
