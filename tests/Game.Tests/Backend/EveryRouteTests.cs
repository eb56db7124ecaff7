using System.Net;
using Harborside.Server;

namespace Harborside.Game.Tests.Backend;

/// <summary>Rules that every route of the server has to follow, including new ones.</summary>
public sealed class EveryRouteTests
{
    // Only the server that is embedded in the game accepts this way to sign in.
    private const string OnlyEmbedded = "auth/authenticateGooglePlay";

    // Recalculates the scores of all players, so its cost may grow. Only administrators can call it.
    private const string ReadsAllPlayers = "leaderboardRebuild";

    // Counting 100,000 scores in an index, which takes two milliseconds.
    private const int StepsOfRank = 20_000;

    /// <summary>The server refuses to send large responses of other routes.</summary>
    [Fact]
    public async Task Only_responses_with_saves_or_files_are_large_even_if_the_player_has_reached_all_limits()
    {
        using var client = new AllRoutesClient();
        client.AddPlayers(2000);
        client.FillUp();
        var replies = await client.CallAllAsync();
        Assert.Equal(
            [], replies.Where(reply => reply.Status is not (HttpStatusCode.OK or (HttpStatusCode)418)).Select(reply => $"{reply.Route.Path} {reply.Status}"));
        Assert.All(replies.Where(reply => reply.Route.ReturnsSaves), reply => Assert.Matches("/(cloudsaving|visiting)/", reply.Route.Path));
        Assert.All(replies.Where(reply => reply.Bytes > Response.MaxBytes), reply => Assert.True(reply.Route.ReturnsSaves || reply.Route.ReturnsFiles));
    }

    [Fact]
    public async Task No_table_contains_the_id_of_a_deleted_account()
    {
        using var client = new AllRoutesClient();
        client.AddPlayers(2000, other: "$1");
        client.FillUp();
        await client.CallAllAsync("users/linkAccount", "users/deleteAccount");

        // Readers of the newsletter have no account.
        var tables = client.Database.Limits.Where(limit => limit.Player != null).Select(limit => limit.Table).Except(["readers"]);
        Assert.Empty(tables.Except(client.FindTablesWithPlayer()));
        Assert.Equal(HttpStatusCode.OK, await client.DeleteAccountAsync());
        Assert.Empty(client.FindTablesWithPlayer());
    }

    [Fact]
    public async Task Cost_of_a_request_does_not_grow_with_the_number_of_players()
    {
        var (few, many) = (await CallAsync(players: 1_000), await CallAsync(players: 100_000));
        Assert.Equal([OnlyEmbedded], many.Where(reply => reply.Status is not HttpStatusCode.OK).Select(reply => reply.Route.Path["/api/harborside/".Length..]));
        Assert.Empty(many.Zip(few).Where(pair => pair.First.Steps > (pair.Second.Steps * 1.2) + (ReturnsRanks(pair.First) ? StepsOfRank : 100))
            .Select(pair => $"{pair.First.Route.Path}: {pair.Second.Steps} steps with few players, {pair.First.Steps} with many"));

        static bool ReturnsRanks(Reply reply) => reply.Route.Path.Contains("eaderboards/");

        static async Task<List<Reply>> CallAsync(int players)
        {
            using var client = new AllRoutesClient();
            client.AddPlayers(players);
            return await client.CallAllAsync(ReadsAllPlayers);
        }
    }
}
