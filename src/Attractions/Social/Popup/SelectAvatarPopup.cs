using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

public sealed class SelectAvatarPopupRequest() : PopupRequest(PopupDismissableType.None);

/// <summary>
/// Lets the player choose his portrait and the island behind it, and buy some. What he buys is his at once; what he chooses, when he
/// confirms it.
/// </summary>
public sealed class SelectAvatarPopup : Popup<SelectAvatarPopupRequest>, IPopupTemplate
{
    private const float CellSize = 140, PictureSize = 124, PreviewSize = 300, BackgroundCellSize = 108, BackgroundSize = 94;

    private readonly List<(AvatarPortrait Element, Cell Cell)> _portraits = [];
    private readonly List<(AvatarBackground Element, Cell Cell)> _backgrounds = [];
    private AvatarsModule _avatars = null!;
    private Balance _balance = null!;
    private PopupManager _popupManager = null!;
    private AvatarPortrait? _portrait;
    private AvatarBackground? _background;

    public required SceneObject List { get; init; }

    public required SceneObject BackgroundList { get; init; }

    public required AvatarView Preview { get; init; }

    public required CurrencyButton PriceButton { get; init; }

    public required QVBButton ConfirmButton { get; init; }

    public override string AnalyticsScreenName => "select_avatar";

    /// <summary>The portrait that the player has now comes first, then those that he could have.</summary>
    public IReadOnlyList<AvatarPortrait> Portraits => [.. _portraits.Select(cell => cell.Element)];

    public static Popup Create()
    {
        var (list, preview, price, confirm) = (Build.Grid(6, Build.Near, CellSize), AvatarView.Create(PreviewSize), Build.Price(), Build.Button("avatar_confirm"));
        var backgrounds = Build.Column(Build.Tight);
        var popup = new SelectAvatarPopup
        {
            List = list.Object,
            BackgroundList = backgrounds.Object,
            Preview = preview,
            PriceButton = price,
            ConfirmButton = confirm,
        };
        price.Button.Clicked += popup.Buy;
        confirm.Clicked += popup.Confirm;
        var content = Build.Row(
            Build.Far,
            backgrounds.Wide(BackgroundCellSize).Centred(),
            Build.Column(Build.Near, preview, price.Button).High(PreviewSize + 92).Centred(),
            Build.Scrolled(list).Grow()).High(600);
        Placement.Of(content).MinHeight = 0;
        return popup.In(Build.Window("select_avatar", Tone.Blue, content, confirm, width: Build.Large));
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        (_avatars, _balance, _popupManager) = (stage.Game.Get<SocialFeaturesManager>().AvatarsModule, stage.Game.Balance, stage.Game.PopupManager);
    }

    /// <summary>Looks at a portrait, also at one that must be bought.</summary>
    public void Choose(AvatarPortrait portrait)
    {
        _portrait = portrait;
        PriceButton.Button.Object.IsActive = !portrait.IsUnlocked;
        if (!portrait.IsUnlocked)
            PriceButton.Initialize(portrait.CurrencyCost, _balance);
        ConfirmButton.IsInteractable = portrait.IsUnlocked;
        ShowChoice();
    }

    /// <summary>Puts another island behind all portraits, or asks whether the player wants to buy it.</summary>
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
        var active = _avatars.ActiveAvatarPortrait;
        foreach (var portrait in _avatars.Portraits.OrderByDescending(portrait => portrait == active).ThenByDescending(portrait => portrait.IsUnlocked)
            .ThenByDescending(portrait => portrait.CurrencyCost.IsValid).ThenBy(portrait => portrait.Identifier, StringComparer.Ordinal))
        {
            _portraits.Add((portrait, Cell.Create(List, CellSize, PictureSize, () => Choose(portrait))));
        }
        foreach (var background in _avatars.Backgrounds)
            _backgrounds.Add((background, Cell.Create(BackgroundList, BackgroundCellSize, BackgroundSize, () => Choose(background))));
        _background = _avatars.ActiveAvatarBackground;
        Choose(active);
    }

    protected override void OnPopupClosed()
    {
        foreach (var cell in _portraits.Select(cell => cell.Cell).Concat(_backgrounds.Select(cell => cell.Cell)))
            cell.Button.Object.Destroy();
        _portraits.Clear();
        _backgrounds.Clear();
        PriceButton.Deinitialize();
        base.OnPopupClosed();
    }

    private void ShowChoice()
    {
        var background = _background!.BackgroundType;
        Preview.Show(_portrait!.PortraitType, background);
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

    /// <summary>One of the things to choose from.</summary>
    private sealed record Cell(QVBButton Button, AvatarView Picture, Component Lock)
    {
        public static Cell Create(SceneObject list, float size, float pictureSize, Action onClicked)
        {
            var (picture, closed) = (AvatarView.Create(pictureSize), Build.Icon("lock", 48));
            var button = Build.Pressable(Tone.Blue, picture, 0, size).With(closed, 0.86f, 0.80f);
            button.Clicked += onClicked;
            button.Object.SetParent(list);
            return new Cell(button, picture, closed);
        }

        public void Show(AvatarPortraitType? portrait, AvatarBackgroundType background, bool isUnlocked, bool isChosen)
        {
            Picture.Show(portrait, background);
            Button.SetInteractableStyle(ButtonStyleSettings.Of(Tints.Of(isChosen ? Tone.Gold : Tone.Blue)));
            Lock.Object.IsActive = !isUnlocked;
        }
    }
}
