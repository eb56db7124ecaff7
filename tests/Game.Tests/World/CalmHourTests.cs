using Harborside.Game.Ads;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Tutorial;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>The first hour after the beginning: who speaks to a newcomer who has asked for nothing?</summary>
[TakesLong]
public sealed class CalmHourTests(ITestOutputHelper output) : IDisposable
{
    // He has pressed for these, or earned a feast.
    private static readonly Type[] Asked =
    [
        typeof(RoadSelectionPopupRequest), typeof(ShopPopupRequest), typeof(PurchaseBuildingPopupRequest), typeof(BuildConfirmPopupRequest),
        typeof(BuyExpansionPopupRequest), typeof(UpgradeBuildingPopupRequest), typeof(LevelUpPopupRequest),
        typeof(CollectVideoMultipliedRewardPopupRequest), typeof(VideoPopupRequest), typeof(TreasureChestPopupRequest),
    ];

    private readonly GameDriver _driver = new(isBeginning: true, hasServer: true, start: new DateTime(2026, 12, 24, 9, 0, 0, DateTimeKind.Utc));
    private readonly List<(double Minute, string What)> _interruptions = [];
    private double _start;

    private double Minute => (_driver.Application.Clock.RealTime - _start) / 60;

    public void Dispose() => _driver.Dispose();

    [Fact]
    public void Whoever_has_learnt_the_beginning_gets_to_play()
    {
        var player = new Newcomer(_driver);
        player.FollowAdvisor();
        _start = _driver.Application.Clock.RealTime;
        _driver.Game.PopupManager.PopupOpenedEvent += request =>
        {
            if (!IsAsked(request) && !_driver.Game.TutorialIntermediary.HasActiveTutorial)
                Note(request is GenericPopupRequest { AnalyticsScreenName: var name } ? name : request.GetType().Name);
        };
        _driver.Game.Get<TutorialManager>().TutorialStartedEvent += tutorial => _driver.Game.GameRoutineRunner.Invoke(
            () =>
            {
                // Some have nothing to teach, and end without a word.
                if (_driver.Game.Get<TutorialManager>().ActiveTutorial == tutorial)
                    Note($"{tutorial.TutorialType}");
            },
            0);
        for (var street = 0; street < 3; street++)
            player.DrawStreet();
        while (Minute < 60)
        {
            player.BuildSomething();
            for (var second = 0; second < 30; second++)
                _driver.Pass(1);
        }

        var story = string.Join(", ", _interruptions.Select(note => $"{note.Minute:0.0} {note.What}"));
        output.WriteLine(story);
        Assert.True(_interruptions.Count >= 3, $"Nobody tells him anything: {story}");
        Assert.True(_interruptions.Count <= 12, story);
        Assert.All(_interruptions.Zip(_interruptions.Skip(3)), pair => Assert.True(pair.Second.Minute - pair.First.Minute > 4, story));
    }

    // People in the street answer who presses them. The neighbour belongs to the feast of the first new level.
    private static bool IsAsked(PopupRequest request) => request is GenericPopupRequest { AnalyticsScreenName: var name }
        ? name is "city_advisor" || name.EndsWith("_walker_balloon", StringComparison.Ordinal)
        : Asked.Contains(request.GetType());

    private void Note(string what) => _interruptions.Add((Minute, what));
}
