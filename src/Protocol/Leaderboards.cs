using System.Text.Json.Serialization;

namespace Harborside.Protocol;

public enum ELeaderboardAroundMode
{
    Unknown = 0,
    FortyMaxAround = 1,
}

public enum EEventLeaderboardAroundMode
{
    Unknown = 0,
    FortyMaxAround = 1,
}

/// <summary>A player's entry in any leaderboard.</summary>
public abstract record BaseLeaderboardsEntry
{
    public string UserId { get; init; } = "";

    public string DisplayName { get; init; } = "";

    public long TotalScore { get; init; }

    /// <summary>Counted from 0.</summary>
    public long Rank { get; init; }

    public int XPLevel { get; init; }
}

/// <summary>A player's entry in the leaderboard of all players.</summary>
public sealed record SimpleLeaderboardsEntry : BaseLeaderboardsEntry
{
    public int PrimaryScore { get; init; }

    public int SecondaryScore { get; init; }

    public int TertiaryScore { get; init; }

    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public TavrinGameProfile? GameProfile { get; init; }
}

public record GetLeaderboardEntriesResponse : TavrinBaseAPIResponse
{
    public IReadOnlyList<SimpleLeaderboardsEntry> Entries { get; init; } = [];
}

public sealed record GetLeaderboardEntriesAroundResponse : GetLeaderboardEntriesResponse
{
    public ELeaderboardAroundMode ResultMode { get; init; }
}

public sealed record GetLeaderboardScoreResponse : TavrinBaseAPIResponse
{
    public SimpleLeaderboardsEntry? LeaderboardEntry { get; init; }
}

public sealed record PostLeaderboardScoreResponse : TavrinBaseAPIResponse
{
    public SimpleLeaderboardsEntry? UpdatedEntry { get; init; }
}

/// <summary>A player's entry in the leaderboard of an event.</summary>
public sealed record EventLeaderboardsEntry : BaseLeaderboardsEntry
{
    public int EventScore { get; init; }
}

public record GetEventLeaderboardEntriesResponse : TavrinBaseAPIResponse
{
    public IReadOnlyList<EventLeaderboardsEntry> Entries { get; init; } = [];
}

public sealed record GetEventLeaderboardEntriesAroundResponse : GetEventLeaderboardEntriesResponse
{
    public EEventLeaderboardAroundMode ResultMode { get; init; }
}

public sealed record PostEventLeaderboardScoreResponse : TavrinBaseAPIResponse
{
    public EventLeaderboardsEntry? UpdatedEntry { get; init; }
}

/// <summary>A player who takes part in a leaderboard, in messages between servers.</summary>
public sealed record ParticipatingLeaderboardUser(string UserId, string SaveGuid);

public sealed record GetParticipatingLeaderboardUsersResponse : TavrinBaseAPIResponse
{
    public IReadOnlyList<ParticipatingLeaderboardUser> ParticipatingUsers { get; init; } = [];
}

public static class LeaderboardsUtils
{
    /// <summary>
    /// Combines three scores into the number by which leaderboards are sorted. Game and server must calculate exactly the same, even if
    /// bits are lost.
    /// </summary>
    public static long CalcTotalScore(int primary, int secondary, int tertiary) =>
        ((long)primary << 42) | (uint)(secondary << 21) | (uint)tertiary;
}
