using System.Numerics;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Backend;

/// <summary>One player with two computers, the whole game on each, and a real server between them.</summary>
public sealed class TwoComputersTests : TownTests
{
    [Fact]
    public void Changing_between_computers_continues_with_the_latest_progress_without_a_question()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        var cash = Cash;

        // The laptop has no progress of its own yet.
        _players.StartOn("laptop");
        _players.SignIn("Wilma");
        _players.PlayUntil(() => !Loader.IsLoading && Cash == cash);
        foreach (var computer in (string[])["laptop", "desktop", "laptop", "laptop", "desktop"])
        {
            Build(cash: 1000);
            _players.StartOn(computer);
            Assert.Equal(cash += 1000, Cash);
            Assert.Equal(ConflictResolver.ConflictSolution.None, Server.CloudStorage.LastResolutionResult);
        }
    }

    [Fact]
    public void After_separate_progress_on_two_computers_the_player_chooses_once_and_the_other_save_is_archived()
    {
        var (desktop, laptop) = PlaySeparately();
        _players.StartOn("desktop");
        Assert.Equal(desktop, Cash);
        Choose(request => request.LocalAction);
        _players.PlayUntil(() => Server.CloudStorage.LastResolutionResult == default);
        _players.StartOn("desktop");
        Assert.Equal((desktop, default), (Cash, Server.CloudStorage.LastResolutionResult));

        // Changing computers archives nothing, so the archive contains only the save that wasn't chosen.
        Assert.Equal(laptop, GetCash(Assert.Single(ReadArchive())));
        SaveChoice.AskAboutArchive(_players.Find<GameSceneCloudSaveResolver>().Stage, ReadArchive().Single());
        Choose(request => request.RemoteAction);
        _players.PlayUntil(() => !Loader.IsLoading && Cash == laptop);
        _players.PlayUntil(() => GetArchiveEntries().Count == 1);
        Assert.Equal(desktop, GetCash(ReadArchive().Single()));
    }

    [Theory]
    [InlineData("laptop", "desktop")]
    [InlineData("desktop", "laptop")]
    public void Player_who_copies_the_game_and_plays_on_both_computers_chooses_between_the_saves(string first, string second)
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        _players.StartOn("tablet");
        _players.CopyFiles("desktop", "laptop");

        _players.StartOn(first, server: UnreachableServer);
        Build(cash: 5_000_000);
        var newCash = Cash;
        _players.StartOn(second);
        Build(cash: 70_000);
        var laterCash = Cash;
        _players.StartOn(first);
        Assert.Equal(newCash, Cash);
        Choose(request => request.LocalAction);
        _players.PlayUntil(() => Server.CloudStorage.LastResolutionResult == default);
        Assert.Equal(laterCash, GetCash(Assert.Single(ReadArchive())));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Restored_backup_is_replaced_by_the_newer_cloud_save_unless_the_player_has_continued_it(bool isPlayedFirst)
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        _players.StartOn("tablet");
        _players.CopyFiles("desktop", "disk");
        _players.StartOn("desktop");
        Build(cash: 5_000_000);
        var newCash = Cash;
        _players.StartOn("tablet");
        _players.CopyFiles("disk", "desktop");
        if (isPlayedFirst)
        {
            _players.StartOn("desktop", server: UnreachableServer);
            Build(cash: 70_000);
        }
        _players.StartOn("desktop");
        Assert.Equal(isPlayedFirst ? newCash - 4_930_000 : newCash, Cash);
        if (!isPlayedFirst)
            return;
        Choose(request => request.LocalAction);
        _players.PlayUntil(() => Server.CloudStorage.LastResolutionResult == default);
        Assert.Equal(newCash, GetCash(Assert.Single(ReadArchive())));
    }

    [Fact]
    public void Restored_backup_of_a_new_town_does_not_replace_the_cloud_save()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Earn(1234);
        _players.StartOn("tablet");
        _players.CopyFiles("desktop", "disk");
        _players.StartOn("desktop");
        Build(cash: 5_000_000);
        var cash = Cash;
        _players.StartOn("tablet");
        _players.CopyFiles("disk", "desktop");
        _players.StartOn("desktop", server: UnreachableServer);
        Earn(50);
        AssertNoConflict("desktop", cash);
    }

    [Fact]
    public void Game_left_open_loads_the_progress_made_elsewhere_when_the_player_returns()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        Model.StorageController.Save();
        _players.PlayUntil(() => !Server.CloudStorage.IsPushing);

        // A laptop continues with the same save.
        var saves = Server.API.CloudSavingAPI;
        TavrinCloudSaveData? town = null;
        saves.GetCloudStorage("laptop", "", "", takesOver: true, awaitsNews: false, response => town = response.CloudSaveData, Fail);
        _players.PlayUntil(() => town != null);
        Assert.True(StorageController.StringToStorage(TavrinStringCompression.Unpack(town!.GamePayloadBase64), out var root));
        root.GetStorageDict("GameRoot").GetStorageDict("Balance").GetStorageDict("Balance").Set("Cash", 777_777L);
        root.Set("SaveStateGuid", "laptop's");
        var isPushed = false;
        saves.PushCloudStorage(() => TavrinCloudGameState.Pack(root), town.SaveStateGuid, "laptop", hasNews: false, _ => isPushed = true, Fail);
        _players.PlayUntil(() => isPushed);

        ReturnHere();
        _players.PlayUntil(() => !Loader.IsLoading && Cash >= 777_777);

        static void Fail(TavrinErrorResponse error) => Assert.Fail(error.ErrorMessage);
    }

    [Fact]
    public void Second_computer_gets_the_latest_progress_even_while_the_game_is_running_on_the_first()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        var moves = 0;
        for (var frame = 0; frame < 40; frame++)
            Play();
        Earn(77_000);
        var cash = Cash;

        TavrinGetCloudStorageResponse? result = null;
        RequestSave();
        _players.PlayUntil(() =>
        {
            Play();
            if (result is { IsOnItsWay: true })
                RequestSave();
            return result != null;
        });
        Assert.Equal(cash, GetCash(result!.CloudSaveData!));
        Assert.True(Server.CloudStorage.IsPlayedElsewhere);

        // All progress of the desktop has been uploaded, so the player isn't asked anything there.
        Server.CloudStorage.ReturnHere();
        _players.StartOn("desktop");
        Assert.Equal((cash, default), (Cash, Server.CloudStorage.LastResolutionResult));

        void RequestSave()
        {
            result = null;
            Server.API.CloudSavingAPI.GetCloudStorage(
                "laptop", "", "", takesOver: true, awaitsNews: true, response => result = response, error => Assert.Fail(error.ErrorMessage));
        }

        void Play()
        {
            Application.Current.Input.Add(new InputEvent(InputKind.PointerMove) { Position = new Vector2(100 + (moves++ % 9), 100) });
            _players.Pass(0.1);
        }
    }

    [Theory]
    [InlineData(null)]
    [InlineData(UnreachableServer)]
    public void Files_copied_to_another_computer_continue_there_without_a_question(string? firstServer)
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        _players.StartOn("tablet");
        _players.CopyFiles("desktop", "laptop");
        _players.StartOn("laptop", server: firstServer);
        Model.StorageController.Save();
        AssertNoConflict("laptop", Cash);
    }

    [Fact]
    public void Starting_the_game_offline_without_playing_does_not_conflict_with_progress_made_elsewhere()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        _players.StartOn("laptop");
        _players.SignIn("Wilma");
        _players.PlayUntil(() => !Loader.IsLoading && Cash > 1234);
        Build(cash: 1000);
        var cash = Cash;
        _players.StartOn("desktop", server: UnreachableServer);
        Application.Current.Input.Add(new InputEvent(InputKind.PointerMove) { Position = new Vector2(100, 100) });
        Model.StorageController.Save();
        AssertNoConflict("desktop", cash);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(1440)]
    public void Minimised_game_continues_with_the_progress_made_elsewhere(int minutes)
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        var cash = 0L;
        _players.PlayElsewhere("Wilma", TimeSpan.FromMinutes(minutes), laptop =>
        {
            Build(cash: 1000, laptop);
            cash = Cash;
        });
        Model.StorageController.Save();

        // After a longer absence the game starts a new session by itself.
        if (minutes < 30)
            ReturnHere();
        _players.PlayUntil(() => !Loader.IsLoading && Cash == cash);
        AssertNoConflict("desktop", cash);
    }

    [Fact]
    public void What_the_player_does_before_the_game_knows_that_the_town_was_played_elsewhere_is_archived()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        var cash = 0L;
        _players.PlayElsewhere("Wilma", TimeSpan.FromMinutes(5), laptop =>
        {
            Build(cash: 1000, laptop);
            cash = Cash;
        });
        Build(cash: 5);
        var archived = Cash;
        ReturnHere();
        _players.PlayUntil(() => !Loader.IsLoading && Cash == cash);
        AssertNoConflict("desktop", cash);
        Assert.Equal(archived, GetCash(Assert.Single(ReadArchive())));
    }

    [Fact]
    public void Progress_made_offline_is_kept_if_another_computer_takes_over_before_it_could_be_uploaded()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        _players.StartOn("desktop", server: UnreachableServer);
        Build(cash: 50);
        var cash = Cash;
        _players.Host.Database.Write("CREATE TRIGGER refuse BEFORE INSERT ON saves BEGIN SELECT RAISE(ABORT, ''); END");
        _players.StartOn("desktop");
        _players.PlayElsewhere("Wilma", TimeSpan.FromMinutes(5), laptop =>
        {
            _players.Host.Database.Write("DROP TRIGGER refuse");
            Build(cash: 1000, laptop);
        });
        ReturnHere();
        _players.PlayUntil(() => !Loader.IsLoading && Model.Game != null);
        Choose(request => request.LocalAction);
        _players.PlayUntil(() => Server.CloudStorage.LastResolutionResult == default);
        Assert.Equal(cash, Cash);
    }

    /// <summary>The question on the desktop still shows an older cloud save, because there is no connection when the player returns.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Answer_to_an_old_question_does_not_replace_progress_made_elsewhere_since(bool isLocal)
    {
        var (own, _) = PlaySeparately();
        _players.StartOn("desktop");
        _players.PlayUntil(() => IsAsked);
        ServerAddresses.Current.UseOnly(UnreachableServer);
        var cash = 0L;
        _players.PlayElsewhere("Wilma", TimeSpan.FromHours(1), tablet =>
        {
            Build(cash: 1000, tablet);
            cash = Cash;
        });
        _players.PlayUntil(() => !Loader.IsLoading && Model.Game != null && IsAsked);
        ServerAddresses.Current.UseOnly(_players.Host.Address);
        Model.StorageController.Save();
        _players.PlayUntil(() => Server.CloudStorage.IsPlayedElsewhere);

        _players.SimulateInput();
        Choose(request => isLocal ? request.LocalAction : request.RemoteAction);
        _players.PlayUntil(() => !Loader.IsLoading && Server.CloudStorage.LastResolutionResult == default);
        ReturnHere();
        if (isLocal)
        {
            _players.PlayUntil(() => !Loader.IsLoading && Model.Game != null && IsAsked);
            Assert.Equal(own, Cash);
            Choose(request => request.RemoteAction);
        }
        _players.PlayUntil(() => !Loader.IsLoading && Model.Game != null && Cash == cash);
        Assert.Contains(own, ReadArchive().Select(GetCash));
    }

    [Fact]
    public void Player_who_continues_elsewhere_before_choosing_that_town_is_not_asked_again()
    {
        PlaySeparately();
        _players.StartOn("desktop");
        _players.PlayUntil(() => IsAsked);
        var cash = 0L;
        _players.PlayElsewhere("Wilma", TimeSpan.FromMinutes(5), tablet =>
        {
            Build(cash: 1000, tablet);
            cash = Cash;
        });

        // The player thinks about the question, which still shows the older save.
        _players.SimulateInput();
        for (var second = 0; second < 5; second++)
            _players.Pass(1);
        _players.SimulateInput();
        Choose(request => request.RemoteAction);
        _players.PlayUntil(() => !Loader.IsLoading && Server.CloudStorage.LastResolutionResult == default);
        ReturnHere();
        _players.PlayUntil(() => !Loader.IsLoading && Model.Game != null && Server.CloudStorage.HasRead);
        Assert.Equal((cash, false), (Cash, IsAsked));
    }

    [Fact]
    public void Player_who_links_accounts_with_a_code_chooses_a_save_and_can_delete_all_data()
    {
        var code = PlayBeforeLinking();
        var own = Cash;
        _players.Host.Database.Write(
            "INSERT INTO friendships VALUES ($1, 'A friend', $2, 1)", Server.CachedMasterAccountUserData!.UserId, (int)EGameFriendStatus.Friends);
        Server.LinkAccount(code, () => { }, error => Assert.Fail(error.ErrorMessage));
        Choose(request => request.LocalAction);
        _players.PlayUntil(() => Server.CloudStorage.LastResolutionResult == default);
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
        var own = Cash;
        LinkToWilmaWithoutResponse();

        ReturnHere();
        _players.PlayUntil(() => !Loader.IsLoading && Model.Game != null);
        Choose(request => request.LocalAction);
        _players.PlayUntil(() => Server.CloudStorage.LastResolutionResult == default);
        Assert.Equal(own, Cash);
        Assert.Single(GetArchiveEntries());
    }

    /// <summary>Otherwise both accounts would be deleted.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Player_can_delete_a_linked_account_only_after_the_game_has_shown_which_one_it_is(bool isOffline)
    {
        PlayBeforeLinking();
        _players.PlayUntil(() => !Server.CloudStorage.IsPushing);
        LinkToWilmaWithoutResponse();
        if (isOffline)
        {
            ServerAddresses.Current.UseOnly(UnreachableServer);
            Assert.False(DeleteAccount());
            _players.StartOn("laptop", server: UnreachableServer);
            ServerAddresses.Current.UseOnly(_players.Host.Address);
        }
        Assert.False(DeleteAccount());
        Assert.Equal(2, Count("accounts"));

        _players.PlayUntil(() => Server.CachedMasterAccountUserData?.DisplayName == "Wilma");
        Assert.True(DeleteAccount());
        Assert.Equal(0, Count("accounts"));
    }

    [Fact]
    public void After_linking_accounts_the_player_chooses_a_save_on_one_computer_only()
    {
        _players.StartOn("tablet");
        _players.SignUp("Theo");
        Build(cash: 77);
        _players.StartOn("laptop");
        _players.SignIn("Theo");
        _players.PlayUntil(() => !Loader.IsLoading);
        Build(cash: 100);
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        var code = CreateLinkCode();

        _players.StartOn("laptop", TimeSpan.FromMinutes(1));
        Server.LinkAccount(code, () => { }, error => Assert.Fail(error.ErrorMessage));
        Choose(request => request.LocalAction);
        _players.PlayUntil(() => Server.CloudStorage.LastResolutionResult == default);
        Build(cash: 5);
        var cash = Cash;
        AssertNoConflict("tablet", cash);
        AssertNoConflict("desktop", cash);
    }

    [Fact]
    public void Linking_accounts_keeps_progress_that_was_made_after_signing_out()
    {
        _players.StartOn("laptop");
        _players.SignUp("Theo");
        Build(cash: 77);
        var cashOfTheo = Cash;
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        var code = CreateLinkCode();
        SignOut();
        Build(cash: 5);
        var cash = Cash;

        _players.SignIn("Theo");
        Choose(request => request.RemoteAction);
        _players.PlayUntil(() => !Loader.IsLoading && Cash == cashOfTheo);
        Server.LinkAccount(code, () => { }, error => Assert.Fail(error.ErrorMessage));
        Choose(request => request.LocalAction);
        _players.PlayUntil(() => Server.CloudStorage.LastResolutionResult == default);
        SignOut();
        _players.PlayUntil(() => !Loader.IsLoading && Cash == cash);
    }

    /// <summary>After linking two accounts, the player hasn't chosen between their towns yet when somebody else signs in on the same computer.</summary>
    [Fact]
    public void Town_of_a_linked_account_waits_for_its_player_while_somebody_else_uses_the_computer()
    {
        var code = PlayBeforeLinking();
        var cash = Cash;
        Server.LinkAccount(code, () => { }, error => Assert.Fail(error.ErrorMessage));
        _players.PlayUntil(() => IsAsked);
        SignOut();
        _players.StartOn("laptop");
        _players.SignUp("Ottilie");
        _players.PlayUntil(() => Server.CloudStorage is { LastResolutionResult: ConflictResolver.ConflictSolution.None, IsPushing: false });
        Build(cash: 5);
        SignOut();
        _players.SignIn("Wilma");
        Choose(request => request.LocalAction);
        Assert.Equal(cash, Cash);
    }

    [Fact]
    public void Town_of_a_linked_account_is_archived_if_the_player_never_returns_to_its_computer()
    {
        var code = PlayBeforeLinking();
        var cash = Cash;
        _players.PlayUntil(() => !Server.CloudStorage.IsPushing);
        Server.LinkAccount(code, () => { }, error => Assert.Fail(error.ErrorMessage));
        _players.PlayUntil(() => IsAsked);
        _players.StartOn("desktop");
        Assert.Equal(cash, GetCash(Assert.Single(ReadArchive())));
    }

    [Fact]
    public void Game_left_open_knows_the_new_account_after_another_computer_has_linked_it()
    {
        _players.StartOn("tablet");
        _players.SignUp("Theo");
        var code = CreateLinkCode();

        _players.StartOn("desktop", TimeSpan.FromMinutes(1));
        _players.SignUp("Wilma");
        Build(cash: 1234);
        _players.PlayElsewhere("Wilma", TimeSpan.FromMinutes(5), laptop =>
        {
            Server.LinkAccount(code, () => { }, error => Assert.Fail(error.ErrorMessage));
            laptop.PlayUntil(() => Server.CachedMasterAccountUserData?.DisplayName == "Theo" && Server.CloudStorage.HasRead);
        });
        ReturnHere();
        _players.PlayUntil(() => !Loader.IsLoading && Server.CachedMasterAccountUserData?.DisplayName == "Theo" && Server.CloudStorage.HasRead);
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, false)]
    public void Deletion_of_an_account_can_be_repeated_if_there_was_no_response(bool hasWorked, bool isNoticed)
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        var isSubscribed = false;
        Model.Game!.Get<NewsletterManager>().SubmitEmailAsync("wilma@tarry.example", isAccepted => isSubscribed = isAccepted);
        _players.PlayUntil(() => isSubscribed);

        ServerAddresses.Current.UseOnly(UnreachableServer);
        Assert.False(DeleteAccount());
        if (hasWorked)
            _players.Host.Database.Write("DELETE FROM accounts");
        ServerAddresses.Current.UseOnly(_players.Host.Address);
        if (isNoticed)
            _players.PlayUntil(() => !Server.AuthenticationController.AuthenticationAllowed);
        Assert.True(Model.Forever.GameServer.AccountsDeleter.IsUnfinished);
        Assert.Equal(hasWorked ? (0, 0) : (1, 1), (Count("accounts"), Count("readers")));
        Assert.True(DeleteAccount());
        Assert.Equal((0, 0, false), (Count("accounts"), Count("readers"), Model.Forever.GameServer.AccountsDeleter.IsUnfinished));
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
        Model.Game!.Get<NewsletterManager>().SubmitEmailAsync("wilma@tarry.example", _ => { });
        _players.PlayUntil(() => Count("readers") == 1);
        if (!wasSignedIn)
        {
            _players.SignIn("Wilma");
            Settle();
            Model.Forever.ForeverRoutineRunner.BeginRoutine(Model.Forever.GameServer.SyncWithServer(Model.Game!));
            Settle();
        }
        _players.StartOn("laptop");
        Assert.True(DeleteAccount());
        Assert.Equal(0, Count("readers"));
    }

    [Fact]
    public void Signing_out_after_a_failed_deletion_keeps_the_account()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        ServerAddresses.Current.UseOnly(UnreachableServer);
        Assert.False(DeleteAccount());
        ServerAddresses.Current.UseOnly(_players.Host.Address);
        SignOut();
        Assert.False(Model.Forever.GameServer.AccountsDeleter.IsUnfinished);
    }

    [Theory]
    [InlineData(1, "can't be unpacked")]
    [InlineData(1, "is no town")]
    [InlineData(1, "can't be played")]
    [InlineData(3, "can't be unpacked")]
    public void Previous_cloud_save_is_used_if_the_newest_is_damaged(int damagedCount, string fault)
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        for (var save = 0; save < 3; save++)
        {
            Build(cash: 1000);
            _players.PlayUntil(() => !Server.CloudStorage.IsPushing);
        }
        var cash = Cash;
        _players.StartOn("laptop");
        var unplayable = new StorageDictionary();
        unplayable.GetStorageDict("GameRoot").GetStorageDict("Balance").Set("Balance", "much");
        Damage(damagedCount, fault switch
        {
            "is no town" => TavrinStringCompression.Pack("no town"),
            "can't be played" => TavrinStringCompression.Pack(StorageController.StorageToString(unplayable)),
            _ => "AAAA",
        });
        _players.SignIn("Wilma");
        if (damagedCount == 3)
        {
            Choose(request => request.LocalAction);
            cash = Cash;
        }
        _players.PlayUntil(() => !Loader.IsLoading && Cash == cash && Server.CloudStorage.LastResolutionResult == default);
        Build(cash: 7);
        _players.StartOn("tablet");
        _players.SignIn("Wilma");
        _players.PlayUntil(() => !Loader.IsLoading && Cash == cash + 7);

        // The damaged save is archived, because a later version of the game may be able to read it.
        Assert.Single(GetArchiveEntries());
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
        Damage(1, TavrinStringCompression.Pack(StorageController.StorageToString(newer)));
        var states = ReadStates();
        _players.SignIn("Wilma");
        _players.PlayUntil(() => Model.Game!.PopupManager.IsPopupRequested<GenericPopupRequest>(
            request => request.AnalyticsScreenName == "cloudstorage_conflict_game_version"));
        Build(cash: 7);
        _players.Pass(5);
        Assert.Equal(states, ReadStates());

        List<string> ReadStates() => _players.Host.Database.Read("SELECT state FROM saves ORDER BY number", row => row.GetString(0));
    }

    [Fact]
    public void Archived_save_that_cannot_be_loaded_does_not_replace_the_current_one()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        var cash = Cash;
        var isArchived = false;
        Server.CloudStorage.Archive.AddLocal(() => isArchived = true, () => Assert.Fail("The archive can't be reached"));
        _players.PlayUntil(() => isArchived);
        Build(cash: 0);
        var broken = new StorageDictionary();
        broken.GetStorageDict("GameRoot").GetStorageDict("XPLevel").Set("Level", "high");
        Server.CloudStorage.PickCloud(GetArchiveEntries().Single() with
        {
            GamePayloadBase64 = TavrinStringCompression.Pack(StorageController.StorageToString(broken)),
        }, isFromArchive: true);
        Loader.LoadScene(new GameSceneRequest(Model));
        _players.PlayUntil(() => !Loader.IsLoading);
        Assert.Equal(cash, Cash);
        Assert.True(Model.Game!.PopupManager.IsPopupRequested<GenericPopupRequest>(request => request.AnalyticsScreenName == "cloudstorage_conflict_error"));

        // The player has nothing to choose. The other save stays in the archive, because a later version may be able to load it.
        Assert.False(Model.Game.PopupManager.IsPopupRequested<CloudStorageConflictPopupRequest>());
        Build(cash: 1000);
        _players.Pass(5);
        Assert.Single(GetArchiveEntries());
        _players.StartOn("desktop", server: UnreachableServer);
        Assert.Equal(cash + 1000, Cash);
    }

    [Fact]
    public void Later_progress_is_uploaded_even_if_saving_has_failed_once()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Model.StorageController.SerializeEvent += Fail;
        Model.StorageController.Save();
        Model.StorageController.SerializeEvent -= Fail;
        Build(cash: 1234);
        var cash = Cash;
        _players.StartOn("laptop");
        _players.SignIn("Wilma");
        _players.PlayUntil(() => !Loader.IsLoading && Cash == cash);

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
    public void Game_that_was_started_offline_signs_in_when_the_connection_returns()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        _players.StartOn("desktop", server: UnreachableServer);
        Assert.True(Server.AuthenticationController.HasConnectionFailure);
        Earn(1234);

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
        _players.Host.Database.Write(
            "INSERT INTO attempts SELECT 'sign in as WILMA on ' || device, 10, $1 FROM devices",
            new DateTimeOffset(AntiCheatDateTime.UtcNow.AddMinutes(1)).ToUnixTimeSeconds());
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
        _players.Host.Database.Write("DELETE FROM attempts");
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
        Earn(1234);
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
            Server.AuthenticationController.AuthenticateUserName("Wilma", TavrinUtils.ToHashedString("oatmeal"), _ => responses++, _ => { });
        _players.PlayUntil(() => responses == 2);
    }

    /// <summary>The game tries to sign in every minute if that has failed, also while somebody else types another name.</summary>
    [Fact]
    public void Player_who_signs_in_on_a_shared_computer_does_not_get_the_account_of_the_previous_player()
    {
        _players.StartOn("desktop");
        _players.SignUp("Theo");
        var isRegistered = false;
        var password = TavrinUtils.ToHashedString("oatmeal");
        Server.API.UsersAPI.RegisterAccountWithUsernamePassword(
            "Wilma", password, "laptop", _ => isRegistered = true, error => Assert.Fail(error.ErrorMessage));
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
            "Wilma", TavrinUtils.ToHashedString("oatmeal"), () => Assert.Fail("The response wasn't lost"), _ => hasFailed = true);
        _players.PlayUntil(() => hasFailed);
        proxy.LostPath = null;
        _players.StartOn("desktop", server: proxy.Address);
        _players.PlayUntil(() => Server.IsAuthenticated);
        Assert.Equal("Theo", Server.CachedMasterAccountUserData!.DisplayName);
    }

    [Fact]
    public void Player_who_enters_a_code_on_a_shared_computer_does_not_link_the_account_of_the_previous_player()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        var code = CreateLinkCode();
        _players.StartOn("laptop", TimeSpan.FromMinutes(1));
        _players.SignUp("Theo");
        Server.API.AuthenticationAPI.Logout();
        Model.Game!.PopupManager.CloseAllPopups(instant: true);
        Model.Game.PopupManager.RequestSinglePopup(new LinkUseCodePopupRequest());
        _players.PlayUntil(() => _players.FindAll<LinkUseCodePopup>().Any(popup => popup.IsLive));
        var popup = _players.Find<LinkUseCodePopup>();

        // The connection returns, and the game signs in the previous player.
        Server.AuthenticationController.AutoAuthenticate(_ => { }, () => { });
        _players.PlayUntil(() => Server.IsAuthenticated);
        popup.Code.Text = code;
        popup.Object.GetInChildren<QVBButton>().Single(button => button.Texts is [{ Text: "Go on" }]).Click();
        _players.PlayUntil(() => Server.CachedMasterAccountUserData?.DisplayName == "Wilma");
        Assert.Single(_players.Host.Database.Read("SELECT 1 FROM accounts WHERE name = 'Theo' AND joined IS NULL", _ => true));
    }

    /// <summary>
    /// The game may sign in the previous player of a shared computer, and ask about the towns of that player, while the sign-in of another one is running.
    /// </summary>
    [Fact]
    public void Answer_to_a_question_about_the_towns_of_the_previous_player_does_not_archive_one_for_the_next_player()
    {
        _players.StartOn("tablet");
        _players.SignUp("Theo");
        PlaySeparately();
        using var proxy = new LossyProxy(_players.Host.Address, seed: 1);
        _players.StartOn("desktop", server: proxy.Address);
        _players.PlayUntil(() => IsAsked);

        // The connection is bad, so the question is still open when the next player is signed in.
        proxy.LostPath = "cloudsaving/v2/getCloudSave";
        Server.AuthenticationController.AuthenticateUserName(
            "Theo", TavrinUtils.ToHashedString("oatmeal"), _ => { }, error => Assert.Fail(error.ErrorMessage));
        _players.PlayUntil(() => Server.CachedMasterAccountUserData?.DisplayName == "Theo");
        var isAnswered = false;
        Model.Game!.PopupManager.OpenedPopupRequests.OfType<CloudStorageConflictPopupRequest>().Single()
            .RemoteAction(() => isAnswered = true, () => isAnswered = true);
        _players.PlayUntil(() => isAnswered);
        Assert.Equal(0, _players.Host.Database.Read("SELECT count(*) FROM saves WHERE archived_until IS NOT NULL", row => row.GetInt32(0)).Single());
    }

    private void AssertNoConflict(string computer, long cash)
    {
        _players.StartOn(computer);
        _players.PlayUntil(() => Server.CloudStorage.HasRead);
        _players.Pass(5);
        Assert.Equal((default, cash), (Server.CloudStorage.LastResolutionResult, Cash));
    }

    // Plays on the desktop without a connection, and then on the laptop. Returns the cash of the two towns.
    private (long Desktop, long Laptop) PlaySeparately()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        _players.StartOn("laptop");
        _players.SignIn("Wilma");
        _players.StartOn("desktop", server: UnreachableServer);
        Build(cash: 50);
        var desktop = Cash;
        _players.StartOn("laptop");
        Build(cash: 7);
        return (desktop, Cash);
    }

    private void ReturnHere()
    {
        GenericPopupRequest? notice = null;
        Polling.Until(
            () => (notice = Model.Game!.PopupManager.OpenedPopupRequests.OfType<GenericPopupRequest>()
                .SingleOrDefault(request => request.AnalyticsScreenName == "played_elsewhere")) != null,
            () => _players.Pass(0.5));
        notice!.LeftButton!.Action!();
    }

    private void Damage(int newest, string payload) => _players.Host.Database.Write(
        "UPDATE saves SET payload = $1 WHERE number IN (SELECT number FROM saves ORDER BY number DESC LIMIT $2)", Convert.FromBase64String(payload), newest);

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
