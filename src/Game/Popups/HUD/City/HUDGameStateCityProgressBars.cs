using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Popups;

/// <summary>Shows the totals of all islands of the player.</summary>
public sealed class HUDGameStateCityProgressBars : HUDCityProgressBars, IHUDPart
{
    private readonly GameState _gameState;
    private readonly BuildingsManager _buildingsManager;
    private readonly IslandsManager _islandsManager;

    public HUDGameStateCityProgressBars(GameStage stage)
        : base(stage.Game)
    {
        var game = stage.Game;
        _gameState = game.GameState;
        _buildingsManager = game.BuildingsManager;
        _islandsManager = game.IslandsManager;
        foreach (var total in (ReadOnlySpan<TrackedPropertyReadOnly<int>>)
            [_gameState.GlobalHappiness, _gameState.GlobalPopulation, _gameState.GlobalHousing, _gameState.GlobalEmployees, _gameState.GlobalJobs])
            Listen(OnValueChanged, on => total.ValueChangedEvent += on, on => total.ValueChangedEvent -= on);
        UpdateAll(instant: true);
    }

    public static HUDPlacement Place => new(HUDCorner.City, 0, HUDRegionType.PopulationBars);

    protected override int Happiness => _gameState.GlobalHappiness.Value;

    protected override int Population => _gameState.GlobalPopulation.Value;

    protected override int Housing => _gameState.GlobalHousing.Value;

    // Each island can fill as much housing as there is happiness on all islands together.
    protected override int EmptyHousing => _islandsManager.Islands.Sum(island => Math.Max(0, island.IslandState.Housing - Happiness));

    protected override int Employees => _gameState.GlobalEmployees.Value;

    protected override int Jobs => _gameState.GlobalJobs.Value;

    protected override PopupRequest GetPopupRequest(BuildingType buildingType) =>
        new ShopPopupRequest(buildingType.ToShopMenuTab());

    private void OnValueChanged(int before, int now) => UpdateAll(instant: false);
}
