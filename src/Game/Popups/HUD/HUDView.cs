using Harborside.Game.CityLife;
using Harborside.Game.Device;
using Harborside.Game.Shop;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Popups;

/// <summary>
/// What lies over the town: what the player has, how the city does, and the ways to all that can be done. The middle stays free.
/// </summary>
public sealed class HUDView : Component, IInputHandler
{
    private InputDisableRequestHandler? _inputDisableRequestHandler;

    public required CanvasGroup CanvasGroup { get; init; }

    public required LevelBarView LevelView { get; init; }

    public required IReadOnlyList<CurrencyBarView> CurrencyBars { get; init; }

    public required CraneBarView CraneCurrencyBar { get; init; }

    public required HUDCraneOffer CraneOffer { get; init; }

    public required HUDGameStateCityProgressBars CityProgressBars { get; init; }

    public required HUDShopButton ShopButton { get; init; }

    public required HUDMapButton MapButton { get; init; }

    public required HUDRoadsButton RoadsButton { get; init; }

    public required HUDWarehouseButton WarehouseButton { get; init; }

    public required QVBButton SettingsButton { get; init; }

    InputHandlerFlags IInputHandler.Flags => InputHandlerFlags.DefaultHUD;

    public void Initialize(
        Core.Game game, IslandsManagerView islandsManagerView, InputDisableRequestHandler inputDisableRequestHandler)
    {
        _inputDisableRequestHandler = inputDisableRequestHandler;
        inputDisableRequestHandler.RegisterInputHandler(this);
        WarehouseButton.Initialize(game.PopupManager, game.BuildingWarehouseManager);
        MapButton.Initialize(game.WorldMap, game.CurrenciesTrader, game.IslandsManager, islandsManagerView);
        LevelView.Initialize(game.XPLevel, game.PopupManager, inputDisableRequestHandler);
        ShopButton.Initialize(game.PopupManager, game.BuildingsManager);
        foreach (var bar in CurrencyBars)
        {
            bar.Initialize(game.Balance);
            bar.PlusButton.Clicked += () => game.PopupManager.RequestInActiveSequence(new ShopPopupRequest(bar.CurrencyType));
        }
        CraneCurrencyBar.Initialize(game.CraneManager);
        CraneOffer.Initialize(game.CraneOfferManager);
        CityProgressBars.Initialize(game.Properties.HUDProperties, game.PopupManager, game.TutorialIntermediary, game.GameState);
        RoadsButton.Initialize(game.IslandsManager, game.RoadsManager);
        SettingsButton.Clicked += () => game.PopupManager.RequestSinglePopup(new SettingsPopupRequest());
    }

    void IInputHandler.EnableInput() => CanvasGroup.BlocksPointers = true;

    // Grey buttons would look as if something were wrong with them.
    void IInputHandler.DisableInput() => CanvasGroup.BlocksPointers = false;

    protected override void OnDestroyed() => _inputDisableRequestHandler?.UnregisterInputHandler(this);
}
