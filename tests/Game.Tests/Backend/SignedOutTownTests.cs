using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Popups;

namespace Harborside.Game.Tests.Backend;

/// <summary>Players find the town that they have left on a computer, whatever has happened since.</summary>
public sealed class SignedOutTownTests : TownTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Next_player_gets_another_town_even_if_the_game_ends_while_somebody_signs_out(bool isKilled)
    {
        _players.StartOn("school");
        _players.SignUp("Theo");
        var ofTheo = Build(70_000);
        _players.PlayUntil(() => !Server.CloudStorage.IsPushing);
        Server.SignOut();
        if (isKilled)
            _players.Kill();
        _players.StartOn("school");
        Settle();
        Assert.Equal(1, Model.Game!.XPLevel.Level);
        var ofMax = Build(5);
        _players.SignUp("Max");
        Settle();
        Assert.Equal(ofMax, Cash);
        SignOut();
        _players.SignIn("Theo");
        Settle();
        Assert.Equal((ofTheo, false), (Cash, IsAsked));
    }

    [Theory]
    [InlineData("Theo")]
    [InlineData("Wilma")]
    public void Changes_that_were_never_uploaded_are_found_after_the_account_was_linked(string name)
    {
        _players.StartOn("home");
        _players.SignUp("Wilma");
        Build(5);
        var code = CreateLinkCode();
        _players.StartOn("school", TimeSpan.FromSeconds(20));
        _players.SignUp("Theo");
        Build(70_000);
        _players.PlayUntil(() => !Server.CloudStorage.IsPushing);
        ServerAddresses.Current.UseOnly(UnreachableServer);
        var cash = Build(111);
        SignOut();
        ServerAddresses.Current.UseOnly(_players.Host.Address);
        _players.StartOn("phone", TimeSpan.FromSeconds(20));
        _players.SignIn("Theo");
        Settle();
        Server.LinkAccount(code, () => { }, error => Assert.Fail(error.ErrorMessage));
        Choose(request => request.LocalAction);
        _players.PlayUntil(() => Server.CloudStorage.LastResolutionResult == default);
        _players.StartOn("school");
        _players.SignIn(name);
        Settle();
        Assert.Contains(cash, (long[])[Cash, .. ReadArchive().Select(GetCash)]);
    }

    [Fact]
    public void Player_who_has_signed_in_with_a_code_finds_the_town_after_the_server_has_lost_the_account()
    {
        _players.StartOn("home");
        _players.SignUp("Wilma");
        Build(1234);
        var code = CreateLinkCode();
        _players.StartOn("school", TimeSpan.FromSeconds(20));
        var isSignedIn = false;
        Server.AuthenticationController.AuthenticateLinkCode(code, _ => isSignedIn = true, error => Assert.Fail(error.ErrorMessage));
        _players.PlayUntil(() => isSignedIn);
        Server.AuthenticationController.SetSocialAuthenticationAllowed(true);
        Settle();
        var cash = Build(70_000);
        SignOut();
        Settle();
        _players.StartOn("home");
        _players.Host.Database.Write("DELETE FROM accounts");
        _players.StartOn("school");
        _players.SignUp("Wilma");
        Settle();
        Assert.Equal(cash, Cash);
    }

    [Fact]
    public void Player_who_looks_at_another_server_without_signing_in_is_not_asked_afterwards()
    {
        var cash = 0L;
        foreach (var server in new[] { "", null, "" })
        {
            _players.StartOn("home", server: server);
            Settle();
            Assert.False(IsAsked);
            cash = Math.Max(cash, Cash);
            Assert.Equal(cash, Cash);
            cash = Build(1000);
        }
    }
}
