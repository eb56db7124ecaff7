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

    private readonly List<(AvatarPortrait Element, Cell Cell)> _portraits = [];
    private readonly List<(AvatarBackground Element, Cell Cell)> _backgrounds = [];
    private readonly AvatarsModule _avatars;
    private readonly TavrinServer _server;
    private readonly Balance _balance;
    private readonly PopupManager _popupManager;
    private readonly EqualCellGrid _list = Build.Grid(6, Build.Near, CellSize);
    private readonly Stack _backgroundList = Build.Column(Build.Tight);
    private readonly QVBText _name = Build.Strong().Middle();
    private readonly AvatarView _preview = new(PreviewSize);
    private readonly Image _lock = Build.Icon("lock", 72);
    private readonly QVBText _selected = Build.Strong("avatar_selected").Middle();
    private AvatarPortrait? _portrait;
    private AvatarBackground? _background;

    public SelectAvatarPopup(GameStage stage)
    {
        (_avatars, _balance, _popupManager) = (stage.Game.Get<SocialFeaturesManager>().AvatarsModule, stage.Game.Balance, stage.Game.PopupManager);
        _server = stage.Game.GameServer.TavrinServer;
        PriceButton.Button.Clicked += Buy;
        ConfirmButton.Clicked += Confirm;
        var content = Build.Row(
            Build.Far,
            _backgroundList.Wide(BackgroundCellSize).Centred(),
            Build.Column(Build.Near, new ScrollingText(_name).Wide(PreviewSize), _preview.With(_lock, 0.86f, 0.84f), PriceButton.Button, _selected)
                .High(PreviewSize + 148).Centred(),
            Build.Scrolled(_list).Grow()).HighAtMost(600);
        this.In(Build.PopupFrame("select_avatar", Tone.Blue, content, ConfirmButton, width: Build.Large));
    }

    public CurrencyButton PriceButton { get; } = Build.Price();

    public QVBButton ConfirmButton { get; } = Build.Button("avatar_confirm");

    public override string AnalyticsScreenName => "select_avatar";

    /// <summary>All portraits in the displayed order: the present one first, then unlocked ones, then those for sale.</summary>
    public IReadOnlyList<AvatarPortrait> Portraits => [.. _portraits.Select(cell => cell.Element)];

    /// <summary>Selects a portrait. One that isn't unlocked is shown in the preview with its price.</summary>
    public void Choose(AvatarPortrait portrait)
    {
        _portrait = portrait;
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
            _background = background;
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
        foreach (var portrait in _avatars.Portraits.OrderByDescending(portrait => portrait == active).ThenByDescending(portrait => portrait.IsUnlocked)
            .ThenByDescending(portrait => portrait.CurrencyCost.IsValid).ThenBy(portrait => portrait.Identifier, StringComparer.Ordinal))
        {
            _portraits.Add((portrait, new Cell(_list, CellSize, PictureSize, () => Choose(portrait))));
        }
        foreach (var background in _avatars.Backgrounds)
            _backgrounds.Add((background, new Cell(_backgroundList, BackgroundCellSize, BackgroundSize, () => Choose(background))));
        _background = _avatars.ActiveAvatarBackground;
        Choose(active);
    }

    protected override void OnPopupClosed()
    {
        _list.Object.DestroyChildren();
        _backgroundList.Object.DestroyChildren();
        _portraits.Clear();
        _backgrounds.Clear();
        PriceButton.Deinitialize();
        base.OnPopupClosed();
    }

    private void ShowChoice()
    {
        var background = _background!.BackgroundType;
        _preview.UpdateVisuals(_portrait!.PortraitType, background);
        foreach (var (portrait, cell) in _portraits)
            cell.Show(portrait.PortraitType, background, portrait.IsUnlocked, portrait == _portrait);
        foreach (var (element, cell) in _backgrounds)
            cell.Show(null, element.BackgroundType, element.IsUnlocked, element == _background);
    }

    private void Buy() => _portrait!.PurchaseWithCurrency(() => Choose(_portrait));

    private void Confirm()
    {
        _avatars.Select(_portrait!);
        _avatars.Select(_background!);
        _avatars.SyncWithServer();
        ClosePopup();
    }

    /// <summary>A portrait or background in the lists.</summary>
    private sealed class Cell
    {
        private readonly AvatarView _picture;
        private readonly Image _lock = Build.Icon("lock", 48), _check = Build.Icon("done", 48);
        private readonly QVBButton _button;

        public Cell(Component list, float size, float pictureSize, Action onClicked)
        {
            _picture = new AvatarView(pictureSize);
            _button = Build.Pressable(Tone.Blue, _picture, 0, size).With(_lock, 0.86f, 0.80f).With(_check, 0.86f, 0.80f);
            _button.Clicked += onClicked;
            _button.Object.SetParent(list.Object);
        }

        public void Show(AvatarPortraitType? portrait, AvatarBackgroundType background, bool isUnlocked, bool isChosen)
        {
            _picture.UpdateVisuals(portrait, background);
            _button.SetInteractableStyle(ButtonStyleSettings.Of(Palette.Of(isChosen ? Tone.Gold : Tone.Blue)));
            (_lock.Object.IsActive, _check.Object.IsActive) = (!isUnlocked, isUnlocked && isChosen);
        }
    }
}
