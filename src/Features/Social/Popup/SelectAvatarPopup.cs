using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

public sealed class SelectAvatarPopupRequest() : PopupRequest(PopupDismissableType.None);

/// <summary>
/// Lets the player choose the portrait and the background of their avatar, and buy new ones. A purchase takes effect at once, a choice only
/// when the player confirms it.
/// </summary>
public sealed class SelectAvatarPopup : Popup<SelectAvatarPopupRequest>
{
    private const float CellSize = 140, PictureSize = 124, PreviewSize = 300, BackgroundCellSize = 108, BackgroundSize = 94;

    private readonly AvatarElementSelectionContainerView<AvatarPortrait> _portraits;
    private readonly AvatarElementSelectionContainerView<AvatarBackground> _backgrounds;
    private readonly AvatarsModule _avatars;
    private readonly TavrinServer _server;
    private readonly Balance _balance;
    private readonly PopupManager _popupManager;
    private readonly QVBText _name = Build.Strong().Middle();
    private readonly AvatarView _preview = new(PreviewSize);
    private readonly Image _lock = Build.Icon("lock", 72);
    private readonly QVBText _selected = Build.Strong("avatar_selected").Middle();

    public SelectAvatarPopup(GameStage stage)
    {
        _avatars = stage.Game.SocialFeaturesManager.AvatarsModule;
        _balance = stage.Game.Balance;
        _popupManager = stage.Game.PopupManager;
        _server = stage.Game.GameServer.TavrinServer;
        var (portraits, backgrounds) = (Build.Grid(6, Build.Near, CellSize), Build.Column(Build.Tight));
        (_portraits, _backgrounds) = (new(portraits, () => new(CellSize, PictureSize)), new(backgrounds, () => new(BackgroundCellSize, BackgroundSize)));
        PriceButton.Button.Clicked += Buy;
        ConfirmButton.Clicked += Confirm;
        var content = Build.Row(
            Build.Far,
            backgrounds.Wide(BackgroundCellSize).Centred(),
            Build.Column(Build.Near, new ScrollingText(_name).Wide(PreviewSize), _preview.With(_lock, 0.86f, 0.84f), PriceButton.Button, _selected)
                .High(PreviewSize + 148).Centred(),
            Build.Scrolled(portraits).Grow()).HighAtMost(600);
        this.In(Build.PopupFrame("select_avatar", Tone.Blue, content, ConfirmButton, width: Build.Large));
    }

    public CurrencyButton PriceButton { get; } = Build.Price();

    public QVBButton ConfirmButton { get; } = Build.Button("avatar_confirm");

    public override string AnalyticsScreenName => "select_avatar";

    /// <summary>All portraits in the displayed order: the present one first, then unlocked ones, then those for sale.</summary>
    public IReadOnlyList<AvatarPortrait> Portraits => [.. _portraits.Views.Select(view => view.AvatarElement)];

    /// <summary>Selects a portrait. One that isn't unlocked is shown in the preview with its price.</summary>
    public void Choose(AvatarPortrait portrait)
    {
        _portraits.TryUpdateSelectionView(portrait);
        PriceButton.Button.Object.IsActive = _lock.Object.IsActive = !portrait.IsUnlocked;
        _selected.Object.IsActive = portrait.IsUnlocked;
        if (!portrait.IsUnlocked)
            PriceButton.Initialize(portrait.CurrencyCost, _balance);
        ConfirmButton.IsInteractable = portrait.IsUnlocked;
        ShowChoice();
    }

    /// <summary>Selects a background, or offers to buy it if it isn't unlocked.</summary>
    public void Choose(AvatarBackground background)
    {
        if (background.IsUnlocked)
        {
            _backgrounds.TryUpdateSelectionView(background);
            ShowChoice();
            return;
        }
        _popupManager.RequestInActiveSequence(new GenericPopupRequest("purchase_avatar_background")
            .SetTexts(Localization.Key("premium_color"), Localization.Key("purchase_premium_color_description"))
            .SetLeftButton(
                background.CurrencyCost, () => background.PurchaseWithCurrency(() => Choose(background)), ButtonStyleType.RectangleLarge_Gold));
    }

    protected override void OnPopupOpen(SelectAvatarPopupRequest request)
    {
        _name.LocalizedString = _server.PlayerName;
        var active = _avatars.ActiveAvatarPortrait;
        _backgrounds.CreateViews(_avatars.Backgrounds, _avatars.ActiveAvatarBackground, Choose);
        _portraits.CreateViews(
            _avatars.Portraits.OrderByDescending(portrait => portrait == active).ThenByDescending(portrait => portrait.IsUnlocked)
                .ThenByDescending(portrait => portrait.CurrencyCost.IsValid).ThenBy(portrait => portrait.Identifier, StringComparer.Ordinal),
            active,
            Choose);
        Choose(active);
    }

    protected override void OnPopupClosed()
    {
        _portraits.ClearViews();
        _backgrounds.ClearViews();
        PriceButton.Deinitialize();
        base.OnPopupClosed();
    }

    private void ShowChoice()
    {
        var background = _backgrounds.Selected!.BackgroundType;
        _preview.UpdateVisuals(_portraits.Selected!.PortraitType, background);
        foreach (var view in _portraits.Views)
            view.Picture.UpdateVisuals(view.AvatarElement.PortraitType, background);
        foreach (var view in _backgrounds.Views)
            view.Picture.UpdateVisuals(null, view.AvatarElement.BackgroundType);
    }

    private void Buy()
    {
        var portrait = _portraits.Selected!;
        portrait.PurchaseWithCurrency(() => Choose(portrait));
    }

    private void Confirm()
    {
        _portraits.ConfirmSelection();
        _backgrounds.ConfirmSelection();
        _avatars.SyncWithServer();
        ClosePopup();
    }
}
