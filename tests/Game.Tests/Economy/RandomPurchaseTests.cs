using System.Numerics;
using Harborside.Game.Backend;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Quests;
using Harborside.Game.Shop;
using Harborside.Game.Social;
using Harborside.Game.Tests.World;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Economy;

/// <summary>
/// Random clicks and keys, even several at once, must neither duplicate nor lose anything: each building that the player gains must have
/// been paid for or won. The tests play with a save of some days and count the buildings after each frame. To include a new popup, add a
/// line to <see cref="Actions"/>. After changes to payments, rewards or clicks, run more and longer games: <c>-explicit only -class
/// "*RandomPurchaseTests"</c>.
/// </summary>
[TakesLong]
public sealed class RandomPurchaseTests(SimulatedSave simulatedSave) : IClassFixture<SimulatedSave>
{
    private static readonly Action<Game, Random>[] Actions =
    [
        (game, random) => game.PopupManager.RequestSinglePopup(new ShopPopupRequest((ShopMenuTabs)(1 << random.Next(9)))),
        (game, _) => game.PopupManager.RequestSinglePopup(new BuildingWarehousePopupRequest()),
        (game, _) => game.PopupManager.RequestSinglePopup(new DailyQuestsPopupRequest()),
        (game, _) => game.PopupManager.RequestSinglePopup(new WheelOfFortunePopupRequest()),
        (game, _) => game.PopupManager.RequestSinglePopup(new KeyDealsPopupRequest()),
        (game, random) => game.PopupManager.RequestSinglePopup(new SocialPopupRequest((SocialPopupTab)random.Next(4))),
        (game, _) => game.StarterPackManager.ActiveStarterPack?.TryShowOffer(),
        (game, _) => game.WeeklyChallengesEventManager.CurrentEvent?.OpenEventPopup(),
        (game, _) => game.PresentsEventManager.CurrentEvent?.OpenEventPopup(),
        (game, _) => game.AdventCalendarEventManager.CurrentEvent?.OpenEventPopup(),
        (game, _) => game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetRemainingXpUntilLevelUp()), CurrenciesEarnedReason.UnitTest),
        (game, _) => game.Balance.EarnCurrencies(Currencies.Parse("Cash,90000,Gold,300,SilverKey,300,GoldKey,30,Token,9"), CurrenciesEarnedReason.UnitTest),
        (game, _) => game.Balance.SpendCurrencies(game.Balance.GetCurrency(CurrencyType.Cash), CurrenciesSpentReason.Unknown),
        (game, random) => Pick((game.IslandsManager.CurrentIsland as Island)?.GridObjectCollection.Buildings.OfType<Building>(), random)?.OnPressed(),
        (game, random) => Pick(
            (game.IslandsManager.CurrentIsland as Island)?.ExpansionManager.AllExpansionBlocks.Where(land => land.IsPlayerUnlockable), random)?.OnPressed(),
        (game, random) => game.IslandsManager.OpenIsland(Pick(game.IslandsManager.Islands.Where(island => island.IsActive), random)!),
    ];

    public static TheoryData<int> ManySeeds => [.. Enumerable.Range(3, 40)];

    [Fact]
    public void Player_who_collects_a_pack_to_pay_for_a_building_gets_the_building_or_keeps_the_cash()
    {
        using var driver = new GameDriver(1920, 1080);
        driver.Pass(TimeSpan.FromDays(5).TotalSeconds);
        CloseInterruptions(driver);
        var balance = driver.Game.Balance;
        balance.SpendCurrencies(balance.GetCurrency(CurrencyType.Cash), CurrenciesSpentReason.Unknown);
        driver.StartPlacing("cottage", Currency.CashCurrency(5000), durationSeconds: 60);
        driver.Click(driver.Find<BuildConfirmPopup>().ConfirmButton);
        driver.Click(driver.Find<MoreCashGoldPopup>().PackLine.IAPButton.Button);
        driver.Frames(90);
        driver.Click(driver.Find<ReceiveRewardPopup>().CollectButton);
        Assert.Equal(6000, balance.GetValue(CurrencyType.Cash) + (5000 * driver.Game.IslandsManager.GetBuildingCount("cottage")));
    }

    [Fact]
    public void Free_starter_pack_is_given_once_even_after_several_quick_clicks()
    {
        using var driver = new GameDriver(1920, 1080);
        var (balance, level) = (driver.Game.Balance, driver.Game.XPLevel);
        balance.EarnCurrencies(Currency.XPCurrency(level.GetXpRequiredForLevel(6)), CurrenciesEarnedReason.UnitTest);
        for (var next = 2; next <= 6; next++)
            level.EarnLevelUpReward(next, () => { });
        CloseInterruptions(driver);
        var (gold, button) = (balance.GetValue(CurrencyType.Gold), driver.PointOn(driver.Find<StarterPackHUDButton>().Button));
        Tap(driver.Application, button);
        driver.Frames(6);
        Press(driver.Application, Key.Enter);
        driver.Frames(120);
        for (var tries = 0; tries < 6; tries++, driver.Frames(120))
        {
            if (driver.FindAll<ReceiveRewardPopup>().FirstOrDefault() is { } gift)
                driver.Click(gift.CollectButton);
            else if (driver.FindAll<StarterPackPopup>().FirstOrDefault() is { } pack)
                driver.Click(pack.Object.GetInChildren<IAPButton>().First().Button);
        }
        Assert.Equal(gold + 15, balance.GetValue(CurrencyType.Gold));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Random_input_neither_duplicates_nor_loses_anything(int seed) => Play(seed, steps: 100);

    [Theory(Explicit = true)]
    [MemberData(nameof(ManySeeds))]
    public void Long_random_input_neither_duplicates_nor_loses_anything(int seed) => Play(seed, steps: 1000);

    private void Play(int seed, int steps)
    {
        using var time = new TestTime(SimulatedSave.End.AddDays(seed * 11 % 300));
        using var log = new LogCapture();
        var app = time.Application;
        var random = new Random(seed);
        var recentActions = new Queue<string>();
        var allowedGains = 0;
        simulatedSave.CopyTo(app.DataFolder);
        GameRandom.Shared = new GameRandom(seed);
        app.Screen.Set(seed % 3 == 0 ? new Vector2(640, 360) : new Vector2(1920, 1080));
        ServerAddresses.Current.UseEmbeddedServer();
        time.EnterTown();
        app.IsDrawing = false;
        var game = ((IModelSceneRequest)Loader.LastSceneRequest!).Model!.Game!;
        game.Balance.CurrenciesSpentEvent += cost => Record($"paid {cost}", allowsGain: true);
        game.Balance.CurrenciesEarnedEvent += (gain, reason) => Record($"{reason} {gain}");
        game.BuildingWarehouseManager.WarehouseBuildingAddedEvent += (building, _, from) =>
            Record($"won {building.BaseKey}", allowsGain: from is not IBuilding);
        var (owned, beingDemolished) = Count(game);
        for (var step = 0; step < steps && !app.HasQuit; step++)
        {
            var buttons = FindButtons(app);
            for (var presses = random.Next(4); presses > 0 && buttons.Count > 0; presses--)
            {
                var (button, point) = buttons[random.Next(buttons.Count)];
                Record(
                    $"{button.Object.GetInParents<Popup>()?.GetType().Name} "
                    + $"'{string.Join('|', button.Object.GetInChildren<QVBText>().Select(text => text.Text))}'");
                Tap(app, point, finger: random.Next(3));
                PlayFrames(random.Next(3) * random.Next(12));
            }
            if (random.Next(4) == 0)
            {
                var key = Pick([Key.Enter, Key.Space, Key.Escape, Key.Tab], random);
                Record($"{key}");
                Press(app, key);
            }
            if (random.Next(8) == 0)
                Tap(app, new Vector2(random.Next((int)app.Screen.Size.X), random.Next((int)app.Screen.Size.Y)));
            if (random.Next(20) == 0)
                time.Pass(random.Next(400) * 60);
            if (random.Next(6) == 0 && !game.PopupManager.IsShowingPopup && game.TutorialManager.ActiveTutorial == null)
                Actions[random.Next(Actions.Length)](game, random);
            PlayFrames(random.Next(40));
        }

        void PlayFrames(int frames)
        {
            for (; frames >= 0 && !app.HasQuit; frames--)
            {
                allowedGains = 0;
                time.Frames();
                Assert.True(!log.Entries.Any(static entry => entry.Type is LogType.Exception), string.Join("\n", [.. recentActions, .. log.Take()]));
                log.Take();
                var (now, nowBeingDemolished) = Count(game);
                foreach (var key in now.Keys.Union(owned.Keys))
                {
                    var change = now.GetValueOrDefault(key) - owned.GetValueOrDefault(key);
                    Assert.True(
                        change <= allowedGains && -change <= beingDemolished.GetValueOrDefault(key), $"{key}: {change}\n{string.Join("\n", recentActions)}");
                }
                (owned, beingDemolished) = (now, nowBeingDemolished);
            }
        }

        void Record(string what, bool allowsGain = false)
        {
            allowedGains += allowsGain ? 1 : 0;
            recentActions.Enqueue(what);
            if (recentActions.Count > 40)
                recentActions.Dequeue();
        }
    }

    /// <summary>Counts the buildings that the player owns, placed or stored, and those of them that are being demolished.</summary>
    private static (Dictionary<string, int> Owned, Dictionary<string, int> BeingDemolished) Count(Game game)
    {
        var standing = game.IslandsManager.Islands.SelectMany(island => island.GridObjectCollection.Buildings).ToList();
        var stored = game.BuildingWarehouseManager.NewBuildings.Concat(game.BuildingWarehouseManager.StoredBuildings).Select(building => building.Name);
        return (standing.Select(building => building.Properties.BaseKey).Concat(stored).CountBy(key => key).ToDictionary(),
            standing.Where(building => building.State is BuildingState.Demolishing).CountBy(building => building.Properties.BaseKey).ToDictionary());
    }

    private static List<(Button Button, Vector2 Point)> FindButtons(Application app)
    {
        var (found, hits) = (new List<(Button, Vector2)>(), new List<Hit>());
        foreach (var button in app.Scenes.FindAll<Button>().Where(button => button.Object.IsActiveInScene))
        {
            if (button.Object.GetInParents<Canvas>()?.Camera is not { } camera)
                continue;
            var point = camera.WorldToScreen(new Vector3(button.Object.Rect.ToWorld(button.Object.Rect.Rect.Centre), 0));
            hits.Clear();
            app.Events.FindHits(point, hits);
            if (hits.FirstOrDefault().Object?.GetInParents<Button>() == button)
                found.Add((button, point));
        }
        return found;
    }

    private static T? Pick<T>(IEnumerable<T>? things, Random random) =>
        things?.ToList() is { Count: > 0 } list ? list[random.Next(list.Count)] : default;

    private static void Tap(Application app, Vector2 point, int finger = InputEvent.Mouse)
    {
        foreach (var kind in (ReadOnlySpan<InputKind>)[InputKind.PointerMove, InputKind.PointerDown, InputKind.PointerUp])
            app.Input.Add(new InputEvent(kind) { Position = point, Pointer = finger, Button = PointerButton.Left });
    }

    private static void Press(Application app, Key key)
    {
        app.Input.Add(new InputEvent(InputKind.KeyDown) { Key = key });
        app.Input.Add(new InputEvent(InputKind.KeyUp) { Key = key });
    }

    // Ends all tutorials and closes all popups.
    private static void CloseInterruptions(GameDriver driver)
    {
        for (var turn = 0; turn < 8; turn++, driver.Frames(60))
        {
            driver.Game.TutorialManager.QuitTutorial();
            driver.Game.PopupManager.CloseAllPopups(instant: true);
        }
    }
}
