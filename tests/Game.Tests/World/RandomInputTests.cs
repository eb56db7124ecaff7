using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.World;

/// <summary>
/// Clicks random buttons and points for several simulated days. No error may occur, and no popup or tutorial may block the game forever.
/// </summary>
public sealed class RandomInputTests
{
    private const int Steps = 3000, MaxStepsInPopup = 250;

    [Theory(Explicit = true)]
    [InlineData(1, true)]
    [InlineData(2, false)]
    [InlineData(3, false)]
    public void Random_input_causes_no_errors_and_leads_out_of_every_popup(int seed, bool isBeginning)
    {
        using var log = new LogCapture();
        var random = new Random(seed);
        using var driver = new GameDriver(
            1920, 1080, isBeginning, hasServer: true, start: new DateTime(2026, 1, 5, 8, 0, 0, DateTimeKind.Utc).AddDays(random.Next(360)));
        if (!isBeginning)
            driver.Game.Balance.EarnCurrencies(Currencies.Parse("Cash,300000,Gold,2000,SilverKey,100,GoldKey,40,XP,20000"), CurrenciesEarnedReason.UnitTest);
        var (current, steps) = ((object?)null, 0);
        var lastActions = new Queue<string>();
        for (var step = 0; step < Steps; step++)
        {
            lastActions.Enqueue(Act(driver, random));
            if (lastActions.Count > 20)
                lastActions.Dequeue();

            // A random click may quit the game.
            if (driver.Application.HasQuit)
                driver.Restart(TimeSpan.FromHours(9));
            var now = (object?)driver.Game.PopupManager.TopPopupRequest ?? driver.Game.TutorialManager.ActiveTutorial;
            (current, steps) = now == current ? (current, steps + 1) : (now, 0);
            Assert.True(current == null || steps < MaxStepsInPopup, $"No way out of {current}");
            var faults = log.Entries.Where(entry => entry.Type is LogType.Exception).Select(entry => $"{entry.Text}\n{entry.StackTrace}").ToList();
            Assert.True(faults.Count == 0, string.Join("\n", [.. faults, .. lastActions]));
            Assert.True(Enum.GetValues<CurrencyType>().All(type => driver.Game.Balance.GetValue(type) >= 0), string.Join("\n", lastActions));
            log.Take();
        }
    }

    /// <summary>Does something at random, and returns what it was.</summary>
    internal static string Act(GameDriver driver, Random random)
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
                    driver.Minimise(TimeSpan.FromHours(hours));

                // Many events can become due in the first frame after the return.
                driver.Pass(random.Next(10) * 3600);
                driver.Frames(30);
                return $"comes back after {hours} hours";
            case > 4:
                var buttons = driver.FindAll<Button>().Select(button => (Button: button, Point: FindCentre(driver, button)))
                    .Where(found => found.Point != null).ToList();
                if (buttons.Count == 0)
                    break;
                var (button, middle) = buttons[random.Next(buttons.Count)];
                var label = string.Join('|', button.Object.GetInChildren<QVBText>().Select(text => text.Text));
                driver.Click(middle!.Value);
                return $"presses '{label}' in {button.Object.GetInParents<Popup>()?.GetType().Name}";
        }
        driver.Click(point);
        return $"presses {point}";
    }

    // The centre of the button on the screen, or null if something covers it there.
    private static Vector2? FindCentre(GameDriver driver, Button button)
    {
        if (button.Object.GetInParents<Canvas>()?.Camera is not { } camera)
            return null;
        var point = camera.WorldToScreen(new Vector3(button.Object.Rect.ToWorld(button.Object.Rect.Rect.Centre), 0));
        List<Hit> hits = [];
        driver.Application.Events.FindHits(point, hits);
        return hits.FirstOrDefault().Object?.GetInParents<Button>() == button ? point : null;
    }
}
