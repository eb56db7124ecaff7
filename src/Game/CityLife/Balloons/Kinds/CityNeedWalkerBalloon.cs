using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Says that the island lacks happiness, housing or jobs.</summary>
public sealed class CityNeedWalkerBalloon(WalkerBalloonData data, WalkerType walkerType, WalkerBalloonDependencies dependencies)
    : MessageWalkerBalloon(data, walkerType, dependencies)
{
    // Smaller differences aren't worth a message.
    private const int Tolerance = 4;

    private static readonly Dictionary<WalkerBalloonType, Need> Needs = new()
    {
        [WalkerBalloonType.Community] = new(
            state => state.Housing - state.Happiness, "community_walker_balloon", "feedback_build_community_buildings",
            ShopMenuTabs.Community, "icon-happiness"),
        [WalkerBalloonType.Residential] = new(
            state => state.Jobs - state.Housing, "residential_walker_balloon", "feedback_build_residential_buildings",
            ShopMenuTabs.Residential, "icon-people"),
        [WalkerBalloonType.Unemployed] = new(
            state => state.Population - state.Jobs, "unemployed_walker_balloon", "feedback_build_commercial_buildings",
            ShopMenuTabs.Commercial, "icon-jobs"),
    };

    private readonly Need _need = Needs[data.Properties.BalloonType];

    public override bool IsAvailable => base.IsAvailable && _need.GetMissing(Dependencies.Island.IslandState) > Tolerance;

    protected override void OnCollected() => Dependencies.PopupManager.RequestSinglePopup(
        CreateMessage(_need.AnalyticsScreenName, _need.TextKey, () => Dependencies.PopupManager.RequestSinglePopup(new ShopPopupRequest(_need.Tab)))
            .SetIcon(Resources.Pictures[_need.Picture]));

    private sealed record Need(
        Func<IslandState, int> GetMissing, string AnalyticsScreenName, string TextKey, ShopMenuTabs Tab, string Picture);
}
