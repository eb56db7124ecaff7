using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Shop;
using Harborside.Game.Tutorial;

namespace Harborside.Game.Popups;

/// <summary>The totals of all of the player's islands.</summary>
public sealed class HUDGameStateCityProgressBars : HUDCityProgressBars
{
    private GameState? _gameState;

    protected override int Happiness => _gameState!.GlobalHappiness.Value;

    protected override int Population => _gameState!.GlobalPopulation.Value;

    protected override int Housing => _gameState!.GlobalHousing.Value;

    protected override int Employees => _gameState!.GlobalEmployees.Value;

    protected override int Jobs => _gameState!.GlobalJobs.Value;

    private IEnumerable<TrackedPropertyReadOnly<int>> Totals =>
    [
        _gameState!.GlobalHappiness, _gameState.GlobalPopulation, _gameState.GlobalHousing, _gameState.GlobalEmployees, _gameState.GlobalJobs,
    ];

    public void Initialize(
        HUDProperties hudProperties, PopupManager popupManager, TutorialIntermediary tutorialIntermediary, GameState gameState)
    {
        _gameState = gameState;
        Initialize(hudProperties, popupManager, tutorialIntermediary);
        foreach (var total in Totals)
            total.ValueChangedEvent += OnValueChanged;
    }

    protected override PopupRequest GetPopupRequest(BuildingType buildingType) => new ShopPopupRequest(buildingType.ToShopMenuTab());

    protected override void OnDestroyed()
    {
        if (_gameState == null)
            return;
        foreach (var total in Totals)
            total.ValueChangedEvent -= OnValueChanged;
    }

    private void OnValueChanged(int before, int now) => UpdateAll(instant: false);
}
