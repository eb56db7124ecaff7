using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Economy;

namespace Harborside.Game.Tests.Backend;

/// <summary>One player with two computers, the whole game on each, and a real server between them.</summary>
public sealed class TwoComputersTests : IDisposable
{
    private readonly ServedPlayers _players = new();

    private static Model Model => ServedPlayers.Model;

    private static long Cash => Model.Game!.Balance.GetValue(CurrencyType.Cash);

    private static TavrinServer Server => Model.Forever.GameServer.TavrinServer;

    public void Dispose() => _players.Dispose();

    [Fact]
    public void Who_signs_in_on_another_computer_is_asked_and_goes_on_where_he_stopped()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Earn(1234);
        var cash = Cash;

        _players.StartOn("laptop");
        _players.SignIn("Wilma");
        Assert.NotEqual(cash, Cash);
        Choose(request => request.RemoteAction);
        _players.PlayUntil(() => !Loader.IsLoading && Cash == cash);
        Earn(1000);

        // The desktop knows its player, and that he was somewhere else since.
        _players.StartOn("desktop");
        Assert.Equal(cash, Cash);
        Choose(request => request.RemoteAction);
        _players.PlayUntil(() => !Loader.IsLoading && Cash == cash + 1000);

        // Nobody else has played, so nobody is asked.
        _players.StartOn("desktop");
        _players.PlayUntil(() => Server.CloudStorage.HasRead);
        Assert.False(Model.Game!.PopupManager.IsPopupRequested<CloudStorageConflictPopupRequest>());
        Assert.Equal(cash + 1000, Cash);
    }

    [Fact]
    public void Who_joins_by_a_code_keeps_his_town_and_finds_the_other_one_in_the_drawer()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Earn(1234);
        var cash = Cash;
        _players.Restart(TimeSpan.Zero);
        _players.StartOn("desktop");
        _players.PlayUntil(() => Server.CloudStorage.HasRead);
        string? code = null;
        Server.API.UsersAPI.GetAccountLinkCode(response => code = response.LinkCode!.Code, error => Assert.Fail(error.ErrorMessage));
        _players.PlayUntil(() => code != null);

        _players.StartOn("laptop", TimeSpan.FromMinutes(1));
        _players.SignUp("Theo");
        Earn(77);
        var own = Cash;
        Server.LinkAccount(code!, () => { }, error => Assert.Fail(error.ErrorMessage));
        Choose(request => request.LocalAction);
        _players.PlayUntil(() => Server.CloudStorage.LastResolutionResult == default);
        Assert.Equal(("Wilma", own), (Server.CachedMasterAccountUserData!.DisplayName, Cash));

        _players.PlayUntil(() => !Server.CloudStorage.IsPushing);
        Server.CloudStorage.PullArchived(() => { }, () => Assert.Fail("The drawer is empty"));
        Choose(request => request.RemoteAction);
        _players.PlayUntil(() => !Loader.IsLoading && Cash == cash);

        var isDeleted = false;
        Model.Forever.ForeverRoutineRunner.BeginRoutine(Model.Forever.GameServer.AccountsDeleter.DeleteAccounts(hasWorked => isDeleted = hasWorked));
        _players.PlayUntil(() => isDeleted);
        Assert.False(Server.IsAuthenticated);
        Assert.Equal(0, _players.Host.Database.Read("SELECT (SELECT count(*) FROM accounts) + (SELECT count(*) FROM saves)", row => row.GetInt32(0)).Single());
    }

    [Fact]
    public void Who_starts_without_a_network_plays_on_and_is_signed_in_when_it_is_back()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        _players.StartOn("desktop", server: "http://127.0.0.1:9");
        Assert.True(Server.AuthenticationController.HasConnectionFailure);
        Earn(1234);

        Servers.Current.UseOnly(_players.Host.Address);
        _players.PlayUntil(() => Server.CloudStorage.HasRead);
        Assert.False(Model.Game!.PopupManager.IsPopupRequested<CloudStorageConflictPopupRequest>());
    }

    [Fact]
    public void Who_played_without_a_network_is_not_asked_which_town_is_his()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        _players.StartOn("desktop", server: "http://127.0.0.1:9");
        Earn(1234);
        _players.StartOn("desktop");
        _players.PlayUntil(() => Server.CloudStorage.HasRead);
        Assert.Equal(ConflictResolver.ConflictSolution.None, Server.CloudStorage.LastResolutionResult);
        Assert.False(Model.Game!.PopupManager.IsPopupRequested<CloudStorageConflictPopupRequest>());
    }

    [Fact]
    public void A_network_that_fails_right_after_the_sign_in_is_tried_again()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        _players.StartOn("desktop", server: "http://127.0.0.1:9");
        Server.API.AuthenticationAPI.AuthenticatingStateChangedEvent += Fail;
        Servers.Current.UseOnly(_players.Host.Address);
        _players.PlayUntil(() => Server.API.IsAuthenticated);
        _players.Pass(30);
        Assert.False(Server.IsAuthenticated);

        // The next try may be a quarter of an hour away.
        Servers.Current.UseOnly(_players.Host.Address);
        Patience.Await(() => Server.CloudStorage.HasRead, () =>
        {
            Thread.Sleep(2);
            _players.Pass(0.2);
        });

        static void Fail()
        {
            if (Server.API.IsAuthenticated)
                Servers.Current.UseOnly("http://127.0.0.1:9");
        }
    }

    [Fact]
    public void Who_signs_in_while_the_game_does_gets_an_answer_too()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        var answers = 0;
        for (var time = 0; time < 2; time++)
            Server.AuthenticationController.AuthenticateUserName("Wilma", TavrinUtils.ToHashedString("oatmeal"), _ => answers++, _ => { });
        _players.PlayUntil(() => answers == 2);
    }

    private static void Earn(int cash) =>
        Model.Game!.Balance.EarnCurrencies(Currency.CashCurrency(cash), CurrenciesEarnedReason.Unknown);

    private void Choose(Func<CloudStorageConflictPopupRequest, CloudStorageConflictPopupRequest.ConflictResolutionCallback> choice)
    {
        CloudStorageConflictPopupRequest? request = null;
        _players.PlayUntil(() => (request = Model.Game!.PopupManager.OpenedPopupRequests.OfType<CloudStorageConflictPopupRequest>().SingleOrDefault()) != null);
        choice(request!)(() => Model.Game!.PopupManager.ClosePopup(request!), () => Assert.Fail("The choice didn't work"));
    }
}
