using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.World;

/// <summary>Somebody who presses whatever he finds, for days. Nothing may break, and there is a way out of every window and every lesson.</summary>
public sealed class RestlessPlayerTests
{
    private const int Steps = 3000, LongestStay = 250;

    [Theory(Explicit = true)]
    [InlineData(1, true)]
    [InlineData(2, false)]
    [InlineData(3, false)]
    public void Whatever_he_presses_the_game_goes_on(int seed, bool isBeginning)
    {
        using var log = new LogCapture();
        var random = new Random(seed);
        using var driver = new GameDriver(1920, 1080, isBeginning, hasServer: true, start: new DateTime(2026, 1, 5, 8, 0, 0, DateTimeKind.Utc).AddDays(random.Next(360)));
        if (!isBeginning)
            driver.Game.Balance.EarnCurrencies(Currencies.Parse("Cash,300000,Gold,2000,SilverKey,100,GoldKey,40,XP,20000"), CurrenciesEarnedReason.UnitTest);
        var (place, stay) = ((object?)null, 0);
        var trail = new Queue<string>();
        for (var step = 0; step < Steps; step++)
        {
            trail.Enqueue(Act(driver, random));
            if (trail.Count > 20)
                trail.Dequeue();

            // He has found the way out of the game too.
            if (driver.Application.HasQuit)
                driver.Restart(TimeSpan.FromHours(9));
            var now = (object?)driver.Game.PopupManager.TopPopupRequest ?? driver.Game.Get<TutorialManager>().ActiveTutorial;
            (place, stay) = now == place ? (place, stay + 1) : (now, 0);
            Assert.True(place == null || stay < LongestStay, $"No way out of {place}");
            var faults = log.Entries.Where(entry => entry.Type is LogType.Exception).Select(entry => $"{entry.Text}\n{entry.StackTrace}").ToList();
            Assert.True(faults.Count == 0, string.Join("\n", [.. faults, .. trail]));
            Assert.True(Enum.GetValues<CurrencyType>().All(type => driver.Game.Balance.GetValue(type) >= 0), string.Join("\n", trail));
            log.Take();
        }
    }

    private static string Act(GameDriver driver, Random random)
    {
        var point = new Vector2(random.Next((int)driver.Application.Screen.Size.X), random.Next((int)driver.Application.Screen.Size.Y));
        switch (random.Next(20))
        {
            case 0:
                var minutes = random.Next(1, 600);
                driver.Pass(minutes * 60);
                driver.Frames(30);
                return $"waits {minutes} minutes";
            case 1:
                driver.Drag(driver.Centre, point);
                return $"drags the town to {point}";
            case 2 when random.Next(4) == 0:
                var hours = random.Next(1, 50);
                if (hours % 2 == 0)
                    driver.Restart(TimeSpan.FromHours(hours));
                else
                    driver.Away(TimeSpan.FromHours(hours));

                // Much can happen at once, and before anything else.
                driver.Pass(random.Next(10) * 3600);
                driver.Frames(30);
                return $"comes back after {hours} hours";
            case > 4:
                var buttons = driver.FindAll<Button>().Select(button => (Button: button, Point: Find(driver, button)))
                    .Where(found => found.Point != null).ToList();
                if (buttons.Count == 0)
                    break;
                var (button, middle) = buttons[random.Next(buttons.Count)];
                var words = string.Join('|', button.Object.GetInChildren<QVBText>().Select(text => text.Text));
                driver.Click(middle!.Value);
                return $"presses '{words}' in {button.Object.GetInParents<Popup>()?.GetType().Name}";
        }
        driver.Click(point);
        return $"presses {point}";
    }

    // Where a finger reaches it.
    private static Vector2? Find(GameDriver driver, Button button)
    {
        if (button.Object.GetInParents<Canvas>()?.Camera is not { } camera)
            return null;
        var point = camera.WorldToScreen(new Vector3(button.Object.Rect.ToWorld(button.Object.Rect.Rect.Centre), 0));
        List<Hit> hits = [];
        driver.Application.Events.FindHits(point, hits);
        return hits.FirstOrDefault().Object?.GetInParents<Button>() == button ? point : null;
    }
}
