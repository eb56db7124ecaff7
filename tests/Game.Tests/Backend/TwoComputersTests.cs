using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Server;

namespace Harborside.Game.Tests.Backend;

/// <summary>One player with two computers, the whole game on each, and a real server between them.</summary>
public sealed class TwoComputersTests : IDisposable
{
    private static readonly TimeSpan Night = TimeSpan.FromHours(9);

    private readonly TestTime _time = new();
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory();
    private readonly GameHost _server;

    public TwoComputersTests()
    {
        _server = new GameHost(new ServerOptions { Address = new(System.Net.IPAddress.Loopback, 0), DataFolder = _folder.FullName });
        _server.StartAsync().Wait();
    }

    private static Model Model => ((IModelSceneRequest)Loader.LastSceneRequest!).Model!;

    private static long Cash => Model.Game!.Balance.GetValue(CurrencyType.Cash);

    private static TavrinServer Server => Model.Forever.GameServer.TavrinServer;

    public void Dispose()
    {
        _time.Dispose();
        _server.DisposeAsync().AsTask().Wait();
        _folder.Delete(recursive: true);
    }

    [Fact]
    public void Who_signs_in_on_another_computer_is_asked_and_goes_on_where_he_stopped()
    {
        StartOn("desktop");
        SignUp("Wilma");
        Earn(1234);
        var cash = Cash;

        StartOn("laptop");
        SignIn("Wilma");
        Assert.NotEqual(cash, Cash);
        Choose(request => request.RemoteAction);
        PlayUntil(() => !Loader.IsLoading && Cash == cash);
        Earn(1000);

        // The desktop knows its player, and that he was somewhere else since.
        StartOn("desktop");
        Assert.Equal(cash, Cash);
        Choose(request => request.RemoteAction);
        PlayUntil(() => !Loader.IsLoading && Cash == cash + 1000);

        // Nobody else has played, so nobody is asked.
        StartOn("desktop");
        PlayUntil(() => Server.CloudStorage.HasRead);
        Assert.False(Model.Game!.PopupManager.IsPopupRequested<CloudStorageConflictPopupRequest>());
        Assert.Equal(cash + 1000, Cash);
    }

    [Fact]
    public void Who_joins_by_a_code_keeps_his_town_and_finds_the_other_one_in_the_drawer()
    {
        StartOn("desktop");
        SignUp("Wilma");
        Earn(1234);
        var cash = Cash;
        _time.Restart(TimeSpan.Zero);
        StartOn("desktop");
        PlayUntil(() => Server.CloudStorage.HasRead);
        string? code = null;
        Server.API.UsersAPI.GetAccountLinkCode(response => code = response.LinkCode!.Code, error => Assert.Fail(error.ErrorMessage));
        PlayUntil(() => code != null);

        StartOn("laptop", TimeSpan.FromMinutes(1));
        SignUp("Theo");
        Earn(77);
        var own = Cash;
        Server.LinkAccount(code!, () => { }, error => Assert.Fail(error.ErrorMessage));
        Choose(request => request.LocalAction);
        PlayUntil(() => Server.CloudStorage.LastResolutionResult == default);
        Assert.Equal(("Wilma", own), (Server.CachedMasterAccountUserData!.DisplayName, Cash));

        PlayUntil(() => !Server.CloudStorage.IsPushing);
        Server.CloudStorage.PullArchived(() => { }, () => Assert.Fail("The drawer is empty"));
        Choose(request => request.RemoteAction);
        PlayUntil(() => !Loader.IsLoading && Cash == cash);

        var isDeleted = false;
        Model.Forever.ForeverRoutineRunner.BeginRoutine(Model.Forever.GameServer.AccountsDeleter.DeleteAccounts(hasWorked => isDeleted = hasWorked));
        PlayUntil(() => isDeleted);
        Assert.False(Server.IsAuthenticated);
        Assert.Equal(0, _server.Database.Read("SELECT (SELECT count(*) FROM accounts) + (SELECT count(*) FROM saves)", row => row.GetInt32(0)).Single());
    }

    private static void Earn(int cash) =>
        Model.Game!.Balance.EarnCurrencies(Currency.CashCurrency(cash), CurrenciesEarnedReason.Unknown);

    private void StartOn(string computer, TimeSpan? later = null)
    {
        _time.MoveTo(computer, later ?? Night);
        Servers.Current.UseOnly(_server.Address);
        GameScenes.Start(_time.Application);
        PlayUntil(() => !Loader.IsLoading && _time.Application.Scenes.Active?.Name == "Welcome");
        _time.Application.Scenes.Find<WelcomeView>()!.Play.Click();
        PlayUntil(() => !Loader.IsLoading && _time.Application.Scenes.Active?.Name == "Game");
    }

    private void SignUp(string name)
    {
        var isReady = false;
        Server.AuthenticationController.RegisterUsernamePassword(name, TavrinUtils.ToHashedString("oatmeal"), () => isReady = true, error => Assert.Fail(error.ErrorMessage));
        PlayUntil(() => isReady);
        Server.AuthenticationController.SetSocialAuthenticationAllowed(true);
        PlayUntil(() => Server.CloudStorage.HasRead);
    }

    private void SignIn(string name)
    {
        var isReady = false;
        Server.AuthenticationController.AuthenticateUserName(name, TavrinUtils.ToHashedString("oatmeal"), _ => isReady = true, error => Assert.Fail(error.ErrorMessage));
        PlayUntil(() => isReady);
        Server.AuthenticationController.SetSocialAuthenticationAllowed(true);
        PlayUntil(() => Server.CloudStorage.HasRead);
    }

    private void Choose(Func<CloudStorageConflictPopupRequest, CloudStorageConflictPopupRequest.ConflictResolutionCallback> choice)
    {
        CloudStorageConflictPopupRequest? request = null;
        PlayUntil(() => (request = Model.Game!.PopupManager.OpenedPopupRequests.OfType<CloudStorageConflictPopupRequest>().SingleOrDefault()) != null);
        choice(request!)(() => Model.Game!.PopupManager.ClosePopup(request!), () => Assert.Fail("The choice didn't work"));
    }

    private void PlayUntil(Func<bool> condition) => Assert.True(SpinWait.SpinUntil(
        () =>
        {
            _time.Frames();
            return condition();
        },
        TimeSpan.FromSeconds(30)));
}
