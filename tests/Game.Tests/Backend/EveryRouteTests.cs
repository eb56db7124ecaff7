using System.Net;
using Harborside.Server;

namespace Harborside.Game.Tests.Backend;

/// <summary>What holds for all that a server can be asked, also for what was added yesterday.</summary>
public sealed class EveryRouteTests
{
    // Only the server inside a game signs its player in like this.
    private const string InsideGame = "auth/authenticateGooglePlay";

    // An administrator asks for it when scores are counted in another way.
    private const string GoesThroughAll = "leaderboardRebuild";

    /// <summary>The server itself refuses to give more, unless a route says so.</summary>
    [Fact]
    public async Task Only_towns_and_visits_and_files_are_large_also_for_a_player_who_has_all_he_may_have()
    {
        using var question = new AllRoutesClient();
        question.AddPlayers(2000);
        question.FillUp();
        var replies = await question.AskAsync();
        Assert.Equal([], replies.Where(reply => reply.Status is not (HttpStatusCode.OK or (HttpStatusCode)418)).Select(reply => $"{reply.Route.Path} {reply.Status}"));
        Assert.All(replies.Where(reply => reply.Route.ReturnsSaves), reply => Assert.Matches("/(cloudsaving|visiting)/", reply.Route.Path));
        Assert.All(replies.Where(reply => reply.Bytes > Response.Largest), reply => Assert.True(reply.Route.ReturnsSaves || reply.Route.GivesFiles));
    }

    [Fact]
    public async Task No_table_contains_the_id_of_a_deleted_account()
    {
        using var client = new AllRoutesClient();
        client.AddPlayers(2000, other: "$1");
        client.FillUp();
        await client.AskAsync("users/linkAccount", "users/deleteAccount");

        // Readers of the newsletter have no account.
        var tables = client.Database.Limits.Where(limit => limit.Player != null).Select(limit => limit.Table).Except(["readers"]);
        Assert.Empty(tables.Except(client.FindTablesWithPlayer()));
        Assert.Equal(HttpStatusCode.OK, await client.DeleteAccountAsync());
        Assert.Empty(client.FindTablesWithPlayer());
    }

    [Fact]
    public async Task No_question_costs_more_because_others_play_here()
    {
        var (few, many) = (await AskAsync(players: 1_000), await AskAsync(players: 100_000));
        Assert.Equal([InsideGame], many.Where(reply => reply.Status is not HttpStatusCode.OK).Select(reply => reply.Route.Path["/api/harborside/".Length..]));
        Assert.Empty(many.Zip(few).Where(pair => pair.First.Steps > (pair.Second.Steps * 1.2) + 100)
            .Select(pair => $"{pair.First.Route.Path}: {pair.Second.Steps} steps, {pair.First.Steps} in a crowd"));

        static async Task<List<Reply>> AskAsync(int players)
        {
            using var question = new AllRoutesClient();
            question.AddPlayers(players);
            return await question.AskAsync(GoesThroughAll);
        }
    }
}
