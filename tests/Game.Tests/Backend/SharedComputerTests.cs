using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Backend;

/// <summary>Several players use the same computer one after the other.</summary>
public sealed class SharedComputerTests : TownTests
{
    /// <summary>The game tries to sign in every minute if that has failed, also while somebody else types another name.</summary>
    [Fact]
    public void Player_who_signs_in_on_a_shared_computer_does_not_get_the_account_of_the_previous_player()
    {
        _players.StartOn("desktop");
        _players.SignUp("Theo");
        var isRegistered = false;
        var password = SecurityUtils.ToHashedString("oatmeal");
        Server.API.UsersAPI.RegisterAccountWithUsernamePassword(
            "Wilma", password, _ => isRegistered = true, error => Assert.Fail(error.ErrorMessage));
        _players.PlayUntil(() => isRegistered);
        Server.API.AuthenticationAPI.Logout();

        var responses = 0;
        Server.AuthenticationController.AuthenticateUserName("Wilma", password, _ => responses++, error => Assert.Fail(error.ErrorMessage));
        Server.AuthenticationController.AutoAuthenticate(_ => responses++, () => Assert.Fail("Signing in again has failed"));
        _players.PlayUntil(() => responses == 2 && Server.IsAuthenticated);
        Assert.Equal("Wilma", Server.CachedMasterAccountUserData!.DisplayName);
    }

    /// <summary>The game may have signed the previous player in again while the new one was typing a name and a password.</summary>
    [Fact]
    public void Player_who_registers_on_a_shared_computer_gets_the_new_account()
    {
        _players.StartOn("desktop");
        _players.SignUp("Theo");
        _players.SignUp("Wilma");
        _players.PlayUntil(() => Server.IsAuthenticated);
        Assert.Equal("Wilma", Server.CachedMasterAccountUserData!.DisplayName);
    }

    [Fact]
    public void Previous_player_of_a_shared_computer_stays_signed_in_if_the_first_sign_in_of_a_new_one_has_failed()
    {
        using var proxy = new LossyProxy(_players.Host.Address, seed: 1);
        _players.StartOn("desktop", server: proxy.Address);
        _players.SignUp("Theo");
        proxy.LostPath = "auth/authenticateUsernamePassword";
        var hasFailed = false;
        Server.AuthenticationController.RegisterUsernamePassword(
            "Wilma", SecurityUtils.ToHashedString("oatmeal"), () => Assert.Fail("The response wasn't lost"), _ => hasFailed = true);
        _players.PlayUntil(() => hasFailed);
        proxy.LostPath = null;
        _players.StartOn("desktop", server: proxy.Address);
        _players.PlayUntil(() => Server.IsAuthenticated);
        Assert.Equal("Theo", Server.CachedMasterAccountUserData!.DisplayName);
    }

    [Fact]
    public void Question_which_town_to_keep_names_the_owner_of_each()
    {
        _players.StartOn("laptop");
        _players.SignUp("Wilma");
        Build(cash: 5);
        _players.StartOn("desktop");
        _players.SignUp("Theo");
        Build(cash: 5);
        Server.SignOut();
        _players.SignIn("Wilma");
        _players.PlayUntil(() => IsAsked);
        Assert.Equal(
            ["Theo", "Wilma"],
            _players.Find<CloudStorageConflictPopup>().Object.GetInChildren<QVBText>().Select(text => text.Text).Where(text => text is "Theo" or "Wilma"));
    }

    /// <summary>
    /// The game may sign in the previous player of a shared computer, and ask about the towns of that player, while the sign-in of another one is running.
    /// </summary>
    [Fact]
    public void Answer_to_a_question_about_the_towns_of_the_previous_player_does_not_change_the_town_of_the_next_one()
    {
        _players.StartOn("tablet");
        _players.SignUp("Theo");
        _players.StartOn("laptop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        using var proxy = new LossyProxy(_players.Host.Address, seed: 1);
        _players.StartOn("desktop", server: proxy.Address);
        var cash = Build(cash: 5);
        _players.SignIn("Wilma");
        _players.PlayUntil(() => IsAsked);

        // The connection is bad, so the question is still open when the next player is signed in.
        proxy.LostPath = "cloudsaving/v2/getCloudSave";
        Server.AuthenticationController.AuthenticateUserName(
            "Theo", SecurityUtils.ToHashedString("oatmeal"), _ => { }, error => Assert.Fail(error.ErrorMessage));
        _players.PlayUntil(() => Server.CachedMasterAccountUserData?.DisplayName == "Theo");
        Answer(request => request.RemoteAction);
        _players.Pass(5);
        Assert.Equal((cash, false), (Cash, Loader.IsLoading));
    }
}
