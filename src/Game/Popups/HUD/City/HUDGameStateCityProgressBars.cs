using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Shop;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Popups;

/// <summary>The totals of all of the player's islands.</summary>
public sealed class HUDGameStateCityProgressBars : HUDCityProgressBars, IHUDPart
{
    private GameState? _gameState;
    private BuildingsManager _buildingsManager = null!;
    private IslandsManager _islandsManager = null!;

    public static HUDPlace Place => new(HUDCorner.City, 0, HUDRegionType.PopulationBars);

    protected override TownIsland? Town => _islandsManager.CurrentIsland as Island;

    protected override int Happiness => _gameState!.GlobalHappiness.Value;

    protected override int Population => _gameState!.GlobalPopulation.Value;

    protected override int Housing => _gameState!.GlobalHousing.Value;

    protected override int Employees => _gameState!.GlobalEmployees.Value;

    protected override int Jobs => _gameState!.GlobalJobs.Value;

    private IEnumerable<TrackedPropertyReadOnly<int>> Totals =>
    [
        _gameState!.GlobalHappiness, _gameState.GlobalPopulation, _gameState.GlobalHousing, _gameState.GlobalEmployees, _gameState.GlobalJobs,
    ];

    public static Component Create(GameStage stage)
    {
        var bars = Compose((happiness, people, jobs) => new HUDGameStateCityProgressBars
        {
            HappinessProgressBar = happiness,
            PopulationProgressBar = people,
            JobsProgressBar = jobs,
        });
        bars.Initialize(stage.Game);
        return bars;
    }

    private void Initialize(Core.Game game)
    {
        (_gameState, _buildingsManager, _islandsManager) = (game.GameState, game.BuildingsManager, game.IslandsManager);
        Initialize(game.Properties.HUDProperties, game.PopupManager, game.TutorialIntermediary);
        foreach (var total in Totals)
            total.ValueChangedEvent += OnValueChanged;
    }

    protected override PopupRequest GetPopupRequest(BuildingType buildingType) => new ShopPopupRequest(buildingType.ToShopMenuTab());

    protected override int? GetLevelOfHelp(BuildingType buildingType) => _buildingsManager.GetLevelOfNextOffer(buildingType);

    protected override void OnDestroyed()
    {
        if (_gameState == null)
            return;
        foreach (var total in Totals)
            total.ValueChangedEvent -= OnValueChanged;
    }

    private void OnValueChanged(int before, int now) => UpdateAll(instant: false);
}
