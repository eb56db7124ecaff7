using Harborside.Protocol;
using Harborside.Server;

namespace Harborside.Game.Tests.Backend;

public sealed class RankIndexTests
{
    /// <summary>The scores have all sizes. Some are equal, some change, and some are deleted with their accounts.</summary>
    [Fact]
    public void Rank_equals_the_number_of_better_scores_after_many_changes()
    {
        using var server = new TestServer();
        var (scores, random, totals) = (new ScoresTable(server.Database), new Random(1), new Dictionary<string, long>());
        server.Database.Change(() =>
        {
            for (var change = 0; change < 2000; change++)
            {
                var user = $"player {random.Next(200)}";
                if (random.Next(4) == 0)
                {
                    server.Database.Write("DELETE FROM accounts WHERE id = $1", user);
                    totals.Remove(user);
                    continue;
                }
                server.Database.Write("INSERT OR IGNORE INTO accounts (id, name, created, secret) VALUES ($1, $1, 0, $1)", user);
                totals[user] = random.Next(4) == 0 ? 7 : random.NextInt64(long.MinValue, long.MaxValue) >> random.Next(64);
                scores.Set(new SimpleLeaderboardsEntry { UserId = user, TotalScore = totals[user] });
            }
        });
        foreach (var score in totals.Values.Concat([long.MinValue, -1, 0, long.MaxValue]))
            Assert.Equal(totals.Values.Count(total => total > score), scores.CountAbove(score));
        server.Database.Write("DELETE FROM accounts");
        Assert.Empty(server.Database.Read("SELECT 1 FROM scores_ladder", _ => true));
    }
}
