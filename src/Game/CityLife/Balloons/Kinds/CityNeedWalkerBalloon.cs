using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>All islands together have too little of something that buildings bring: smiles, beds or work.</summary>
public sealed class CityNeedWalkerBalloon(WalkerBalloonData data, WalkerType walkerType, WalkerBalloonDependencies dependencies)
    : MessageWalkerBalloon(data, walkerType, dependencies)
{
    // So few are nothing to talk about.
    private const int Tolerance = 4;

    private static readonly Dictionary<WalkerBalloonType, Need> Needs = new()
    {
        [WalkerBalloonType.Community] = new(
            state => state.TotalHousing - state.TotalHappiness, "community_walker_balloon", "feedback_build_community_buildings",
            ShopMenuTabs.Community, "icon-happiness"),
        [WalkerBalloonType.Residential] = new(
            state => state.TotalJobs - state.TotalHousing, "residential_walker_balloon", "feedback_build_residential_buildings",
            ShopMenuTabs.Residential, "icon-people"),
        [WalkerBalloonType.Unemployed] = new(
            state => state.TotalPopulation - state.TotalJobs, "unemployed_walker_balloon", "feedback_build_commercial_buildings",
            ShopMenuTabs.Commercial, "icon-jobs"),
    };

    private readonly Need _need = Needs[data.Properties.BalloonType];

    public override bool IsAvailable => base.IsAvailable && IsMissing(_need);

    // The player may have seen to it while the balloon was on its way.
    protected override void OnCollected()
    {
        var need = IsMissing(_need) ? _need : Needs.Values.FirstOrDefault(IsMissing, _need);
        Dependencies.PopupManager.RequestSinglePopup(
            CreateMessage(need.AnalyticsScreenName, need.TextKey, () => ShowHelp(need)).SetIcon(Resources.Pictures[need.Picture]));
    }

    private bool IsMissing(Need need) => need.GetMissing(Dependencies.Island.IslandState) > Tolerance
        && Dependencies.Island.CityAdvisor.CanBuild(need.Tab.ToBuildingType());

    private void ShowHelp(Need need) => Dependencies.PopupManager.RequestSinglePopup(
        Dependencies.Island.CityAdvisor.FindWon(need.Tab.ToBuildingType()) ?? (PopupRequest)new ShopPopupRequest(need.Tab));

    private sealed record Need(
        Func<IslandState, int> GetMissing, string AnalyticsScreenName, string TextKey, ShopMenuTabs Tab, string Picture);
}
