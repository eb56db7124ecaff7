using Harborside.Game.Backend;
using Harborside.Game.Device;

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
        _players.PlayUntil(() => Server.CloudStorage.Step > CloudSaveStep.Reading);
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

        Start(UnreachableServer);
        Assert.Equal(("", ""), (ExceptionReporter.UserId, ExceptionReporter.FriendCode));

        Start(null);
        _players.PlayUntil(() => Server.CloudStorage.IsTownOfAccount);

        void Start(string? server)
        {
            _players.StartWith(server);
            AssertKept(cash);
        }
    }

    /// <param name="hasTwoAccounts">Whether the player also has an account on the other server.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Player_who_returns_from_another_server_continues_without_a_question(bool hasTwoAccounts)
    {
        using var other = new TestServer();
        _players.StartWith(_players.Host.Address);
        _players.SignUp("Wilma");
        Build(cash: 20);
        _players.StartWith(other.Address);
        if (hasTwoAccounts)
            _players.SignUp("Wilma");
        var cash = Build(cash: 20);
        _players.StartWith(_players.Host.Address);
        _players.PlayUntil(() => Server.CloudStorage.Step > CloudSaveStep.Reading);
        AssertKept(cash);
    }

    [Fact]
    public void Player_who_signs_in_at_another_address_of_the_server_continues_without_a_question()
    {
        _players.StartWith(_players.Host.Address);
        _players.SignUp("Wilma");
        Build(cash: 20);
        _players.StartWith(_players.Host.Address.Replace("127.0.0.1", "localhost", StringComparison.Ordinal));
        Assert.False(Server.IsAuthenticated);
        var cash = Build(cash: 20);
        _players.SignIn("Wilma");
        AssertKept(cash);
    }

    /// <param name="next">The player who signs in on the same computer; null for a guest.</param>
    [Theory]
    [InlineData(null)]
    [InlineData("Theo")]
    public void Player_who_has_signed_out_on_one_server_is_asked_on_the_other_about_the_progress_of_the_next_player(string? next)
    {
        using var other = new TestServer();
        SignUpOnBothServers(other);
        Server.SignOut();
        if (next != null)
            _players.SignUp(next);
        Build(cash: 20);
        _players.StartWith(_players.Host.Address);
        _players.PlayUntil(() => IsAsked);
    }

    [Fact]
    public void Player_who_has_loaded_a_town_from_one_server_is_asked_before_it_replaces_that_on_the_other()
    {
        using var other = new TestServer();
        SignUpOnBothServers(other);
        _players.StartOn("laptop", server: other.Address);
        _players.SignIn("Wilma");
        Choose(request => request.RemoteAction);
        Build(cash: 3000);

        // Back on the first computer.
        _players.StartOn("", server: UnreachableServer);
        _players.StartWith(other.Address);
        Choose(request => request.RemoteAction);
        Build(cash: 1);
        _players.StartWith(_players.Host.Address);
        _players.PlayUntil(() => IsAsked);
    }

    [Fact]
    public void Player_is_asked_before_the_town_of_a_guest_replaces_that_of_who_plays_alone()
    {
        _players.StartOn("laptop");
        _players.SignUp("Wilma");
        Build(cash: 1000);

        _players.StartOn("desktop", server: "");
        _players.PlayUntil(() => Server.CloudStorage.Step > CloudSaveStep.Reading);
        Build(cash: 1);
        _players.StartWith(_players.Host.Address);
        _players.SignIn("Wilma");
        Choose(request => request.RemoteAction);
        var cash = Build(cash: 100);

        _players.StartWith(null);
        _players.PlayUntil(() => IsAsked);
        Assert.Equal(cash, Cash);
    }

    /// <summary>Wilma builds the same town with an account on each server.</summary>
    private void SignUpOnBothServers(TestServer other)
    {
        foreach (var address in (string[])[_players.Host.Address, other.Address])
        {
            _players.StartWith(address);
            _players.SignUp("Wilma");
            Build(cash: 20);
        }
    }

    private void AssertKept(long cash)
    {
        for (var second = 0; second < 5; second++)
            _players.Pass(1);
        Assert.Equal((cash, false), (Cash, IsAsked));
    }
}
