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
using GameSession = Harborside.Game.Core.Game;

namespace Harborside.Game.Tests.Economy;

/// <summary>
/// What is gained was paid for or won, once, and nothing that was owned is lost, whatever is pressed at once. Somebody presses at random, with several
/// fingers and keys, in a town of some days, while its buildings are counted. A new window is one more line in <see cref="Windows"/>. After a change to
/// how things are paid, won or clicked, let many of them play, each for longer: <c>-explicit only -class "*LedgerTests"</c>.
/// </summary>
[TakesLong]
public sealed class LedgerTests(GrownTown town) : IClassFixture<GrownTown>
{
    private static readonly Action<GameSession, Random>[] Windows =
    [
        (game, dice) => game.PopupManager.RequestSinglePopup(new ShopPopupRequest((ShopMenuTabs)(1 << dice.Next(9)))),
        (game, _) => game.PopupManager.RequestSinglePopup(new BuildingWarehousePopupRequest()),
        (game, _) => game.PopupManager.RequestSinglePopup(new DailyQuestsPopupRequest()),
        (game, _) => game.PopupManager.RequestSinglePopup(new WheelOfFortunePopupRequest()),
        (game, _) => game.PopupManager.RequestSinglePopup(new KeyDealsPopupRequest()),
        (game, dice) => game.PopupManager.RequestSinglePopup(new SocialPopupRequest((SocialPopupTab)dice.Next(4))),
        (game, _) => game.Get<StarterPackManager>().ShowOffer(),
        (game, _) => game.Get<WeeklyChallengesEventManager>().CurrentEvent?.OpenEventPopup(),
        (game, _) => game.Get<PresentsEventManager>().CurrentEvent?.OpenEventPopup(),
        (game, _) => game.Get<AdventCalendarEventManager>().CurrentEvent?.OpenEventPopup(),
        (game, _) => game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetRemainingXpUntilLevelUp()), CurrenciesEarnedReason.UnitTest),
        (game, _) => game.Balance.EarnCurrencies(Currencies.Parse("Cash,90000,Gold,300,SilverKey,300,GoldKey,30,Token,9"), CurrenciesEarnedReason.UnitTest),
        (game, _) => game.Balance.SpendCurrencies(game.Balance.GetCurrency(CurrencyType.Cash), CurrenciesSpentReason.Unknown),
        (game, dice) => Pick((game.IslandsManager.CurrentIsland as Island)?.GridObjectCollection.Buildings.OfType<Building>(), dice)?.Open(),
        (game, dice) => Pick(
            (game.IslandsManager.CurrentIsland as Island)?.ExpansionManager.AllExpansionBlocks.Where(land => land.IsPlayerUnlockable), dice)?.OnPressed(),
        (game, dice) => game.IslandsManager.OpenIsland(Pick(game.IslandsManager.Islands.Where(island => island.IsActive), dice)!),
    ];

    public static TheoryData<int> ManySeeds => [.. Enumerable.Range(3, 40)];

    [Fact]
    public void Who_takes_a_crate_to_pay_for_a_house_gets_the_house_or_keeps_the_money()
    {
        using var visit = new GameDriver(1920, 1080);
        visit.Pass(TimeSpan.FromDays(5).TotalSeconds);
        Calm(visit);
        var balance = visit.Game.Balance;
        balance.SpendCurrencies(balance.GetCurrency(CurrencyType.Cash), CurrenciesSpentReason.Unknown);
        visit.Hold("cottage", Currency.CashCurrency(5000), durationSeconds: 60);
        visit.Click(visit.Find<BuildConfirmPopup>().ConfirmButton);
        visit.Click(visit.Find<MoreCashGoldPopup>().PackLine.IAPButton.Button);
        visit.Frames(90);
        visit.Click(visit.Find<ReceiveRewardPopup>().CollectButton);
        Assert.Equal(6000, balance.GetValue(CurrencyType.Cash) + (5000 * visit.Game.IslandsManager.GetBuildingCount("cottage")));
    }

    [Fact]
    public void The_gift_for_beginners_is_given_once()
    {
        using var visit = new GameDriver(1920, 1080);
        var (balance, level) = (visit.Game.Balance, visit.Game.XPLevel);
        balance.EarnCurrencies(Currency.XPCurrency(level.GetXpRequiredForLevel(6)), CurrenciesEarnedReason.UnitTest);
        for (var next = 2; next <= 6; next++)
            level.EarnLevelUpReward(next, () => { });
        Calm(visit);
        var (gold, button) = (balance.GetValue(CurrencyType.Gold), visit.PointOn(visit.Find<StarterPackHUDButton>().Button));
        Tap(visit.Application, button);
        visit.Frames(6);
        Press(visit.Application, Key.Enter);
        visit.Frames(120);
        for (var tries = 0; tries < 6; tries++, visit.Frames(120))
        {
            if (visit.FindAll<ReceiveRewardPopup>().FirstOrDefault() is { } gift)
                visit.Click(gift.CollectButton);
            else if (visit.FindAll<StarterPackPopup>().FirstOrDefault() is { } pack)
                visit.Click(pack.Object.GetInChildren<IAPButton>().First().Button);
        }
        Assert.Equal(gold + 15, balance.GetValue(CurrencyType.Gold));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Whatever_is_pressed_at_once_nothing_is_doubled_and_nothing_lost(int seed) => Play(seed, steps: 100);

    [Theory(Explicit = true)]
    [MemberData(nameof(ManySeeds))]
    public void Nor_in_a_long_evening(int seed) => Play(seed, steps: 1000);

    private void Play(int seed, int steps)
    {
        using var time = new TestTime(GrownTown.End.AddDays(seed * 11 % 300));
        using var log = new LogCapture();
        var (app, dice, trail, explained) = (time.Application, new Random(seed), new Queue<string>(), 0);
        town.CopyTo(app.DataFolder);
        GameRandom.Shared = new GameRandom(seed);
        app.Screen.Set(seed % 3 == 0 ? new Vector2(640, 360) : new Vector2(1920, 1080));
        ServerAddresses.Current.UseEmbeddedServer();
        time.EnterTown();
        app.IsDrawing = false;
        var game = ((IModelSceneRequest)Loader.LastSceneRequest!).Model!.Game!;
        game.Balance.CurrenciesSpentEvent += cost => Note($"paid {cost}", explains: true);
        game.Balance.CurrenciesEarnedEvent += (gain, reason) => Note($"{reason} {gain}");
        game.BuildingWarehouseManager.WarehouseBuildingAddedEvent += (building, _, from) => Note($"won {building.BaseKey}", explains: from is not IBuilding);
        var (owned, leaving) = Count(game);
        for (var step = 0; step < steps && !app.HasQuit; step++)
        {
            var buttons = FindButtons(app);
            for (var presses = dice.Next(4); presses > 0 && buttons.Count > 0; presses--)
            {
                var (button, point) = buttons[dice.Next(buttons.Count)];
                Note(
                    $"{button.Object.GetInParents<Popup>()?.GetType().Name} "
                    + $"'{string.Join('|', button.Object.GetInChildren<QVBText>().Select(text => text.Text))}'");
                Tap(app, point, finger: dice.Next(3));
                PlayFrames(dice.Next(3) * dice.Next(12));
            }
            if (dice.Next(4) == 0)
            {
                var key = Pick([Key.Enter, Key.Space, Key.Escape, Key.Tab], dice);
                Note($"{key}");
                Press(app, key);
            }
            if (dice.Next(8) == 0)
                Tap(app, new Vector2(dice.Next((int)app.Screen.Size.X), dice.Next((int)app.Screen.Size.Y)));
            if (dice.Next(20) == 0)
                time.Pass(dice.Next(400) * 60);
            if (dice.Next(6) == 0 && !game.PopupManager.IsShowingPopup && game.Get<TutorialManager>().ActiveTutorial == null)
                Windows[dice.Next(Windows.Length)](game, dice);
            PlayFrames(dice.Next(40));
        }

        void PlayFrames(int frames)
        {
            for (; frames >= 0 && !app.HasQuit; frames--)
            {
                explained = 0;
                time.Frames();
                Assert.True(!log.Entries.Any(static entry => entry.Type is LogType.Exception), string.Join("\n", [.. trail, .. log.Take()]));
                log.Take();
                var (now, nowLeaving) = Count(game);
                foreach (var key in now.Keys.Union(owned.Keys))
                {
                    var change = now.GetValueOrDefault(key) - owned.GetValueOrDefault(key);
                    Assert.True(change <= explained && -change <= leaving.GetValueOrDefault(key), $"{key}: {change}\n{string.Join("\n", trail)}");
                }
                (owned, leaving) = (now, nowLeaving);
            }
        }

        void Note(string what, bool explains = false)
        {
            explained += explains ? 1 : 0;
            trail.Enqueue(what);
            if (trail.Count > 40)
                trail.Dequeue();
        }
    }

    /// <summary>All that the player has of each building, wherever it stands, and how many of them are being torn down.</summary>
    private static (Dictionary<string, int> Owned, Dictionary<string, int> Leaving) Count(GameSession game)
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

    private static T? Pick<T>(IEnumerable<T>? things, Random dice) =>
        things?.ToList() is { Count: > 0 } list ? list[dice.Next(list.Count)] : default;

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

    // Nothing speaks any more, and no window is open.
    private static void Calm(GameDriver driver)
    {
        for (var turn = 0; turn < 8; turn++, driver.Frames(60))
        {
            driver.Game.Get<TutorialManager>().QuitTutorial();
            driver.Game.PopupManager.CloseAllPopups(instant: true);
        }
    }
}
