using Harborside.Game.Backend;

namespace Harborside.Game.Tests.Backend;

/// <summary>A player who plays alone and on several servers has one town, but each server only learns what belongs to it.</summary>
public sealed class SeveralServersTests : TownTests
{
    private static (string Name, string Password) Login => new TavrinUtils(Model.Device.Secrets).LoadAccountFromStorage();

    [Fact]
    public void Town_is_the_same_on_all_servers_but_the_logins_are_not()
    {
        using var other = new TestServer();
        _players.StartWith(null);
        _players.PlayUntil(() => Server.CloudStorage.HasRead);
        var cash = Build(cash: 100);
        var key = Model.Device.User.UserKey;

        // A friend's server, first without an account.
        Start(_players.Host.Address);
        Assert.False(Server.AuthenticationController.AuthenticationAllowed);
        _players.SignUp("Wilma");
        cash = Build(cash: 20);
        Assert.NotEqual(key, key = Model.Device.User.UserKey);
        var login = Login;

        Start(null);
        _players.PlayUntil(() => Server.CloudStorage.IsTownOfAccount);
        cash = Build(cash: 3);

        Start(_players.Host.Address);
        _players.PlayUntil(() => Server.CloudStorage.IsTownOfAccount);
        Assert.Equal(("Wilma", login, key), (Server.CachedMasterAccountUserData!.DisplayName, Login, Model.Device.User.UserKey));

        Start(other.Address);
        Assert.Equal((false, ("", "")), (Server.IsAuthenticated, Login));
        Assert.NotEqual(key, Model.Device.User.UserKey);

        Start(null);
        _players.PlayUntil(() => Server.CloudStorage.IsTownOfAccount);

        void Start(string? server)
        {
            _players.StartWith(server);
            for (var second = 0; second < 5; second++)
                _players.Pass(1);
            Assert.Equal((cash, false), (Cash, IsAsked));
        }
    }
}
