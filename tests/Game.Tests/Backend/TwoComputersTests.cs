using System.Numerics;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Backend;

/// <summary>One player with two computers, the whole game on each, and a real server between them.</summary>
public sealed class TwoComputersTests : IDisposable
{
    private const string Nowhere = "http://127.0.0.1:9";

    private readonly MultiDevicePlayers _players = new();

    private static Model Model => MultiDevicePlayers.Model;

    private static long Cash => Model.Game!.Balance.GetValue(CurrencyType.Cash);

    private static TavrinServer Server => Model.Forever.GameServer.TavrinServer;

    public void Dispose() => _players.Dispose();

    [Fact]
    public void Who_goes_from_computer_to_computer_finds_his_town_as_he_left_it_and_is_asked_nothing()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        var cash = Cash;

        // Nobody has built anything there yet.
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
    public void Who_played_on_both_computers_is_asked_once_and_finds_the_other_town_in_the_drawer()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        _players.StartOn("laptop");
        _players.SignIn("Wilma");
        _players.StartOn("desktop", server: Nowhere);
        Build(cash: 50);
        var desktop = Cash;
        _players.StartOn("laptop");
        Build(cash: 7);
        var laptop = Cash;

        _players.StartOn("desktop");
        Assert.Equal(desktop, Cash);
        Choose(request => request.LocalAction);
        _players.PlayUntil(() => Server.CloudStorage.LastResolutionResult == default);
        _players.StartOn("desktop");
        Assert.Equal((desktop, default), (Cash, Server.CloudStorage.LastResolutionResult));

        // Changes of computer lay nothing in the drawer, so the one that was given up is alone there.
        Assert.Equal(laptop, GetCash(Assert.Single(OpenDrawer())));
        SaveChoice.AskAboutArchive(_players.Find<GameSceneCloudSaveResolver>().Stage, OpenDrawer().Single());
        Choose(request => request.RemoteAction);
        _players.PlayUntil(() => !Loader.IsLoading && Cash == laptop);
        _players.PlayUntil(() => ListDrawer().Count == 1);
        Assert.Equal(desktop, GetCash(OpenDrawer().Single()));
    }

    [Theory]
    [InlineData("laptop", "desktop")]
    [InlineData("desktop", "laptop")]
    public void Who_copies_the_game_to_another_computer_and_plays_on_both_chooses_between_them(string first, string second)
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        _players.StartOn("tablet");
        _players.CopyFiles("desktop", "laptop");

        _players.StartOn(first, server: Nowhere);
        Build(cash: 5_000_000);
        var evening = Cash;
        _players.StartOn(second);
        Build(cash: 70_000);
        var later = Cash;
        _players.StartOn(first);
        Assert.Equal(evening, Cash);
        Choose(request => request.LocalAction);
        _players.PlayUntil(() => Server.CloudStorage.LastResolutionResult == default);
        Assert.Equal(later, GetCash(Assert.Single(OpenDrawer())));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_backup_and_what_was_played_after_it_are_both_kept(bool isPlayedFirst)
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        _players.StartOn("tablet");
        _players.CopyFiles("desktop", "disk");
        _players.StartOn("desktop");
        Build(cash: 5_000_000);
        var evening = Cash;
        _players.StartOn("tablet");
        _players.CopyFiles("disk", "desktop");
        if (isPlayedFirst)
        {
            _players.StartOn("desktop", server: Nowhere);
            Build(cash: 70_000);
        }
        _players.StartOn("desktop");
        long[] towns = [Cash, GetCash(Assert.Single(OpenDrawer()))];
        Assert.Equal(isPlayedFirst ? [71_234 + evening - 5_001_234, evening] : [evening, evening - 5_000_000], towns);
    }

    [Fact]
    public void A_window_that_was_left_open_waits_until_its_player_is_back()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        Model.StorageController.Save();
        _players.PlayUntil(() => !Server.CloudStorage.IsPushing);

        // The laptop plays on with that very town.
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
    public void Who_takes_his_town_over_while_he_still_plays_it_gets_what_he_did_a_moment_ago()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        var hand = 0;
        for (var frame = 0; frame < 40; frame++)
            Play();
        Earn(77_000);
        var cash = Cash;

        TavrinGetCloudStorageResponse? answer = null;
        Ask();
        _players.PlayUntil(() =>
        {
            Play();
            if (answer is { IsOnItsWay: true })
                Ask();
            return answer != null;
        });
        Assert.Equal(cash, GetCash(answer!.CloudSaveData!));
        Assert.True(Server.CloudStorage.IsPlayedElsewhere);

        // Nothing was done here that isn't there, so he is asked nothing when he is back.
        Server.CloudStorage.ReturnHere();
        _players.StartOn("desktop");
        Assert.Equal((cash, default), (Cash, Server.CloudStorage.LastResolutionResult));

        void Ask()
        {
            answer = null;
            Server.API.CloudSavingAPI.GetCloudStorage(
                "laptop", "", "", takesOver: true, awaitsNews: true, response => answer = response, error => Assert.Fail(error.ErrorMessage));
        }

        void Play()
        {
            Application.Current.Input.Add(new InputEvent(InputKind.PointerMove) { Position = new Vector2(100 + (hand++ % 9), 100) });
            _players.Pass(0.1);
        }
    }

    [Theory]
    [InlineData(null)]
    [InlineData(Nowhere)]
    public void Whoever_moves_his_data_goes_on_with_it(string? firstServer)
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        _players.StartOn("tablet");
        _players.CopyFiles("desktop", "laptop");
        _players.StartOn("laptop", server: firstServer);
        Model.StorageController.Save();
        AssertUnasked("laptop", Cash);
    }

    [Fact]
    public void Whoever_only_looks_at_his_town_without_a_network_finds_later_what_he_did_elsewhere()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        _players.StartOn("laptop");
        _players.SignIn("Wilma");
        _players.PlayUntil(() => !Loader.IsLoading && Cash > 1234);
        Build(cash: 1000);
        var cash = Cash;
        _players.StartOn("desktop", server: Nowhere);
        Application.Current.Input.Add(new InputEvent(InputKind.PointerMove) { Position = new Vector2(100, 100) });
        Model.StorageController.Save();
        AssertUnasked("desktop", cash);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(1440)]
    public void Whoever_played_elsewhere_while_the_game_was_minimised_goes_on_from_there(int minutes)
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

        // After a long time the game begins anew by itself.
        if (minutes < 30)
            ReturnHere();
        _players.PlayUntil(() => !Loader.IsLoading && Cash == cash);
        AssertUnasked("desktop", cash);
    }

    [Fact]
    public void Who_makes_an_account_goes_on_with_the_town_here_and_its_owner_finds_it_as_it_was()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        SignOut();
        Build(cash: 5);
        var cash = Cash;
        _players.SignUp("Theo");
        _players.PlayUntil(() => Server.CloudStorage is { LastResolutionResult: ConflictResolver.ConflictSolution.None, IsPushing: false });
        Assert.Equal(cash, Cash);
        Build(cash: 50);
        var theos = Cash;
        SignOut();
        _players.SignIn("Wilma");
        _players.PlayUntil(() => !Loader.IsLoading && Cash == cash);
        SignOut();
        _players.SignIn("Theo");
        _players.PlayUntil(() => !Loader.IsLoading && Cash == theos);
    }

    [Fact]
    public void Who_joins_by_a_code_chooses_between_both_towns_and_can_delete_it_all()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        string? code = null;
        Server.API.UsersAPI.GetAccountLinkCode(response => code = response.LinkCode!.Code, error => Assert.Fail(error.ErrorMessage));
        _players.PlayUntil(() => code != null);

        _players.StartOn("laptop", TimeSpan.FromMinutes(1));
        _players.SignUp("Theo");
        Build(cash: 77);
        var own = Cash;
        _players.Host.Database.Write(
            "INSERT INTO friendships VALUES ($1, 'A friend', $2, 1)", Server.CachedMasterAccountUserData!.UserId, (int)EGameFriendStatus.Friends);
        Server.LinkAccount(code!, () => { }, error => Assert.Fail(error.ErrorMessage));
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

    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, false)]
    public void A_deletion_without_an_answer_stays_on_offer_and_the_next_one_finishes_it(bool hasWorked, bool isNoticed)
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        var isReader = false;
        Model.Game!.Get<NewsletterManager>().SubmitEmailAsync("wilma@tarry.example", isAccepted => isReader = isAccepted);
        _players.PlayUntil(() => isReader);

        ServerAddresses.Current.UseOnly(Nowhere);
        Assert.False(DeleteAccount());
        if (hasWorked)
            _players.Host.Database.Write("DELETE FROM accounts");
        ServerAddresses.Current.UseOnly(_players.Host.Address);
        if (isNoticed)
            _players.PlayUntil(() => !Server.AuthenticationController.AuthenticationAllowed);
        Assert.True(Model.Forever.GameServer.AccountsDeleter.IsUnfinished);
        Assert.Equal((hasWorked ? 0 : 1, 1), (Count("accounts"), Count("readers")));
        Assert.True(DeleteAccount());
        Assert.Equal((0, 0, false), (Count("accounts"), Count("readers"), Model.Forever.GameServer.AccountsDeleter.IsUnfinished));
    }

    [Fact]
    public void Whoever_signs_out_after_a_deletion_that_failed_keeps_his_account()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        ServerAddresses.Current.UseOnly(Nowhere);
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
    public void A_damaged_copy_on_the_server_makes_way_for_the_one_before_it(int damaged, string fault)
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
        Damage(damaged, fault switch
        {
            "is no town" => TavrinStringCompression.Pack("no town"),
            "can't be played" => TavrinStringCompression.Pack(StorageController.StorageToString(unplayable)),
            _ => "AAAA",
        });
        _players.SignIn("Wilma");
        if (damaged == 3)
        {
            Choose(request => request.LocalAction);
            cash = Cash;
        }
        _players.PlayUntil(() => !Loader.IsLoading && Cash == cash && Server.CloudStorage.LastResolutionResult == default);
        Build(cash: 7);
        _players.StartOn("tablet");
        _players.SignIn("Wilma");
        _players.PlayUntil(() => !Loader.IsLoading && Cash == cash + 7);

        // A later version may know what to do with it.
        Assert.Single(ListDrawer());
    }

    [Fact]
    public void A_town_of_a_newer_version_stays_on_the_server_as_it_is()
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
    public void A_town_that_cannot_be_started_leaves_the_old_one_in_play()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        Build(cash: 1234);
        var cash = Cash;
        var isInDrawer = false;
        Server.CloudStorage.Archive.AddLocal(() => isInDrawer = true, () => Assert.Fail("The drawer can't be reached"));
        _players.PlayUntil(() => isInDrawer);
        Build(cash: 0);
        var broken = new StorageDictionary();
        broken.GetStorageDict("GameRoot").GetStorageDict("XPLevel").Set("Level", "high");
        Server.CloudStorage.PickCloud(ListDrawer().Single() with
        {
            GamePayloadBase64 = TavrinStringCompression.Pack(StorageController.StorageToString(broken)),
        }, isFromDrawer: true);
        Loader.LoadScene(new GameSceneRequest(Model));
        _players.PlayUntil(() => !Loader.IsLoading);
        Assert.Equal(cash, Cash);
        Assert.True(Model.Game!.PopupManager.IsPopupRequested<GenericPopupRequest>(request => request.AnalyticsScreenName == "cloudstorage_conflict_error"));

        // Nothing needs to be asked. A later version may know what to do with the other one, so it stays in the drawer.
        Assert.False(Model.Game.PopupManager.IsPopupRequested<CloudStorageConflictPopupRequest>());
        Build(cash: 1000);
        _players.Pass(5);
        Assert.Single(ListDrawer());
        _players.StartOn("desktop", server: Nowhere);
        Assert.Equal(cash + 1000, Cash);
    }

    [Fact]
    public void A_disk_that_was_full_for_a_moment_keeps_nobody_from_finding_his_town_elsewhere()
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
    public void A_session_that_the_server_has_forgotten_is_renewed()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        _players.Host.Database.Write("DELETE FROM sessions");
        Build(cash: 1234);
        _players.PlayUntil(() => _players.Host.Database.Read("SELECT 1 FROM sessions", _ => true).Count > 0);
        _players.PlayUntil(() => Server.CloudStorage is { HasRead: true, LastResolutionResult: ConflictResolver.ConflictSolution.None });
    }

    [Fact]
    public void Who_starts_without_a_network_plays_on_and_is_signed_in_when_it_is_back()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        _players.StartOn("desktop", server: Nowhere);
        Assert.True(Server.AuthenticationController.HasConnectionFailure);
        Earn(1234);

        ServerAddresses.Current.UseOnly(_players.Host.Address);
        _players.PlayUntil(() => Server.CloudStorage.HasRead);
        Assert.False(Model.Game!.PopupManager.IsPopupRequested<CloudStorageConflictPopupRequest>());
    }

    [Fact]
    public void Who_played_without_a_network_is_not_asked_which_town_is_his()
    {
        _players.StartOn("desktop");
        _players.SignUp("Wilma");
        _players.StartOn("desktop", server: Nowhere);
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
        _players.StartOn("desktop", server: Nowhere);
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
                ServerAddresses.Current.UseOnly(Nowhere);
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

    private void AssertUnasked(string computer, long cash)
    {
        _players.StartOn(computer);
        _players.PlayUntil(() => Server.CloudStorage.HasRead);
        _players.Pass(5);
        Assert.Equal((default, cash), (Server.CloudStorage.LastResolutionResult, Cash));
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

    private void Earn(int cash, MultiDevicePlayers? players = null)
    {
        (players ?? _players).Touch();
        Model.Game!.Balance.EarnCurrencies(Currency.CashCurrency(cash), CurrenciesEarnedReason.Unknown);
    }

    /// <summary>Plays for a while: there is a town worth keeping.</summary>
    private void Build(int cash, MultiDevicePlayers? players = null)
    {
        Earn(cash, players);
        if (Model.Game!.XPLevel.Level == 1)
            Model.Game.Balance.EarnCurrencies(new Currency(CurrencyType.XP, 100), CurrenciesEarnedReason.Unknown);
        Model.StorageController.Save();
    }

    private static long GetCash(TavrinCloudSaveData town)
    {
        Assert.True(StorageController.StringToStorage(TavrinStringCompression.Unpack(town.GamePayloadBase64), out var root));
        return root.GetStorageDict("GameRoot").GetStorageDict("Balance").GetStorageDict("Balance").Get("Cash", 0L);
    }

    private void Damage(int newest, string payload) => _players.Host.Database.Write(
        "UPDATE saves SET payload = $1 WHERE number IN (SELECT number FROM saves ORDER BY number DESC LIMIT $2)", Convert.FromBase64String(payload), newest);

    private int Count(string table) => _players.Host.Database.Read($"SELECT count(*) FROM {table}", row => row.GetInt32(0)).Single();

    private bool DeleteAccount()
    {
        bool? isDeleted = null;
        Model.Forever.ForeverRoutineRunner.BeginRoutine(Model.Forever.GameServer.AccountsDeleter.DeleteAccounts(hasWorked => isDeleted = hasWorked));
        _players.PlayUntil(() => isDeleted != null);
        return isDeleted == true;
    }

    private void SignOut()
    {
        Server.AuthenticationController.SetSocialAuthenticationAllowed(false);
        _players.PlayUntil(() => !Server.IsAuthenticated);
    }

    private IReadOnlyList<TavrinCloudSaveData> ListDrawer()
    {
        IReadOnlyList<TavrinCloudSaveData>? lines = null;
        Server.CloudStorage.Archive.GetAll(all => lines = all, () => Assert.Fail("The drawer can't be reached"));
        _players.PlayUntil(() => lines != null);
        return lines!;
    }

    private List<TavrinCloudSaveData> OpenDrawer()
    {
        var (lines, towns) = (ListDrawer(), new List<TavrinCloudSaveData>());
        foreach (var line in lines)
            Server.CloudStorage.Archive.Get(line, towns.Add, () => Assert.Fail("It is gone"));
        _players.PlayUntil(() => towns.Count == lines.Count);
        return towns;
    }

    private void Choose(Func<CloudStorageConflictPopupRequest, CloudStorageConflictPopupRequest.ConflictResolutionCallback> choice)
    {
        CloudStorageConflictPopupRequest? request = null;
        _players.PlayUntil(() => (request = Model.Game!.PopupManager.OpenedPopupRequests.OfType<CloudStorageConflictPopupRequest>().SingleOrDefault()) != null);
        choice(request!)(() => Model.Game!.PopupManager.ClosePopup(request!), () => Assert.Fail("The choice didn't work"));
    }
}
