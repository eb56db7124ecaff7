/*
 * Shows the portraits as a grid of cells beside a large preview, with a price for a locked one and
 * a button to confirm an unlocked one. OnPopupOpen makes the cells and chooses the active
 * portrait; from then on presses on cells and finished purchases go through Choose, which brings
 * the preview, buttons and cells in line with _chosen. Only Confirm hands the choice to the
 * avatars module. Closing removes the cells, so each opening starts from the module's current
 * state.
 */
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

public sealed class SelectAvatarPopupRequest() : PopupRequest(PopupDismissableType.None);

/// <summary>Lets the player choose his portrait, and buy some. What he buys is his at once; what he chooses, when he confirms it.</summary>
public sealed class SelectAvatarPopup : Popup<SelectAvatarPopupRequest>, IPopupTemplate
{
    private const float CellSize = 140, PortraitSize = 124, PreviewSize = 300;

    /// <summary>
    /// Filled in AddCell and emptied on closing. The button and lock are kept beside their portrait
    /// so that Choose can restyle them without building the grid again.
    /// </summary>
    private readonly List<(AvatarPortrait Portrait, QVBButton Button, Component Lock)> _cells = [];
    private AvatarsModule _avatars = null!;
    private Balance _balance = null!;
    /// <summary>
    /// Null until the first Choose. It may be a locked portrait, as those can be looked at too.
    /// </summary>
    private AvatarPortrait? _chosen;

    public required SceneObject List { get; init; }

    public required AvatarView Preview { get; init; }

    public required CurrencyButton PriceButton { get; init; }

    public required QVBButton ConfirmButton { get; init; }

    public override string AnalyticsScreenName => "select_avatar";

    /// <summary>The portrait that the player has now comes first, then those that he could have.</summary>
    public IReadOnlyList<AvatarPortrait> Portraits => [.. _cells.Select(cell => cell.Portrait)];

    public static Popup Create()
    {
        var (list, preview, price, confirm) = (Build.Grid(6, Build.Near, CellSize), AvatarView.Create(PreviewSize), Build.Price(), Build.Button("avatar_confirm"));
        var popup = new SelectAvatarPopup { List = list.Object, Preview = preview, PriceButton = price, ConfirmButton = confirm };
        price.Button.Clicked += popup.Buy;
        confirm.Clicked += popup.Confirm;
        var content = Build.Row(Build.Far, Build.Column(Build.Near, preview, price.Button).High(PreviewSize + 92).Centred(), Build.Scrolled(list).Grow()).High(600);
        Placement.Of(content).MinHeight = 0;
        return popup.In(Build.Window("select_avatar", Tone.Blue, content, confirm, width: Build.Large));
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        (_avatars, _balance) = (stage.Game.Get<SocialFeaturesManager>().AvatarsModule, stage.Game.Balance);
    }

    /// <summary>Looks at a portrait, also at one that must be bought.</summary>
    public void Choose(AvatarPortrait portrait)
    {
        // Runs again after a purchase with the same portrait, so everything below is read afresh
        // from IsUnlocked.
        _chosen = portrait;
        Preview.Show(portrait.PortraitType);
        PriceButton.Button.Object.IsActive = !portrait.IsUnlocked;
        if (!portrait.IsUnlocked)
            PriceButton.Initialize(portrait.CurrencyCost, _balance);
        ConfirmButton.IsInteractable = portrait.IsUnlocked;
        // Goes over all cells, as the former choice must lose its gold and a portrait just bought
        // its lock.
        foreach (var cell in _cells)
        {
            cell.Button.SetInteractableStyle(ButtonStyleSettings.Of(Tints.Of(cell.Portrait == portrait ? Tone.Gold : Tone.Blue)));
            cell.Lock.Object.IsActive = !cell.Portrait.IsUnlocked;
        }
    }

    protected override void OnPopupOpen(SelectAvatarPopupRequest request)
    {
        var active = _avatars.ActiveAvatarPortrait;
        // True sorts before false when descending. With C active, B unlocked, A locked with a
        // valid price and D locked without one, the order is C, B, A, D; the identifier settles
        // ties.
        foreach (var portrait in _avatars.Portraits.OrderByDescending(portrait => portrait == active).ThenByDescending(portrait => portrait.IsUnlocked)
            .ThenByDescending(portrait => portrait.CurrencyCost.IsValid).ThenBy(portrait => portrait.Identifier, StringComparer.Ordinal))
        {
            AddCell(portrait);
        }
        // Needs the cells to be there already, since it colours the chosen one and sets the locks.
        Choose(active);
    }

    protected override void OnPopupClosed()
    {
        // Without this, the next opening would add its cells to the old ones.
        foreach (var cell in _cells)
            cell.Button.Object.Destroy();
        _cells.Clear();
        PriceButton.Deinitialize();
        base.OnPopupClosed();
    }

    private void AddCell(AvatarPortrait portrait)
    {
        var (picture, closed) = (AvatarView.Create(PortraitSize), Build.Icon("lock", 48));
        picture.Show(portrait.PortraitType);
        var button = Build.Pressable(Tone.Blue, picture, 0, CellSize).With(closed, 0.86f, 0.80f);
        button.Clicked += () => Choose(portrait);
        button.Object.SetParent(List);
        _cells.Add((portrait, button, closed));
    }

    private void Buy()
    {
        // The local keeps the portrait of this press, so the callback chooses the one that was
        // bought even if another has been chosen meanwhile.
        if (_chosen is { } portrait)
            portrait.PurchaseWithCurrency(() => Choose(portrait));
    }

    private void Confirm()
    {
        // OnPopupOpen has already chosen a portrait, so this isn't null. The selection comes
        // before the sync so that the sync follows the change.
        _avatars.Select(_chosen!);
        _avatars.SyncWithServer();
        ClosePopup();
    }
}
