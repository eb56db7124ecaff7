using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Popups;

/// <summary>A game whose popups are shown.</summary>
internal sealed class PopupStage : IDisposable
{
    public PopupStage(int width = 1920, int height = 1080, string language = "English")
    {
        Look = new LookStage(width, height, language);
        var culture = Localization.CurrentCulture;
        Model = new Model();
        Model.Device.Settings.SwitchLanguage(culture, logAnalytics: false);
        Model.StartGame();

        // Every newcomer gets a gift.
        Popups.CloseAllPopups(instant: true);
        Look.Root.Add(new Surface { Style = (in brush, area) => brush.Fill(area, 0, Colour.Hex(0x8ED0F2), Colour.Hex(0x4E9CD8)) });
        Look.Put(StatesSheet.Controls(), 24, 24, 1124, 1032);
        View = PopupManagerView.Create(Look.Root);
        View.Initialize(Popups, Model, new PopupViewModel
        {
            HUDRegionUpdater = Look.Root.Add(new HUDRegionUpdater()),
            InputDisableRequestHandler = Look.Root.Add(new InputDisableRequestHandler()),
            InputFilters = new InputFilters(),
            SceneLoader = Look.Root.Add(new SceneLoader()),
            IslandsManagerView = Look.Root.Add(new IslandsManagerView()),
        });
        Look.Root.Add(new BackButtonHandlerViewGame()).Initialize(Model.GameQuitter, View);
    }

    public LookStage Look { get; }

    public Model Model { get; }

    public PopupManager Popups => Model.Game!.PopupManager;

    public PopupManagerView View { get; }

    /// <summary>A building on the home island, still under construction or in use.</summary>
    public IBuilding Place(string key, bool isFinished = true)
    {
        var game = Model.Game!;
        var properties = game.Properties.BuildingPropertiesList.GetBuildingProperties(key)!;
        var builder = game.IslandsManager.Islands[0].BuildingBuilder;
        var duration = isFinished ? 0 : properties.ConstructionDurationSeconds;
        var request = new ShopBuildingBuilderRequest(
            properties, new ManualBuildingImageData(-1, 0), Currency.CashCurrency(0), duration, isCashBuilding: true, allowBuildMore: false);
        IBuilding? placed = null;
        builder.StartBuilding(request, GridIndex.Invalid, moveCameraToTarget: false);
        builder.FinishProcess(building => placed = building);
        if (isFinished)
            placed!.FinishConstruction(isNewBuilding: false);
        return placed!;
    }

    public void Dispose()
    {
        Model.Release();
        Look.Dispose();
    }
}
