using System.Collections.ObjectModel;
using System.Diagnostics.CodeAnalysis;

namespace Harborside.Protocol;

/// <summary>The public profile of a player, with the values that features of the game have added to it.</summary>
public sealed record TavrinGameProfile : IStringDictionaryReader
{
    public string UserId { get; init; } = "";

    [AllowNull]
    public string DisplayName { get; init => field = value ?? ""; } = "";

    public int PlayerLevel { get; init; }

    [AllowNull]
    public IReadOnlyDictionary<string, string> CustomProfileData { get; init => field = value ?? ReadOnlyDictionary<string, string>.Empty; } =
        ReadOnlyDictionary<string, string>.Empty;

    public bool TryGetString(string key, out string text) => CustomProfileData.TryGetValue(key, out text!);
}

/// <summary>What the server adds to the profiles of players who can be visited.</summary>
public static class VisitingGameProfileData
{
    public const string LikesKey = "LikeAmount", VisitsKey = "UniqueVisits", DataVersionKey = "Visiting_DataVersion";

    public static int GetVisitingLikeAmount(TavrinGameProfile profile) => profile.GetInt(LikesKey, 0);

    /// <summary>How many players have visited this one.</summary>
    public static int GetVisitingUniqueVisitsAmount(TavrinGameProfile profile) => profile.GetInt(VisitsKey, 0);

    /// <summary>The version of the islands that visitors see; -1 if the player has none yet.</summary>
    public static int GetVisitingDataVersion(TavrinGameProfile profile) => profile.GetInt(DataVersionKey, -1);

    public static bool HasVisitingData(TavrinGameProfile profile) => GetVisitingDataVersion(profile) >= 0;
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
