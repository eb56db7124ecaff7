using Harborside.Game.Persistence;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>A player's rank and scores in the leaderboard.</summary>
/// <param name="Rank">The rank; the best player has 0.</param>
/// <param name="PrimaryScore">The number of different kinds of buildings that the player has upgraded to the highest level.</param>
/// <param name="SecondaryScore">The number of all buildings that the player has upgraded to the highest level.</param>
/// <param name="TertiaryScore">The number of employees in the player's towns.</param>
public sealed record LeaderboardEntry(
    string DisplayName, string UserId, long Rank, int XPLevel, int PrimaryScore, int SecondaryScore, int TertiaryScore) : IStorable
{
    private const string DisplayNameKey = "displayName", UserIdKey = "userId", TotalScoreKey = "totalScore", RankKey = "rank";
    private const string XPLevelKey = "xpLevel", PrimaryKey = "primary", SecondaryKey = "secondary", TertiaryKey = "tertiary";

    public LeaderboardEntry(StorageDictionary storage)
        : this(
            storage.Get(DisplayNameKey, ""),
            storage.Get(UserIdKey, ""),
            storage.Get(RankKey, long.MaxValue),
            storage.Get(XPLevelKey, 0),
            storage.Get(PrimaryKey, 0),
            storage.Get(SecondaryKey, 0),
            storage.Get(TertiaryKey, 0))
    {
    }

    public LeaderboardEntry(SimpleLeaderboardsEntry entry)
        : this(
            entry.DisplayName, entry.UserId, entry.Rank, entry.XPLevel, entry.PrimaryScore, entry.SecondaryScore, entry.TertiaryScore)
    {
    }

    /// <summary>The three scores combined into one number, by which the leaderboard is sorted.</summary>
    public long TotalScore => LeaderboardsUtils.CalcTotalScore(PrimaryScore, SecondaryScore, TertiaryScore);

    /// <summary>The rank for a text of its own, beginning with 1, such as "#156".</summary>
    public ILocalizedString LocalizedRank => Localization.Format(Localization.Key("leaderboard_rank"), Localization.Integer(Rank + 1));

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set(DisplayNameKey, DisplayName);
        storage.Set(UserIdKey, UserId);
        storage.Set(TotalScoreKey, TotalScore);
        storage.Set(RankKey, Rank);
        storage.Set(XPLevelKey, XPLevel);
        storage.Set(PrimaryKey, PrimaryScore);
        storage.Set(SecondaryKey, SecondaryScore);
        storage.Set(TertiaryKey, TertiaryScore);
        return storage;
    }
}
