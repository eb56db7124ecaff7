using Harborside.Game.Economy;
using Harborside.Game.Tests.Buildings;
using Harborside.Game.Tests.World;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Tutorial;

/// <summary>
/// Players who click at random, close popups, restart the game and change the date must neither get stuck in a tutorial nor get its gifts
/// twice. Try more of them with SEEDS=1-200 ./test -class "*RandomTutorialTests"
/// </summary>
[TakesLong]
public sealed class RandomTutorialTests
{
    private const int Steps = 60;

    // The most gifts of each currency: cash for three buildings and an upgrade, gold for an expansion, tokens for the wheel.
    private static readonly Dictionary<CurrencyType, int> MaxGifts = new()
    {
        [CurrencyType.Cash] = 4,
        [CurrencyType.Gold] = 1,
        [CurrencyType.Token] = 1,
    };

    public static TheoryData<int> Seeds() => RandomSeeds.Get(last: 3);

    [Theory]
    [MemberData(nameof(Seeds))]
    public void Impatient_player_finishes_the_first_tutorials(int seed)
    {
        using var driver = new GameDriver(1920, 1080, isBeginning: true);
        var (random, player) = (new Random(seed), new TutorialFollower(driver, "impatient"));
        while (!player.Tutorials.InitialTutorialFinished)
        {
            for (var actions = random.Next(12); actions > 0 && !player.Tutorials.InitialTutorialFinished; actions--)
            {
                RandomInputTests.Act(driver, random);
                if (driver.Application.HasQuit)
                    driver.Restart(TimeSpan.FromMinutes(1));
            }
            player.FollowHand();
        }
    }

    [Theory]
    [MemberData(nameof(Seeds))]
    public void Tutorials_of_a_careless_player_still_end_and_give_everything_once(int seed)
    {
        using var driver = new GameDriver(1920, 1080, isBeginning: true);
        var random = new Random(seed);
        var actions = new List<string>();
        var gifts = new List<CurrencyType>();
        Game? game = null;

        ActAtRandom();
        GoHome();
        var player = new TutorialFollower(driver, "random");
        while (!player.Tutorials.InitialTutorialFinished)
            player.FollowHand();

        foreach (var key in (string[])["postOffice", "piggyBank", "cornerCafe", "cottage", "cottage", "townhouse", "villa", "villa"])
            driver.Game.ConnectToRoad(driver.Game.Place(key));
        driver.Game.GameState.AddGlobalHousing(1000);
        driver.Game.Balance.EarnCurrencies(Currency.XPCurrency(driver.Game.XPLevel.GetXpRequiredForLevel(16)), CurrenciesEarnedReason.UnitTest);
        ActAtRandom();
        GoHome();
        player = new TutorialFollower(driver, "random");
        do
            player.FollowHand();
        while (player.HasTutorialOrDialog || driver.Game.PopupManager.IsShowingPopup);
        Assert.All(gifts.CountBy(type => type), gift => Assert.True(gift.Value <= MaxGifts[gift.Key], $"{gift}\n{string.Join('\n', actions)}"));

        void GoHome()
        {
            driver.Game.PopupManager.CloseAllPopups(instant: true);
            driver.Game.IslandsManager.OpenIsland(IslandId.IslandA);
            driver.Frames(300);
        }

        void ActAtRandom()
        {
            for (var step = 0; step < Steps; step++)
            {
                if (game != driver.Game)
                {
                    game = driver.Game;
                    game.Balance.CurrenciesEarnedEvent += (gain, reason) =>
                    {
                        if (reason is CurrenciesEarnedReason.TutorialGift)
                            gifts.AddRange(gain.Select(currency => currency.ToCurrencyType()));
                    };
                }
                actions.Add(RandomInputTests.Act(driver, random));
                if (random.Next(15) == 0)
                {
                    driver.ChangeDate(TimeSpan.FromDays(random.Next(-40, 40)));
                    driver.Restart(TimeSpan.FromMinutes(random.Next(600)));
                }
                else if (driver.Application.HasQuit)
                {
                    driver.Restart(TimeSpan.FromHours(9));
                }
            }
        }
    }
}
