using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>A building that can be placed, a free place, or one that is for sale.</summary>
public sealed class BuildingWarehouseItemView : Component
{
    public static readonly Template<BuildingWarehouseItemView> Template = new(Create);

    private Core.Game _game = null!;
    private IBuildingWarehouse _warehouse = null!;
    private IGroupedWarehouseBuildings? _buildings;
    private bool _isNew;

    public required BuildingImage BuildingImage { get; init; }

    public required TextBadge NewBanner { get; init; }

    public required TextBadge Amount { get; init; }

    public required QVBButton PlaceButton { get; init; }

    public required Component SlotRoot { get; init; }

    public required Image SlotIcon { get; init; }

    public required QVBText SlotText { get; init; }

    public required CurrencyButton UnlockButton { get; init; }

    public void Initialize(BuildingWarehouseItemElement element, bool isNew, IBuildingWarehouse warehouse, Core.Game game)
    {
        (_game, _warehouse, _isNew, _buildings) = (game, warehouse, isNew, element.Buildings);
        BuildingImage.Object.IsActive = element.Buildings != null;
        SlotRoot.Object.IsActive = element.Buildings == null;
        if (element.Buildings != null)
            ShowBuildings(element.Buildings);
        else
            ShowSlot(element.IsUnlocked);
    }

    public void Deinitialize()
    {
        UnlockButton.Deinitialize();
        _buildings = null;
    }

    private static BuildingWarehouseItemView Create()
    {
        var place = Build.Button("place").High(68).Stand(Stand.Fill);
        var image = BuildingImage.Create(place, showsRarity: false, BuildingImageSign.Level);
        var (banner, amount, info) = (Build.Flag("new"), Build.Flag(default, Tone.Blue), Build.Tool("info", size: 52));
        image.Card.With(banner, 0.17f, 0.17f).With(amount, 0.85f, 0.17f).With(info, 0.88f, 0.34f);
        var (icon, words, price) = (Build.Icon("", 110), Build.Body().Quiet().Middle(), Build.Price());
        var slot = Build.Framed(Surfaces.Slot, Build.Column(Build.Near, icon, words, price.Wide(180)), Insets.All(Build.Near));
        var view = Build.Column(0, image.Card.Grow(), slot.Grow()).Object.Add(new BuildingWarehouseItemView
        {
            BuildingImage = image,
            NewBanner = banner,
            Amount = amount,
            PlaceButton = place,
            SlotRoot = slot,
            SlotIcon = icon,
            SlotText = words,
            UnlockButton = price,
        });
        place.Clicked += view.OnPlaceClicked;
        image.Card.Clicked += view.OnPlaceClicked;
        info.Clicked += view.OnBuildingInfoClicked;
        price.Button.Clicked += view.OnUnlockClicked;
        slot.Object.Get<Surface>()!.CatchesPointer = true;
        slot.Object.Add(new Button { TakesFocus = false }).Clicked += view.OnUnlockClicked;
        return view;
    }

    private void ShowBuildings(IGroupedWarehouseBuildings buildings)
    {
        BuildingImage.Initialize(buildings.BuildingProperties, buildings.BuildingImageData);
        BuildingImage.Signs[0].Sign.Object.IsActive = !_isNew && buildings.BuildingProperties.MaximumLevel > 0;
        NewBanner.Object.IsActive = !buildings.WasViewed;
        Amount.Object.IsActive = buildings.Amount > 1;
        Amount.SaleBadgeText.LocalizedString = Localization.Integer(buildings.Amount, NumberFormatting.XTimes);
        PlaceButton.IsInteractable = _game.IslandsManager.CurrentIsland != null;
        buildings.SetHasViewed();
    }

    private void ShowSlot(bool isUnlocked)
    {
        SlotIcon.Sprite = Resources.Pictures[isUnlocked ? "icon-warehouse" : "icon-lock"];
        SlotIcon.Colour = Colour.White.WithAlpha(isUnlocked ? 0.35f : 1);
        SlotText.LocalizedString = Localization.Key(isUnlocked ? "slot_empty" : "extra_slot");
        UnlockButton.Object.IsActive = !isUnlocked;
        if (!isUnlocked)
            UnlockButton.Initialize(_warehouse.GetNextUnlockPrice(), _game.Balance);
    }

    /// <summary>A new building can still be built at once, so the player is asked first.</summary>
    private void OnPlaceClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        if (_buildings is not { } buildings || !PlaceButton.IsInteractable)
            return;
        if (_isNew)
        {
            OnBuildingInfoClicked();
            return;
        }
        BuildingPlacement.Start(
            _game.PopupManager, _game.IslandsManager,
            _warehouse.CreatePopupRequest(buildings, _isNew).CreateBuilderRequest(Currency.Invalid, durationSeconds: 0));
    }

    private void OnBuildingInfoClicked()
    {
        if (_buildings != null)
            _game.PopupManager.RequestInActiveSequence(_warehouse.CreatePopupRequest(_buildings, _isNew));
    }

    private void OnUnlockClicked()
    {
        if (!UnlockButton.Object.IsActive)
            return;
        AudioManager.PlayClip(Clip.ButtonClick);
        _warehouse.UnlockSlot();
    }
}
