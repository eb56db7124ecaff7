using Harborside.Game.Ads;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Tutorial;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>Counts the popups and tutorials that interrupt a new player in the first hour after the introduction.</summary>
[TakesLong]
public sealed class InterruptionCountTests(ITestOutputHelper output) : IDisposable
{
    // Popups that the player opens with a click, and celebrations of their progress.
    private static readonly Type[] ExpectedPopups =
    [
        typeof(RoadSelectionPopupRequest), typeof(ShopPopupRequest), typeof(PurchaseBuildingPopupRequest), typeof(BuildConfirmPopupRequest),
        typeof(BuyExpansionPopupRequest), typeof(UpgradeBuildingPopupRequest), typeof(LevelUpPopupRequest),
        typeof(CollectVideoMultipliedRewardPopupRequest), typeof(VideoPopupRequest), typeof(TreasureChestPopupRequest),
    ];

    private readonly GameDriver _driver = new(isBeginning: true, hasServer: true, start: new DateTime(2026, 12, 24, 9, 0, 0, DateTimeKind.Utc));
    private readonly List<(double Minute, string Name)> _interruptions = [];
    private double _start;

    private double Minute => (_driver.Application.Clock.RealTime - _start) / 60;

    public void Dispose() => _driver.Dispose();

    [Fact]
    public void New_player_is_interrupted_a_few_times_in_the_first_hour_but_not_too_often()
    {
        var player = new Newcomer(_driver);
        player.FollowAdvisor();
        _start = _driver.Application.Clock.RealTime;
        _driver.Game.PopupManager.PopupOpenedEvent += request =>
        {
            if (!IsExpected(request) && !_driver.Game.TutorialIntermediary.HasActiveTutorial)
                AddInterruption(request is GenericPopupRequest { AnalyticsScreenName: var name } ? name : request.GetType().Name);
        };
        _driver.Game.TutorialManager.TutorialStartedEvent += tutorial => _driver.Game.GameRoutineRunner.Invoke(
            () =>
            {
                // Some tutorials have nothing to explain and end at once.
                if (_driver.Game.TutorialManager.ActiveTutorial == tutorial)
                    AddInterruption($"{tutorial.TutorialType}");
            },
            0);
        for (var road = 0; road < 3; road++)
            player.DrawRoad();
        while (Minute < 60)
        {
            player.BuildSomething();
            for (var second = 0; second < 30; second++)
                _driver.Pass(1);
        }

        var list = string.Join(", ", _interruptions.Select(note => $"{note.Minute:0.0} {note.Name}"));
        output.WriteLine(list);
        Assert.True(_interruptions.Count >= 3, $"Too few interruptions: {list}");
        Assert.True(_interruptions.Count <= 12, list);
        Assert.All(_interruptions.Zip(_interruptions.Skip(3)), pair => Assert.True(pair.Second.Minute - pair.First.Minute > 4, list));
    }

    // These popups open after a click on a walker.
    private static bool IsExpected(PopupRequest request) => request is GenericPopupRequest { AnalyticsScreenName: var name }
        ? name is "city_advisor" || name.EndsWith("_walker_balloon", StringComparison.Ordinal)
        : ExpectedPopups.Contains(request.GetType());

    private void AddInterruption(string name) => _interruptions.Add((Minute, name));
}
