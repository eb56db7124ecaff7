using Harborside.Game.Economy;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Shows a building that can be placed, a free slot, or a slot that is for sale.</summary>
public sealed class BuildingWarehouseItemView : Component
{
    private readonly Game _game;
    private readonly bool _isNew;
    private readonly TextBadge _newBanner = Build.Flag("new"), _amount = Build.Flag(default, Tone.Blue);
    private readonly Component _slot;
    private readonly QVBButton _info = Build.IconButton("info", size: 52);
    private readonly Image _slotIcon = Build.Icon("", 110);
    private readonly QVBText _slotText = Build.Body().Quiet().Middle();
    private IBuildingWarehouse? _warehouse;
    private IGroupedWarehouseBuildings? _buildings;

    /// <param name="isNew">Whether the list shows the buildings that were never placed.</param>
    public BuildingWarehouseItemView(Game game, bool isNew)
    {
        (_game, _isNew) = (game, isNew);
        BuildingImage = BuildingImage.Create(PlaceButton.High(68).Align(CrossAlignment.Fill), showsRarity: false, BuildingImageSign.Level);
        BuildingImage.Card.With(_newBanner, 0.17f, 0.19f).With(_amount, 0.85f, 0.19f).With(_info, 0.88f, 0.34f);
        _slot = Build.Framed(Surfaces.Slot, Build.Column(Build.Near, _slotIcon, _slotText, UnlockButton.Align(CrossAlignment.Fill)), Insets.All(Build.Near));
        _slot.Object.Get<Surface>()!.CatchesPointer = true;
        PlaceButton.Clicked += OnPlaceClicked;
        BuildingImage.Card.Clicked += OnPlaceClicked;
        _info.Clicked += OnBuildingInfoClicked;
        UnlockButton.Button.Clicked += OnUnlockClicked;
        _slot.Object.Add(new Button { TakesFocus = false }).Clicked += OnUnlockClicked;
        var islands = game.IslandsManager;
        Listen<Action<BaseIsland?>>(UpdatePlaceButton, on => islands.IslandChangedEvent += on, on => islands.IslandChangedEvent -= on);
        Build.Column(0, BuildingImage.Card.Grow(), _slot.Grow()).Object.Add(this);
    }

    public BuildingImage BuildingImage { get; }

    public QVBButton PlaceButton { get; } = Build.Button("place");

    public CurrencyButton UnlockButton { get; } = Build.Price();

    /// <param name="hasInfo">Whether a button explains the building.</param>
    public void Initialize(BuildingWarehouseItemElement element, IBuildingWarehouse warehouse, bool hasInfo)
    {
        _info.Object.IsActive = hasInfo;
        (_warehouse, _buildings) = (warehouse, element.Buildings);
        BuildingImage.Object.IsActive = element.Buildings != null;
        _slot.Object.IsActive = element.Buildings == null;
        if (element.Buildings != null)
            ShowBuildings(element.Buildings);
        else
            ShowSlot(element.IsUnlocked, warehouse);
    }

    public void Deinitialize()
    {
        UnlockButton.Deinitialize();
        _buildings = null;
    }

    private void ShowBuildings(IGroupedWarehouseBuildings buildings)
    {
        BuildingImage.Initialize(buildings.BuildingProperties, buildings.BuildingImageData);
        BuildingImage.Signs[0].Label.Object.IsActive = !_isNew && buildings.BuildingProperties.MaximumLevel > 0;
        _newBanner.Object.IsActive = !buildings.WasViewed;
        _amount.Object.IsActive = buildings.Amount > 1;
        _amount.SaleBadgeText.LocalizedString = Localization.Integer(buildings.Amount, NumberFormatting.XTimes);
        UpdatePlaceButton(_game.IslandsManager.CurrentIsland);
        buildings.SetHasViewed();
    }

    private void UpdatePlaceButton(BaseIsland? island) => PlaceButton.IsInteractable =
        _buildings is { } buildings && island is TownIsland town && town.SupportsBuilding(buildings.BuildingProperties);

    private void ShowSlot(bool isUnlocked, IBuildingWarehouse warehouse)
    {
        _slotIcon.Sprite = Resources.Pictures[isUnlocked ? "icon-warehouse" : "icon-plus"];
        _slotIcon.Colour = Colour.White.WithAlpha(isUnlocked ? 0.35f : 1);
        _slotText.LocalizedString = Localization.Key(isUnlocked ? "slot_empty" : "extra_slot");
        UnlockButton.Object.IsActive = !isUnlocked;
        if (!isUnlocked)
            UnlockButton.Initialize(warehouse.GetNextUnlockPrice(), _game.Balance);
    }

    /// <summary>
    /// New buildings have to be constructed, so a popup offers the two ways to do that. Stored buildings can be placed directly.
    /// </summary>
    private void OnPlaceClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        if (_buildings is not { } buildings || !PlaceButton.IsInteractable)
            return;
        var (popupManager, islandsManager) = (_game.PopupManager, _game.IslandsManager);
        var request = _warehouse!.CreatePopupRequest(buildings, _isNew);
        if (!_isNew)
            BuildingPlacement.StartBuildingBuilder(popupManager, islandsManager, request.CreateBuilderRequest(Currency.Invalid, durationSeconds: 0));
        else if (BuildingPlacement.TryFindIsland(popupManager, islandsManager, request.BuildingProperties, request.BuildingImageData, out _))
            popupManager.RequestInActiveSequence(request);
    }

    private void OnBuildingInfoClicked()
    {
        if (_buildings != null)
            _game.PopupManager.RequestInActiveSequence(_warehouse!.CreatePopupRequest(_buildings, _isNew));
    }

    private void OnUnlockClicked()
    {
        if (!UnlockButton.Object.IsActive)
            return;
        AudioManager.PlayClip(Clip.ButtonClick);
        _warehouse?.UnlockSlot();
    }
}
