using Harborside.Game.Backend;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Backend;

/// <summary>Operations that only administrators may use, called through the game's own client on a real server.</summary>
public sealed class AdministrationTests : IDisposable
{
    private readonly BackendTestClient _client = new();
    private readonly TavrinUserAdminAPI _administration;

    public AdministrationTests() => _administration = new TavrinAdminAPI(_client.Webservice).Users;

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Only_an_administrator_can_mark_a_player_as_a_cheater()
    {
        var (wilma, theo) = (_client.SignUp("Wilma"), _client.SignUp("Theo"));
        _client.MakeAdministrator("Wilma");
        Assert.Equal(TavrinAPIResponseCode.Unauthorized, _client.Send<TavrinBaseAPIResponse>(
            (onSuccess, onError) => _administration.PostMarkUserAsCheater(wilma.UserId, "Wilma", onSuccess, onError)).Code);

        _client.SignIn("Wilma");
        var found =
            _client.Send<GetMasterAccountMetadataResponse>((onSuccess, onError) => _administration.PostGetUserMetadataByUsername("Theo", onSuccess, onError));
        Assert.Equal(theo.UserId, found.Response!.MasterAccountMetadata!.UserId);
        Assert.Equal(TavrinAPIResponseCode.AccountNotFound, Mark(theo.UserId, "Wilma"));
        Assert.Equal(TavrinAPIResponseCode.OK, Mark(theo.UserId, "Theo"));
        Assert.True(_client.SignIn("Theo").MarkedAsCheater);
        Assert.False(_client.SignIn("Wilma").MarkedAsCheater);

        TavrinAPIResponseCode Mark(string userId, string name) =>
            _client.Send<TavrinBaseAPIResponse>((onSuccess, onError) => _administration.PostMarkUserAsCheater(userId, name, onSuccess, onError)).Code;
    }

    [Fact]
    public void Cheaters_and_removed_players_stay_off_the_leaderboard_until_they_are_unmarked()
    {
        var rankings = new TavrinSimpleLeaderboardsAPI(_client.Webservice);
        var (cheater, removed) = (_client.SignUp("Cheater"), _client.SignUp("Removed"));
        foreach (var player in (string[])["Cheater", "Removed"])
            PostScore(player);
        Assert.Equal(["Cheater", "Removed"], FindBest().Order());

        _client.SignUp("Wilma");
        _client.MakeAdministrator("Wilma");
        _client.Send<TavrinBaseAPIResponse>((onSuccess, onError) => _administration.PostMarkUserAsCheater(cheater.UserId, "Cheater", onSuccess, onError));
        _client.Send<TavrinBaseAPIResponse>((onSuccess, onError) => rankings.PostRemoveUserFromLeaderboard(removed.UserId, "Removed", onSuccess, onError));
        Assert.Empty(FindBest());
        PostScore("Removed");
        PostScore("Cheater");
        Assert.Empty(FindBest());

        _client.SignIn("Wilma");
        _client.Send<TavrinBaseAPIResponse>((onSuccess, onError) => _administration.PostUnmarkUserAsCheater(removed.UserId, "Removed", onSuccess, onError));
        PostScore("Removed");
        Assert.Equal(["Removed"], FindBest());

        void PostScore(string player)
        {
            _client.SignIn(player);
            Assert.Equal(TavrinAPIResponseCode.OK, _client.Send<PostLeaderboardScoreResponse>((onSuccess, onError) =>
                rankings.PostLeaderboardScore(60, 2_000_000, 1, 1, onSuccess, onError)).Code);
        }

        IEnumerable<string> FindBest() => _client.Send<GetLeaderboardEntriesResponse>((onSuccess, onError) =>
            rankings.GetLeaderboardTop(2, [], onSuccess, onError)).Response!.Entries.Where(entry => entry.PrimaryScore == 2_000_000).Select(
                entry => entry.DisplayName);
    }

    [Fact]
    public void Linking_accounts_keeps_the_cheater_mark_but_not_administrator_rights()
    {
        _client.SignUp("Owner");
        var cheater = _client.SignUp("Guest").UserId;
        _client.MakeAdministrator("Guest");
        _client.Send<TavrinBaseAPIResponse>((onSuccess, onError) => _administration.PostMarkUserAsCheater(cheater, "Guest", onSuccess, onError));
        LinkAccounts("Guest", "Owner");

        var player = _client.SignIn("Guest");
        Assert.Equal("Owner", player.DisplayName);
        Assert.True(player.MarkedAsCheater);
        Assert.Equal(TavrinAPIResponseCode.Unauthorized, _client.Send<TavrinBaseAPIResponse>(
            (onSuccess, onError) => _administration.PostUnmarkUserAsCheater(player.UserId, "Owner", onSuccess, onError)).Code);
    }

    [Fact]
    public void Marking_a_linked_account_marks_its_player()
    {
        _client.SignUp("Owner");
        var guest = _client.SignUp("Guest").UserId;
        LinkAccounts("Guest", "Owner");
        _client.SignUp("Wilma");
        _client.MakeAdministrator("Wilma");
        _client.Send<TavrinBaseAPIResponse>((onSuccess, onError) => _administration.PostMarkUserAsCheater(guest, "Guest", onSuccess, onError));
        Assert.True(_client.SignIn("Owner").MarkedAsCheater);
    }

    [Fact]
    public void Account_graph_shows_linked_accounts_and_escapes_quotes_in_their_names()
    {
        var account = _client.SignUp("""Theo "]""").UserId;
        var owner = _client.SignUp("Wilma").UserId;
        LinkAccounts("""Theo "]""", "Wilma");
        _client.MakeAdministrator("Wilma");
        _client.SignIn("Wilma");

        var all = _client.Send<GetMasterAccountsMetadataResponse>(
            (onSuccess, onError) => _administration.PostGetAllMasterAccountMetadatasById(owner, onSuccess, onError)).Response!;
        Assert.NotEqual(0, all.RelatedMasterAccounts.Single().LinkedToAccounts["harborside"].LinkedAtTimestamp);
        var address = TavrinUserAdminUtils.GetGraphVizUrl(all.RequestedMasterAccountMetadata!, all.RelatedMasterAccounts);
        Assert.StartsWith("?dot=digraph%20", address, StringComparison.Ordinal);
        var graph = Uri.UnescapeDataString(address);
        Assert.Contains($"\"{account}\" -> \"{owner}\" [dir=both label=\"🔗harborside\" fontcolor=blue arrowtail=inv]\n", graph, StringComparison.Ordinal);
        Assert.Contains($"\"{account}\" [label=\"Theo \\\"]\\n{account}\" fillcolor=cyan]\n", graph, StringComparison.Ordinal);
        Assert.Contains($"\"{owner}\" [label=\"Wilma\\n{owner}\" fillcolor=yellow]\n", graph, StringComparison.Ordinal);
    }

    private void LinkAccounts(string account, string owner)
    {
        _client.SignIn(owner);
        var code = _client.Send<GetAccountLinkCodeResponse>(_client.Users.GetAccountLinkCode).Response!.LinkCode!.Code;
        _client.SignIn(account);
        Assert.Equal(
            TavrinAPIResponseCode.OK, _client.Send<UserLinkAccountResponse>((onSuccess, onError) => _client.Users.LinkAccount(code, onSuccess, onError)).Code);
    }
}
