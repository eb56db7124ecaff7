using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Backend;

/// <summary>One player with two computers, the whole game on each, and a real server between them.</summary>
public sealed class TwoComputersTests : TownTests
{
    [Fact]
    public void Player_who_links_accounts_with_a_code_chooses_a_save_and_can_delete_all_data()
    {
        var code = PlayBeforeLinking();
        var own = Cash;
        _players.Host.Database.Write(
            "INSERT INTO friendships VALUES ($1, 'A friend', $2, 1)", Server.CachedMasterAccountUserData!.UserId, (int)EGameFriendStatus.Friends);
        Server.LinkAccount(code, _ => { }, error => Assert.Fail(error.ErrorMessage));
        Choose(request => request.LocalAction);
        Assert.Equal(("Wilma", own), (Server.CachedMasterAccountUserData!.DisplayName, Cash));
        Assert.Equal(
            Server.CachedMasterAccountUserData.UserId,
            _players.Host.Database.Read("SELECT user FROM friendships WHERE other = 'A friend'", row => row.GetString(0)).Single());

        Assert.True(DeleteAccount());
        Assert.False(Server.IsAuthenticated);
        Assert.Equal(0, Count("accounts") + Count("saves"));
    }

    [Fact]
    public void Player_chooses_a_save_even_if_the_response_about_the_linked_account_was_lost()
    {
        PlayBeforeLinking();
        _players.PlayUntil(() => !Server.CloudStorage.IsPushing);
        LinkToWilmaWithoutResponse();
        var own = Build(5);
        Choose(request => request.LocalAction);
        Assert.Equal(own, Cash);
    }

    [Theory]
    [InlineData("users/deleteAccount", false)]
    [InlineData("api.php", true)]
    public void Deletion_of_an_account_can_be_repeated_if_a_request_was_lost(string path, bool isHalfDone)
    {
        using var proxy = new LossyProxy(_players.Host.Address, seed: 1);
        _players.StartOn("desktop", server: proxy.Address);
        _players.SignUp("Wilma");
        proxy.LostPath = path;
        Assert.False(DeleteAccount());
        _players.StartOn("desktop", server: _players.Host.Address);
        _players.PlayUntil(() => !Server.AuthenticationController.AuthenticationAllowed);
        Assert.Equal(isHalfDone, Model.Forever.GameServer.AccountsDeleter.IsUnfinished);

        Assert.True(DeleteAccount());
        Assert.Equal((0, false), (Count("accounts"), Model.Forever.GameServer.AccountsDeleter.IsUnfinished));
        Assert.Equal(("", ""), new TavrinUtils(new SecretStore()).LoadAccountFromStorage());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Deletion_of_an_account_deletes_the_newsletter_address_that_was_entered_on_another_computer(bool wasSignedIn)
    {
        _players.StartOn("laptop");
        _players.SignUp("Wilma");
        _players.StartOn("desktop");
        if (wasSignedIn)
            _players.SignIn("Wilma");
        Model.Game!.NewsletterManager.SubmitEmailAsync("wilma@tarry.example", _ => { });
        _players.PlayUntil(() => Count("readers") == 1);
        if (!wasSignedIn)
        {
            _players.SignIn("Wilma");
            Model.Forever.ForeverRoutineRunner.BeginRoutine(Model.Forever.GameServer.SyncWithServer(Model.Game!));
            for (var second = 0; second < 20; second++)
                _players.Pass(1);
        }
        _players.StartOn("laptop");
        Assert.True(DeleteAccount());
        Assert.Equal(0, Count("readers"));
    }

    [Fact]
    public void Cloud_save_of_a_newer_game_version_is_not_overwritten()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        _players.StartOn("laptop");
        var newer = new StorageDictionary();
        newer.GetStorageDict("GameRoot").Set("_migration_version_", 999);
        Damage(newer);
        var state = ReadState();
        _players.SignIn("Wilma");
        for (var start = 0; start < 2; start++)
        {
            _players.PlayUntil(() => Model.Game!.PopupManager.IsPopupRequested<GenericPopupRequest>(
                request => request.AnalyticsScreenName == "cloudstorage_conflict_game_version"));
            Build(cash: 7);
            _players.Pass(5);
            Assert.Equal(state, ReadState());
            _players.StartOn("laptop");
        }

        string ReadState() => _players.Host.Database.Read("SELECT state FROM saves", row => row.GetString(0)).Single();
    }

    [Fact]
    public void Cloud_save_that_cannot_be_played_does_not_replace_the_local_town()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        _players.StartOn("laptop");
        var cash = Build(cash: 5);
        var damaged = new StorageDictionary();
        damaged.GetStorageDict("GameRoot").GetStorageDict("Balance").Set("Balance", "much");
        Damage(damaged);
        _players.SignIn("Wilma");
        _players.PlayUntil(() => IsAsked);
        Answer(request => request.RemoteAction);
        _players.PlayUntil(() => !Loader.IsLoading && Model.Game != null && IsAsked);
        Assert.True(Model.Game!.PopupManager.IsPopupRequested<GenericPopupRequest>(request => request.AnalyticsScreenName == "cloudstorage_conflict_error"));
        Assert.Equal(cash, Cash);
        Choose(request => request.LocalAction);
        Assert.Equal(cash, Cash);
    }

    [Fact]
    public void Later_progress_is_uploaded_even_if_saving_has_failed_once()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Model.StorageController.SerializeEvent += Fail;
        Model.StorageController.Save();
        Model.StorageController.SerializeEvent -= Fail;
        var cash = Build(cash: 1234);
        _players.StartOn("laptop");
        _players.SignIn("Wilma");
        Choose(request => request.RemoteAction);
        Assert.Equal(cash, Cash);

        static void Fail() => throw new IOException("No space left on device");
    }

    [Fact]
    public void Session_that_the_server_has_deleted_is_renewed()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        _players.Host.Database.Write("DELETE FROM sessions");
        Build(cash: 1234);
        _players.PlayUntil(() => _players.Host.Database.Read("SELECT 1 FROM sessions", _ => true).Count > 0);
        _players.PlayUntil(() => Server.CloudStorage is { HasRead: true, LastResolutionResult: ConflictResolver.ConflictSolution.None });
    }

    [Fact]
    public void Player_who_signs_out_while_a_lost_session_is_renewed_stays_signed_out()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        _players.Host.Database.Write("DELETE FROM sessions");
        var hasSignedOut = false;
        Server.API.AuthenticationAPI.AuthenticatingStateChangedEvent += () =>
        {
            if (hasSignedOut || !Server.API.AuthenticationAPI.IsAuthenticating)
                return;
            hasSignedOut = true;
            Server.SignOut();
        };
        Server.RefreshCachedMasterAccountData();
        _players.PlayUntil(() => hasSignedOut && !Server.API.AuthenticationAPI.IsAuthenticating);
        _players.Pass(1);
        Assert.Equal((false, null), (Server.API.IsAuthenticated, Server.CachedMasterAccountUserData?.DisplayName));
    }

    [Fact]
    public void Game_that_was_started_offline_signs_in_when_the_connection_returns()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        _players.StartOn("desktop", server: UnreachableServer);
        Assert.True(Server.AuthenticationController.HasConnectionFailure);
        Build(1234);

        ServerAddresses.Current.UseOnly(_players.Host.Address);
        _players.PlayUntil(() => Server.CloudStorage.HasRead);
        Assert.False(Model.Game!.PopupManager.IsPopupRequested<CloudStorageConflictPopupRequest>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Game_signs_in_soon_after_the_server_has_refused_it(bool isRunning)
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        _players.Host.Database.Write("ALTER TABLE accounts RENAME TO lost");
        if (isRunning)
        {
            _players.Host.Database.Write("DELETE FROM sessions");
            Build(cash: 5);
            _players.PlayUntil(() => !Server.API.AuthenticationAPI.IsAuthenticating && !Server.IsAuthenticated);
        }
        else
        {
            _players.StartOn("desktop", TimeSpan.FromMinutes(1));
        }
        Assert.True(Server.AuthenticationController.HasConnectionFailure);

        var start = AntiCheatDateTime.UtcNow;
        _players.Host.Database.Write("ALTER TABLE lost RENAME TO accounts");
        Polling.Until(() => Server.IsAuthenticated, () =>
        {
            Thread.Sleep(2);
            _players.Pass(0.5);
        });
        Assert.InRange(AntiCheatDateTime.UtcNow - start, TimeSpan.Zero, TimeSpan.FromMinutes(2));
    }

    [Fact]
    public void Progress_made_offline_causes_no_question_at_the_next_start()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        _players.StartOn("desktop", server: UnreachableServer);
        Build(1234);
        _players.StartOn("desktop");
        _players.PlayUntil(() => Server.CloudStorage.HasRead);
        Assert.Equal(ConflictResolver.ConflictSolution.None, Server.CloudStorage.LastResolutionResult);
        Assert.False(Model.Game!.PopupManager.IsPopupRequested<CloudStorageConflictPopupRequest>());
    }

    [Fact]
    public void Sign_in_is_repeated_if_the_connection_fails_right_after_it()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        _players.StartOn("desktop", server: UnreachableServer);
        Server.API.AuthenticationAPI.AuthenticatingStateChangedEvent += Fail;
        ServerAddresses.Current.UseOnly(_players.Host.Address);
        _players.PlayUntil(() => Server.API.IsAuthenticated);
        _players.Pass(30);
        Assert.False(Server.IsAuthenticated);

        // The next try may be a quarter of an hour away.
        ServerAddresses.Current.UseOnly(_players.Host.Address);
        Polling.Until(() => Server.CloudStorage.HasRead, () =>
        {
            Thread.Sleep(2);
            _players.Pass(0.2);
        });

        static void Fail()
        {
            if (Server.API.IsAuthenticated)
                ServerAddresses.Current.UseOnly(UnreachableServer);
        }
    }

    [Fact]
    public void Two_sign_ins_at_the_same_time_both_get_a_response()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        var responses = 0;
        for (var time = 0; time < 2; time++)
            Server.AuthenticationController.AuthenticateUserName("Wilma", SecurityUtils.ToHashedString("oatmeal"), _ => responses++, _ => { });
        _players.PlayUntil(() => responses == 2);
    }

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

    [Fact]
    public void Last_changes_are_uploaded_when_the_player_quits_before_the_server_has_responded_to_the_previous_upload()
    {
        using var proxy = new LossyProxy(_players.Host.Address, seed: 1);
        _players.StartOn("desktop", server: proxy.Address);
        _players.SignUp("Wilma");
        _players.PlayUntil(() => !Server.CloudStorage.IsPushing);
        proxy.LostPath = "cloudsaving/v2/updateCloudSave";
        Build(cash: 5);
        _players.PlayUntil(() => !Server.CloudStorage.IsPushing);
        proxy.LostPath = null;
        Model.Game!.Balance.EarnCurrencies(Currency.CashCurrency(1234), CurrenciesEarnedReason.Unknown);
        var cash = Cash;
        _players.StartOn("laptop");
        _players.SignIn("Wilma");
        Choose(request => request.RemoteAction);
        Assert.Equal(cash, Cash);
    }

    [Fact]
    public void Player_who_signs_out_while_the_cloud_save_is_being_read_is_not_asked()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 5);
        _players.StartOn("laptop");
        var hasSignedOut = false;
        Server.CachedMasterAccountDataChangedEvent += SignOut;
        Server.AuthenticationController.AuthenticateUserName(
            "Wilma", SecurityUtils.ToHashedString("oatmeal"), _ => { }, error => Assert.Fail(error.ErrorMessage));
        _players.PlayUntil(() => hasSignedOut);
        _players.Pass(5);
        Assert.False(IsAsked);

        void SignOut()
        {
            if (hasSignedOut)
                return;
            hasSignedOut = true;
            Server.SignOut();
        }
    }

    [Fact]
    public void Player_who_confirms_an_answer_about_an_older_cloud_save_is_asked_again()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 5);
        _players.StartOn("laptop");
        _players.SignIn("Wilma");
        _players.PlayUntil(() => IsAsked);
        _players.Find<CloudStorageConflictPopup>().KeepLocal.Click();
        _players.Pass(1);
        var confirmation = _players.FindAll<GenericPopup>().Single(popup => popup.IsOpen);
        _players.Host.Database.Write("UPDATE saves SET state = 'from another computer'");
        var hasRead = false;
        Server.CloudStorage.Pull(() => hasRead = true);
        _players.PlayUntil(() => hasRead);
        confirmation.GenericPopupBody.LeftButton.Button.Click();
        _players.Pass(1);
        Assert.True(IsAsked);
    }

    // Replaces the content of the cloud save.
    private void Damage(StorageDictionary content) => _players.Host.Database.Write(
        "UPDATE saves SET payload = $1", Convert.FromBase64String(TavrinStringCompression.Pack(StorageController.StorageToString(content))));

    private int Count(string table) => _players.Host.Database.Read($"SELECT count(*) FROM {table}", row => row.GetInt32(0)).Single();

    // Plays as Wilma on the desktop, and then as Theo on the laptop. Returns a code that links Theo's account to Wilma's.
    private string PlayBeforeLinking()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        var code = CreateLinkCode();
        _players.StartOn("laptop", TimeSpan.FromMinutes(1));
        _players.SignUp("Theo");
        Build(cash: 77);
        return code;
    }

    // As if the server had linked Theo's account, and the response got lost.
    private void LinkToWilmaWithoutResponse()
    {
        const string Wilma = "(SELECT id FROM accounts WHERE name = 'Wilma')", Theo = "(SELECT id FROM accounts WHERE name = 'Theo')";
        _players.Host.Database.Write($"UPDATE sessions SET user = {Wilma} WHERE user = {Theo}");
        _players.Host.Database.Write($"UPDATE accounts SET joined = {Wilma} WHERE name = 'Theo'");
    }
}
