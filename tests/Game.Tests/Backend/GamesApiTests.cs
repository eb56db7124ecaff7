using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Shop;
using Harborside.Game.Tests.Tutorial;

namespace Harborside.Game.Tests.Backend;

/// <summary>The older game service, on a real server: gifts, messages, changed game data, products, sales and the newsletter.</summary>
public sealed class GamesApiTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly TestServer _server = new();

    public GamesApiTests() => ServerAddresses.Current.UseOnly(_server.Address);

    public void Dispose()
    {
        _time.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void New_gifts_are_given_once_to_existing_players_and_changed_game_data_applies_at_the_next_start()
    {
        var model = new Model();
        Write("gift.welcome = C500");
        Sync(model, model.StartGame());
        var player = (model.Device.User.UserId, model.Device.User.UserKey);
        Assert.True(player.UserId > 0 && player.UserKey != "");
        Assert.False(model.Game!.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>());

        // A wrong entry of a gift is skipped, and the rest is given.
        Write("gift.welcome = C500\ngift.summer = G25,C1.000\nproperty.featureFlags.welcomeSceneEnabled = false");
        Sync(model, model.Game);
        Sync(model, model.Game);
        Assert.True(model.Game.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>(
            request => request.CurrenciesEarnedReason is CurrenciesEarnedReason.ServerGift && request.Reward.Currencies.GetValue(CurrencyType.Gold) == 25));

        // The gift wasn't collected, so it is offered again. The player has kept their id, and the save doesn't contain their key.
        _time.Restart(TimeSpan.FromHours(1));
        model = new Model();
        var game = model.StartGame();
        Assert.True(game.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>());
        Assert.False(game.Properties.FeatureFlagProperties.WelcomeSceneEnabled);
        Assert.Equal(player.UserId, game.GameServer.WebService.UserId);
        Assert.DoesNotContain(
            player.UserKey, string.Concat(Directory.GetFiles(Path.Combine(Application.Current.DataFolder, "Storage")).Select(File.ReadAllText)));

        // On another computer the server creates a new player id, but the save still knows which gifts were given.
        ServerAddresses.Current.UseOnly(_server.Address);
        model.Device.User.SetHaldenServerIds(-1, "");
        Write("gift.welcome = C500\ngift.summer = G25\ngift.autumn = G7");
        Sync(model, game);
        Assert.True(game.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>(request => request.Reward.Currencies.GetValue(CurrencyType.Gold) == 7));

        // No gift is repeated after a response without gifts, which the server sends while its settings file is being written.
        game.PopupManager.CloseAllPopups();
        foreach (var lines in (string[])["", "gift.welcome = C500\ngift.summer = G25\ngift.autumn = G7"])
        {
            Write(lines);
            Sync(model, game);
        }
        Assert.False(game.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>());
    }

    [Fact]
    public void Save_is_loaded_even_if_no_game_can_be_created_with_the_changed_game_data()
    {
        var model = Enter();
        model.Game!.Balance.EarnCurrencies(Currency.CashCurrency(1234), CurrenciesEarnedReason.Unknown);
        var cash = model.Game.Balance.GetValue(CurrencyType.Cash);
        Write("property.featureFlags.welcomeSceneEnabled = false");
        var start = new StartWithoutChanges(model);
        using (var log = new LogCapture())
        {
            Loader.LoadScene(start);
            Polling.Until(() => !Loader.IsLoading, () => _time.Frames());
            Assert.Contains(log.Take(), text => text.StartsWith("No game could be created") && text.Contains("featureFlags.welcomeSceneEnabled"));
        }
        model = start.Model!;
        Assert.Equal((true, cash), (model.Game!.Properties.FeatureFlagProperties.WelcomeSceneEnabled, model.Game.Balance.GetValue(CurrencyType.Cash)));
        Assert.Null(model.StorageController.DamageNotice);
    }

    [Fact]
    public void Server_that_sends_its_response_very_slowly_does_not_block_the_start()
    {
        using var server = new LoopbackServer(async (_, stream) =>
        {
            await stream.WriteAsync("HTTP/1.1 200 OK\r\n\r\n"u8.ToArray());
            while (true)
            {
                await stream.WriteAsync("."u8.ToArray());
                await Task.Delay(50);
            }
        });
        _time.WaitsForServers = false;
        ServerAddresses.Current.UseOnly(server.Address.TrimEnd('/'));
        _time.Launch();
        _time.AwaitScene("Welcome");
    }

    [Fact]
    public void Gift_of_a_server_message_is_given_once_even_if_the_game_was_closed_before_it_was_collected()
    {
        var model = new Model();
        Write("");
        Sync(model, model.StartGame());
        Write(
            "message.may.Type = gift\nmessage.may.giftgold = 10\nmessage.may.goldgift = 5\n"
            + "message.may.messagetype = openpopup\nmessage.june.type = openpopup\nmessage.june.popup = Shop");
        Sync(model, model.Game!);
        Assert.True(IsOffered(model.Game!));

        // The game was closed before the gift was collected, so it is offered again at the next start, but not a third time.
        _time.Restart(TimeSpan.FromHours(1));
        model = new Model();
        var game = model.StartGame();
        Assert.True(IsOffered(game));
        game.PopupManager.CloseAllPopups();
        ServerAddresses.Current.UseOnly(_server.Address);
        Sync(model, game);
        Assert.False(IsOffered(game));

        static bool IsOffered(Game game) => game.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>(
            request => request.Reward.Currencies.GetValue(CurrencyType.Gold) == 15 && request.Reward.Currencies.GetValue(CurrencyType.Cash) == 0);
    }

    [Fact]
    public void Product_list_of_the_server_is_requested_once_a_day()
    {
        WritePrice(5);
        var model = new Model();
        Write("");
        Sync(model, model.StartGame());
        _time.Await(() => !model.Game!.Get<IAPStore>().Catalog.AreCachedPricePointsOutDated);
        Assert.Equal(5, FindPrice(model));
        Assert.NotEmpty(model.Game!.Get<IAPStore>().Catalog.GetProducts(_ => true));

        WritePrice(7);
        _time.Pass(TimeSpan.FromHours(25));
        Assert.True(model.Game!.Get<IAPStore>().Catalog.AreCachedPricePointsOutDated);
        Sync(model, model.Game);
        _time.Await(() => !model.Game.Get<IAPStore>().Catalog.AreCachedPricePointsOutDated);
        _time.Restart(TimeSpan.FromHours(1));
        model = new Model();
        model.StartGame();
        Assert.Equal(7, FindPrice(model));
        Assert.Null(model.Game!.Get<IAPStore>().Catalog.FindProduct(product => product.Identifier == "gold_2"));

        // A list that would give products away isn't used. Without a list, the game's own one returns.
        foreach (var field in (string[])["euro = 2", "dolar = 2", "dollar = -2", "dollar = 1,5"])
        {
            WriteField(field);
            Assert.Equal(7, RestartAfterSync());
        }
        File.Delete(_server.GetPath("pricepoints.txt"));
        Assert.Equal(1, RestartAfterSync());
        Assert.NotNull(model.Game!.Get<IAPStore>().Catalog.FindProduct(product => product.Identifier == "gold_2"));

        decimal RestartAfterSync()
        {
            using var log = new LogCapture();
            _time.Pass(TimeSpan.FromHours(25));
            ServerAddresses.Current.UseOnly(_server.Address);
            Sync(model, model.Game!);
            _time.Await(() => !model.Game!.Get<IAPStore>().Catalog.AreCachedPricePointsOutDated || log.Take().Any(text => text.Contains("pricepoints")));
            _time.Restart(TimeSpan.FromHours(1));
            model = new Model();
            model.StartGame();
            return FindPrice(model);
        }

        void WritePrice(int dollars) => WriteField($"dollar = {dollars}");
        void WriteField(string field) => File.WriteAllText(
            _server.GetPath("pricepoints.txt"), $"gold_1.name = gold_1\ngold_1.{field}\ngold_1.available = true\ngold_1.game_category = Shop"
            + "\ngold_1.properties = currencies:Gold=10");
        static decimal FindPrice(Model model) => model.Game!.Get<IAPStore>().Catalog.FindProduct("gold_1")!.DollarPrice;
    }

    [Fact]
    public void First_newsletter_subscription_gives_a_reward_and_is_deleted_with_the_account()
    {
        var model = new Model();
        Write("");
        Sync(model, model.StartGame());
        Assert.False(Subscribe("wilma@"));
        Assert.True(Subscribe("wilma@tarry.example"));
        Assert.True(Subscribe("oats@tarry.example"));
        Assert.Equal("oats@tarry.example", Assert.Single(_server.Database.Read("SELECT email FROM readers", row => row.GetString(0))));
        var gifts = model.Game!.ServerGifts;
        gifts.ReceiveUndeliveredGifts();
        Assert.True(model.Game!.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>(
            request => request.Reward.Currencies.GetValue(CurrencyType.Gold) == 5));

        var isDeleted = false;
        model.Forever.GameServer.AccountsDeleter.RequestFinishedEvent += hasWorked => isDeleted = hasWorked;
        model.Forever.GameServer.AccountsDeleter.DeleteAccounts(model.Forever.ForeverRoutineRunner);
        _time.Await(() => isDeleted);
        Assert.Empty(_server.Database.Read("SELECT email FROM readers", row => row.GetString(0)));

        bool Subscribe(string email)
        {
            bool? hasWorked = null;
            model.Game!.NewsletterManager.SubmitEmailAsync(email, isAccepted => hasWorked = isAccepted);
            _time.Await(() => hasWorked != null);
            return hasWorked == true;
        }
    }

    [Fact]
    public void Currency_packs_are_on_sale_for_the_time_sent_by_the_server_if_the_game_data_allows_it()
    {
        var model = new Model();
        TestTutorials.SkipBeginning(model.StartGame());
        Write("saletype = cash, gold\nsaleseconds = 7200\nproperty.multiCurrencyIAPSales.saleSource = Any");
        Sync(model, model.Game!);
        Assert.Empty(GetSales(model));

        // The changed game data applies from the next start, which reads the stored response again. " gold" is unknown because of its
        // blank.
        _time.Restart(TimeSpan.FromHours(1));
        ServerAddresses.Current.UseOnly(_server.Address);
        model = new Model();
        model.StartGame();
        Assert.Equal([(CurrencyType.Cash, true), (CurrencyType.Gold, false)], GetSales(model));

        Write("saletype = cash,gold\nsaleseconds = 1e300\nproperty.multiCurrencyIAPSales.saleSource = Any");
        Sync(model, model.Game!);
        _time.Pass(TimeSpan.FromHours(3));
        Sync(model, model.Game!);
        Assert.Empty(GetSales(model));

        Write("saletype = cash,gold\nsaleseconds = 7200\nproperty.multiCurrencyIAPSales.saleSource = Any");
        Sync(model, model.Game!);
        Assert.Equal([(CurrencyType.Cash, true), (CurrencyType.Gold, true)], GetSales(model));
    }

    [Theory]
    [InlineData("property_a_b", "a.b")]
    [InlineData("property2__a_b__c", "a_b.c")]
    [InlineData("property2_x", null)]
    [InlineData("other_key", null)]
    public void Keys_of_remote_values_are_converted_to_keys_of_game_data(string key, string? gameDataKey) =>
        Assert.Equal(gameDataKey, RemoteConfig.GetGameDataKey(key));

    [Fact]
    public void Groups_of_AB_tests_are_parsed_from_the_text_of_the_server()
    {
        Assert.Equal([new("1", "a"), new("2", "b"), new("13", "c")], MABManager.ParseGroups("1a2b13c")!);
        Assert.Empty(MABManager.ParseGroups("7")!);
        Assert.Null(MABManager.ParseGroups("undefined1a"));
    }

    [Theory]
    [InlineData("secrets")]
    [InlineData("key")]
    public void Town_is_kept_if_the_file_with_the_login_or_its_key_is_damaged(string file)
    {
        var game = Play();
        game.Balance.EarnCurrencies(Currency.CashCurrency(1234), CurrenciesEarnedReason.Unknown);
        var cash = game.Balance.GetValue(CurrencyType.Cash);
        File.WriteAllText(Path.Combine(Application.Current.DataFolder, "Secrets", file), "?");
        Assert.Equal(cash, Play().Balance.GetValue(CurrencyType.Cash));

        Game Play()
        {
            _time.Restart(TimeSpan.FromHours(1));
            ServerAddresses.Current.UseEmbeddedServer();
            var model = Enter();
            _time.Application.Scenes.Find<WelcomeView>()!.Play.Click();
            Polling.Until(() => !Loader.IsLoading && model.Forever.GameServer.TavrinServer.CloudStorage.Step > CloudSaveStep.Reading, () => _time.Frames());
            _time.Frames(100);
            return model.Game!;
        }
    }

    /// <summary>Returns for cash and gold whether their packs are on sale, or nothing if there is no sale.</summary>
    private static IEnumerable<(CurrencyType Type, bool IsOnSale)> GetSales(Model model)
    {
        var events = model.Game!.Get<Harborside.Game.LiveOps.LiveOps>().LiveOpsEventQueryManager;
        return events.GetQuery(LiveOpsEventType.MultiCurrencyIAP).RunningEvent == null
            ? []
            : new[] { CurrencyType.Cash, CurrencyType.Gold }.Select(type => (type, events.GetQuery(type).RunningEvent != null));
    }

    private Model Enter()
    {
        _time.Launch();
        Polling.Until(() => !Loader.IsLoading, () => _time.Frames());
        return ((IModelSceneRequest)Loader.LastSceneRequest!).Model!;
    }

    private void Write(string lines) => File.WriteAllText(_server.GetPath("settings.properties"), lines);

    private void Sync(Model model, Game game)
    {
        var isDone = false;
        model.Forever.ForeverRoutineRunner.BeginRoutine(Sync());
        _time.Await(() => isDone);
        model.StorageController.Save();

        System.Collections.IEnumerator Sync()
        {
            yield return game.GameServer.SyncWithServer(game);
            isDone = true;
        }
    }

    private sealed class StartWithoutChanges(Model model) : LoadModelSceneRequest(model)
    {
        public override string SceneName => SceneNames.Welcome;

        protected override void OnGameStarted(Model model)
        {
            if (!model.Game!.Properties.FeatureFlagProperties.WelcomeSceneEnabled)
                throw new InvalidOperationException("This game needs the welcome scene.");
        }
    }
}
