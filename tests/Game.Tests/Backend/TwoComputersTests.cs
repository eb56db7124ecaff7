using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Social;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Backend;

/// <summary>One player with two computers, the whole game on each, and a real server between them.</summary>
public sealed class TwoComputersTests : TownTests
{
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
            var rankings = Model.Game!.LeaderboardsManager;
            rankings.GetLeaderboard(LeaderboardType.Around);
            _players.PlayUntil(() => rankings.GetLoadedLeaderboard(LeaderboardType.Around).Entries.Count > 0);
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

    /// <summary>A guest has reached a higher level on another computer, where the player signs in.</summary>
    [Fact]
    public void Score_and_islands_of_a_guest_are_not_sent_to_the_account_that_signs_in()
    {
        _players.StartOn("desktop");
        _players.SignUp("Amelie");
        Model.StorageController.Save();
        _players.PlayUntil(() => Read("scores").Count == 1 && Read("visits").Count == 1);
        var (scores, visits) = (Read("scores"), Read("visits"));

        _players.StartOn("laptop");
        var game = Model.Game!;
        game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(9)), CurrenciesEarnedReason.Unknown);
        _players.SimulateInput();
        _players.SignIn("Amelie");
        Model.StorageController.Save();
        for (var second = 0; second < 5; second++)
            _players.Pass(1);
        Assert.Equal((scores[0], visits[0]), (Read("scores")[0], Read("visits")[0]));

        List<string> Read(string table) => _players.Host.Database.Read(
            $"SELECT * FROM {table}", row => string.Join(' ', Enumerable.Range(0, row.FieldCount).Select(column => $"{row.GetValue(column)}")));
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
        _players.PlayUntil(() => Server.CloudStorage.IsTownOfAccount);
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
        _players.PlayUntil(() => Server.CloudStorage.Step > CloudSaveStep.Reading);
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
        _players.PlayUntil(() => Server.CloudStorage.Step > CloudSaveStep.Reading);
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
        Polling.Until(() => Server.CloudStorage.Step > CloudSaveStep.Reading, () =>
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
    public void Save_that_is_made_during_an_upload_is_uploaded_next()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        _players.PlayUntil(() => !Server.CloudStorage.IsPushing);
        Build(cash: 5);
        Model.StorageController.Save();
        _players.PlayUntil(() => !Server.CloudStorage.IsPushing);
        Server.CloudStorage.TryPush();
        Assert.True(Server.CloudStorage.IsPushing);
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
}
