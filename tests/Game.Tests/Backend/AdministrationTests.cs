using Harborside.Game.Backend;
using Harborside.Protocol;
using Harborside.Server;

namespace Harborside.Game.Tests.Backend;

/// <summary>What administrators can do, through the game's own client and a real server, and nobody else.</summary>
public sealed class AdministrationTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly TestServer _server = new();
    private readonly TavrinCredentialManager _credentials = new();
    private readonly TavrinWebservice _webservice;
    private readonly TavrinUserAdminAPI _administration;

    public AdministrationTests()
    {
        Servers.Current.UseOnly(_server.Address);
        _webservice = new TavrinWebservice(_credentials, new ServiceRoutineRunner("administration"));
        _administration = new TavrinAdminAPI(_webservice).Users;
    }

    public void Dispose()
    {
        _time.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void An_administrator_marks_a_cheater_who_hears_of_it_and_can_do_nothing_himself()
    {
        var (wilma, theo) = (SignUp("Wilma"), SignUp("Theo"));
        Assert.False(_server.Host.Get<AdministrationService>().Appoint("Nobody"));
        Assert.True(_server.Host.Get<AdministrationService>().Appoint("wilma"));
        Assert.Equal(TavrinAPIResponseCode.Unauthorized, Ask<TavrinBaseAPIResponse>(
            (onSuccess, onError) => _administration.PostMarkUserAsCheater(wilma.UserId, "Wilma", onSuccess, onError)).Error);

        SignIn("Wilma");
        var found = Ask<GetMasterAccountMetadataResponse>((onSuccess, onError) => _administration.PostGetUserMetadataByUsername("Theo", onSuccess, onError));
        Assert.Equal(theo.UserId, found.Answer!.MasterAccountMetadata!.UserId);
        Assert.Equal(TavrinAPIResponseCode.AccountNotFound, Mark(theo.UserId, "Wilma"));
        Assert.Equal(TavrinAPIResponseCode.OK, Mark(theo.UserId, "Theo"));
        Assert.True(SignIn("Theo").MarkedAsCheater);
        Assert.False(SignIn("Wilma").MarkedAsCheater);

        TavrinAPIResponseCode Mark(string userId, string name) =>
            Ask<TavrinBaseAPIResponse>((onSuccess, onError) => _administration.PostMarkUserAsCheater(userId, name, onSuccess, onError)).Error;
    }

    [Fact]
    public void The_graph_of_an_account_shows_with_whom_it_is_joined_whatever_players_call_themselves()
    {
        var guest = SignUp("""Theo "]""").UserId;
        var owner = SignUp("Wilma").UserId;
        var code = Ask<GetAccountLinkCodeResponse>(new TavrinUsersAPI(_webservice, _credentials).GetAccountLinkCode).Answer!.LinkCode!.Code;
        SignIn("""Theo "]""");
        Ask<UserLinkAccountResponse>((onSuccess, onError) => new TavrinUsersAPI(_webservice, _credentials).LinkAccount(code, onSuccess, onError));
        _server.Host.Get<AdministrationService>().Appoint("Wilma");
        SignIn("Wilma");

        var all = Ask<GetMasterAccountsMetadataResponse>((onSuccess, onError) => _administration.PostGetAllMasterAccountMetadatasById(owner, onSuccess, onError)).Answer!;
        var graph = TavrinUserAdminUtils.GetGraph(all.RequestedMasterAccountMetadata!, all.RelatedMasterAccounts);
        Assert.Contains($"\"{guest}\" -> \"{owner}\" [dir=both label=\"🔗harborside\" fontcolor=blue arrowtail=inv]\n", graph, StringComparison.Ordinal);
        Assert.Contains($"\"{guest}\" [label=\"Theo \\\"]\\n{guest}\" fillcolor=cyan]\n", graph, StringComparison.Ordinal);
        Assert.Contains($"\"{owner}\" [label=\"Wilma\\n{owner}\" fillcolor=yellow]\n", graph, StringComparison.Ordinal);
    }

    private MasterAccountUserData SignUp(string name)
    {
        Ask<CreateAccountUsernamePasswordResponse>((onSuccess, onError) =>
            new TavrinUsersAPI(_webservice, _credentials).RegisterAccountWithUsernamePassword(name, "oatmeal", onSuccess, onError));
        return SignIn(name);
    }

    private MasterAccountUserData SignIn(string name) => Ask<UserAuthenticateResponse>((onSuccess, onError) =>
        new TavrinAuthenticationAPI(_credentials, _webservice).AuthenticateUsernamePassword(name, "oatmeal", onSuccess, onError)).Answer!.MasterAccountData!;

    private (T? Answer, TavrinAPIResponseCode Error) Ask<T>(Action<Action<T>, Action<TavrinErrorResponse>> call)
        where T : TavrinBaseAPIResponse
    {
        (T? Answer, TavrinAPIResponseCode Error)? result = null;
        call(answer => result = (answer, answer.ResponseCode), error => result = (null, error.ErrorCode));
        _time.Await(() => result != null);
        return result!.Value;
    }
}
