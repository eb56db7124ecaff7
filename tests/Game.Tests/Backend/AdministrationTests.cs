using Harborside.Game.Backend;
using Harborside.Protocol;
using Harborside.Server;

namespace Harborside.Game.Tests.Backend;

/// <summary>What administrators can do, through the game's own client and a real server, and nobody else.</summary>
public sealed class AdministrationTests : IDisposable
{
    private readonly LoneClient _client = new();
    private readonly TavrinUserAdminAPI _administration;

    public AdministrationTests() => _administration = new TavrinAdminAPI(_client.Webservice).Users;

    public void Dispose() => _client.Dispose();

    [Fact]
    public void An_administrator_marks_a_cheater_who_hears_of_it_and_can_do_nothing_himself()
    {
        var (wilma, theo) = (_client.SignUp("Wilma"), _client.SignUp("Theo"));
        Assert.False(_client.Server.Host.Get<AdministrationService>().Appoint("Nobody"));
        Assert.True(_client.Server.Host.Get<AdministrationService>().Appoint("wilma"));
        Assert.Equal(TavrinAPIResponseCode.Unauthorized, _client.Ask<TavrinBaseAPIResponse>(
            (onSuccess, onError) => _administration.PostMarkUserAsCheater(wilma.UserId, "Wilma", onSuccess, onError)).Code);

        _client.SignIn("Wilma");
        var found = _client.Ask<GetMasterAccountMetadataResponse>((onSuccess, onError) => _administration.PostGetUserMetadataByUsername("Theo", onSuccess, onError));
        Assert.Equal(theo.UserId, found.Answer!.MasterAccountMetadata!.UserId);
        Assert.Equal(TavrinAPIResponseCode.AccountNotFound, Mark(theo.UserId, "Wilma"));
        Assert.Equal(TavrinAPIResponseCode.OK, Mark(theo.UserId, "Theo"));
        Assert.True(_client.SignIn("Theo").MarkedAsCheater);
        Assert.False(_client.SignIn("Wilma").MarkedAsCheater);

        TavrinAPIResponseCode Mark(string userId, string name) =>
            _client.Ask<TavrinBaseAPIResponse>((onSuccess, onError) => _administration.PostMarkUserAsCheater(userId, name, onSuccess, onError)).Code;
    }

    [Fact]
    public void The_graph_of_an_account_shows_with_whom_it_is_joined_whatever_players_call_themselves()
    {
        var guest = _client.SignUp("""Theo "]""").UserId;
        var owner = _client.SignUp("Wilma").UserId;
        var code = _client.Ask<GetAccountLinkCodeResponse>(_client.Users.GetAccountLinkCode).Answer!.LinkCode!.Code;
        _client.SignIn("""Theo "]""");
        _client.Ask<UserLinkAccountResponse>((onSuccess, onError) => _client.Users.LinkAccount(code, onSuccess, onError));
        _client.Server.Host.Get<AdministrationService>().Appoint("Wilma");
        _client.SignIn("Wilma");

        var all = _client.Ask<GetMasterAccountsMetadataResponse>((onSuccess, onError) => _administration.PostGetAllMasterAccountMetadatasById(owner, onSuccess, onError)).Answer!;
        var graph = TavrinUserAdminUtils.GetGraph(all.RequestedMasterAccountMetadata!, all.RelatedMasterAccounts);
        Assert.Contains($"\"{guest}\" -> \"{owner}\" [dir=both label=\"🔗harborside\" fontcolor=blue arrowtail=inv]\n", graph, StringComparison.Ordinal);
        Assert.Contains($"\"{guest}\" [label=\"Theo \\\"]\\n{guest}\" fillcolor=cyan]\n", graph, StringComparison.Ordinal);
        Assert.Contains($"\"{owner}\" [label=\"Wilma\\n{owner}\" fillcolor=yellow]\n", graph, StringComparison.Ordinal);
    }
}
