using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Tests.World;
using Harborside.Game.Tutorial;

namespace Harborside.Game.Tests.Tutorial;

/// <summary>The first minutes of a newcomer, with nothing but the mouse.</summary>
[Collection("Window")]
public sealed class BeginningTests : IDisposable
{
    private readonly Town _town = new(1920, 1080, isBeginning: true);
    private int _steps;

    public void Dispose() => _town.Dispose();

    [Fact]
    public void Whoever_follows_the_hand_gets_a_town()
    {
        while (!_town.Game.TutorialIntermediary.InitialTutorialFinished)
            FollowHand();
        Assert.Equal(
            ["actingChair", "cornerCafe", "cottage", "postOffice"],
            _town.Island.GridObjectCollection.Buildings.Select(building => building.Properties.BaseKey).Order());
        Assert.True(_town.Island.GridObjectCollection.FindBuilding<ResidentialBuilding>()!.HasRoad);
    }

    /// <summary>Does the one thing that the screen asks for.</summary>
    private void FollowHand()
    {
        Assert.True(++_steps < 60, $"{_town.Game.Get<TutorialManager>().ActiveTutorial} leads nowhere");
        _town.Picture($"beginning-{_steps:00}");
        if (_town.FindAll<ReceiveRewardPopup>().FirstOrDefault() is { } gift)
            _town.Click(gift.CollectButton);
        else if (_town.FindAll<TutorialAdvisorView>().FirstOrDefault() is { ContinueButton.Object.IsActive: true } advisor)
            _town.Click(advisor.ContinueButton);
        else if (_town.FindAll<TutorialHand>().FirstOrDefault() is { } hand)
            _town.Click(hand);
        _town.Frames(30);
    }
}
