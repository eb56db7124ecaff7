namespace Harborside.Protocol;

/// <summary>The public profile of a player, with the values that features of the game have added to it.</summary>
public sealed record TavrinGameProfile
{
    public string UserId { get; init; } = "";

    public string DisplayName { get; init; } = "";

    public int PlayerLevel { get; init; }

    public IReadOnlyDictionary<string, string> CustomProfileData { get; init; } = new Dictionary<string, string>();
}

public sealed record GetGameProfileDataResponse : TavrinBaseAPIResponse
{
    public TavrinGameProfile? GameProfile { get; init; }
}

public sealed record GetGameProfileDataForUsersResponse : TavrinBaseAPIResponse
{
    public IReadOnlyList<TavrinGameProfile> GameProfiles { get; init; } = [];
}

/// <summary>The islands of a player, as friends see them on a visit.</summary>
public sealed record TavrinVisitingData
{
    public string OwnerMasterAccountId { get; init; } = "";

    public string GameVersion { get; init; } = "";

    public int DataVersion { get; init; }

    public string SaveGuid { get; init; } = "";

    /// <summary>Compressed by <see cref="TavrinStringCompression"/>.</summary>
    public string VisitingDataPayloadBase64 { get; init; } = "";
}

public sealed record TavrinGetVisitingDataResponse : TavrinBaseAPIResponse
{
    public TavrinVisitingData? VisitingData { get; init; }

    public TavrinGameProfile? GameProfile { get; init; }
}

/// <summary>The profile of a player who was visited, with the counts "LikeAmount" and "UniqueVisits".</summary>
public sealed record TavrinVisitingGameProfileResponse : TavrinBaseAPIResponse
{
    public TavrinGameProfile? GameProfile { get; init; }
}
