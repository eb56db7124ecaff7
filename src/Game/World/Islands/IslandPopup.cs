using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>
/// Shows an island, its types of land and how to unlock it. The player can only pay if the popup was opened from a portal on unlocked land.
/// </summary>
public sealed class IslandPopup : Popup<IslandPopupRequest>
{
    private const int MaxSurfaces = 7;

    private readonly Balance _balance;
    private readonly ISales _sales;
    private readonly IslandsManager _islandsManager;
    private readonly Image _picture = Build.Picture(null, 560, 270), _lock = Build.Icon("lock", 110);

    // Says that the island is locked, or being unlocked.
    private readonly IconLabel _state = Build.Chip("lock", "locked");

    // The surfaces of the island and their proportions, the most frequent first.
    private readonly IconLabel[] _surfaces = [.. Enumerable.Range(0, MaxSurfaces).Select(_ => Build.Chip("", "locked"))];
    private readonly QVBText _instructions = Build.Strong().Middle().Wrapped();

    private readonly EventPopupHeader _eventPopupHeader;
    private readonly CurrencySaleButton _timedButton = Build.SalePrice("instant");
    private readonly GenericPopupButton _cancelButton = new();
    private readonly CurrencyUpspeedableProcessView _process;

    // Lock and clock pulsate while the island is being unlocked.
    private readonly Tweener _unlocking;
    private Island? _island;

    public IslandPopup(GameStage stage)
    {
        _balance = stage.Game.Balance;
        _sales = stage.Game.Sales;
        _islandsManager = stage.Game.IslandsManager;
        _process = new CurrencyUpspeedableProcessView(stage.Game.PopupManager) { CancelButton = _cancelButton };
        _timedButton.Button.Clicked += () => OnPurchaseClicked(instant: false);
        InstantButton.Button.Clicked += () => OnPurchaseClicked(instant: true);
        _cancelButton.SetButton(new ButtonSettings(Localization.Key("wait"), null, ButtonStyleType.RectangleLarge_Red, UpperText: null, Icon: null));
        _cancelButton.Button.Clicked += OnCloseClicked;
        OpenIslandButton.Clicked += OnOpenIslandClicked;
        OpenIslandButton.Breathe();
        this.In(Build.PopupFrame(
            "locked",
            Tone.Blue,
            Build.Column(
                Build.Near,
                _picture.With(_lock, 0.5f, 0.55f).With(_state, 0.5f, 0.95f).Centred(),
                Build.ScaleToFit(Build.Row(Build.Tight, _surfaces)),
                _process,
                _instructions),
            Build.Row(
                Build.Near, _timedButton.Grow(), InstantButton.Grow(), _process.SpeedupButton.Grow(),
                _process.WatchVideoButton.High(100).Grow(), _cancelButton.High(100).Grow(), OpenIslandButton.High(100).Grow()),
            width: Build.Narrow));
        _unlocking = _picture.Object.Add(new Tweener(
            new[] { _lock, _state.Picture! }.Select(icon => Tween.Scale(1, 1.12f).On(icon).Over(1.4f, Ease.ThereAndBack)))
        { Loop = true });
        _eventPopupHeader = new EventPopupHeader(Window!.Header);
    }

    /// <summary>What the popup shows, depending on the state of the island.</summary>
    public enum ContentType
    {
        /// <summary>The island doesn't exist yet.</summary>
        Unavailable = 0,

        /// <summary>The player can't pay yet, and reads how to get there.</summary>
        BuildingLocked = 1,
        Unlock = 2,
        Unlocking = 3,
        Unlocked = 4,
    }

    public CurrencySaleButton InstantButton { get; } = Build.SalePrice("instant");

    public QVBButton OpenIslandButton { get; } = Build.Button("open_island");

    /// <summary>The part of the popup to which tutorials can point.</summary>
    public Component EnterTutorialMask => OpenIslandButton;

    public override string AnalyticsScreenName => "island_popup";

    protected override void OnPopupOpen(IslandPopupRequest request)
    {
        _island = _islandsManager.GetIsland(request.IslandId);
        Window!.Header.SetTitle(_island?.IslandName ?? Localization.Key("tessaro.coming"));
        _picture.Object.IsActive = _island != null;
        if (_island != null)
            _picture.Sprite = IslandSpriteAssetCollection.GetAsset(_island.IslandId);
        ShowSurfaces();

        var content = GetContent(_island?.LockState, request.PortalBuilding);
        var isLocked = content is ContentType.BuildingLocked or ContentType.Unlock;
        _lock.Object.IsActive = _state.Object.IsActive = isLocked || content is ContentType.Unlocking;
        _unlocking.StopAndReset();
        if (content is ContentType.Unlocking)
            _unlocking.Play();
        _state.Picture!.Sprite = Resources.Pictures[isLocked ? "icon-lock" : "icon-clock"];
        _state.Words!.LocalizedString = Localization.Key(isLocked ? "locked" : "unlocking_verb");
        var instructions = content is ContentType.BuildingLocked ? GetInstructions() : null;
        _instructions.Object.IsActive = instructions != null;
        _instructions.LocalizedString = instructions;
        ShowPrices(content);
        ShowProcess(content is ContentType.Unlocking ? _island!.UnlockUpspeedableProcess : null);
        OpenIslandButton.Object.IsActive = content is ContentType.Unlocked;
    }

    protected override void OnPopupClosed()
    {
        _process.Deinitialize();
        _eventPopupHeader.Hide();
        _island = null;
        base.OnPopupClosed();
    }

    private static ContentType GetContent(IslandLockState? lockState, PortalBuilding? portal)
    {
        switch (lockState)
        {
            case null:
                return ContentType.Unavailable;
            case IslandLockState.Locked:
                return portal is { IsOnUnlockedExpansion: true } ? ContentType.Unlock : ContentType.BuildingLocked;
            case IslandLockState.Unlocking:
                return ContentType.Unlocking;
            case IslandLockState.Unlocked:
                return ContentType.Unlocked;
            default:
                Log.Error($"Unknown {nameof(IslandLockState)}: {lockState}");
                return ContentType.Unlocked;
        }
    }

    private void ShowSurfaces()
    {
        var shares = _island?.IsometricGrid.SurfaceTypePercentages.Where(share => share.Key is not SurfaceType.None)
            .OrderByDescending(share => share.Value).ToArray() ?? [];
        foreach (var (index, chip) in _surfaces.Index())
        {
            chip.Object.IsActive = index < shares.Length;
            if (index >= shares.Length)
                continue;
            chip.Picture!.Sprite = SurfaceTypeStyleSettingsAssetCollection.GetAsset(shares[index].Key).Icon;
            chip.Words!.LocalizedString = Localization.Percentage(shares[index].Value, 0);
        }
    }

    /// <summary>
    /// How to get to the island: unlock the land under the portal from which the popup was opened, or find a portal that leads there.
    /// </summary>
    private ILocalizedString? GetInstructions()
    {
        if (Request!.PortalBuilding != null)
            return Localization.Key("returningRewards.unlockExpansion");
        return FindPortal(_island!) is { Island: { } home } portal
            ? Localization.Format(
                Localization.Key("island_unlock_instructions4"), _island!.IslandName, portal.PortalBuildingProperties.LocalizedName, home.IslandName)
            : null;
    }

    private void ShowPrices(ContentType content)
    {
        var isShown = content is ContentType.BuildingLocked or ContentType.Unlock;
        (_timedButton.Object.IsActive, InstantButton.Object.IsActive) = (isShown, isShown);
        _eventPopupHeader.Show(isShown ? _island!.Sale?.EndDateTime : null, PopupHeaderStyleType.Rounded_White);
        if (!isShown)
            return;
        Show(_timedButton, _island!.SaleTimedPrice, _island.TimedPrice, instant: false);
        Show(InstantButton, _island.SaleInstantPrice, _island.InstantPrice, instant: true);
        _timedButton.Button.Notes[^1].LocalizedString = Localization.TimeSpan(
            TimeSpan.FromSeconds(_island.UnlockDurationSeconds), hideSecondPartWhenZero: true);

        void Show(CurrencySaleButton button, Currency price, Currency usualPrice, bool instant)
        {
            var sale = _sales.FindIslandSale(instant);
            if (content is ContentType.Unlock)
                button.Initialize(price, usualPrice, _balance, sale);
            else
                button.Initialize(price, usualPrice, canAfford: false, sale);
        }
    }

    private void ShowProcess(IUpspeedableProcess? process)
    {
        (_process.Object.IsActive, _process.SpeedupButton.Object.IsActive) = (process != null, process != null);
        if (process != null)
            _process.Initialize(process, _balance, null, ClosePopup);
        else
            _process.WatchVideoButton.IsOffered = _cancelButton.Object.IsActive = false;
    }

    /// <summary>A portal that leads to the island, preferably on an unlocked island.</summary>
    private PortalBuilding? FindPortal(Island island) => island.LinkedIslands.Select(_islandsManager.GetIsland).OfType<Island>()
        .OrderByDescending(neighbour => neighbour.IsActive)
        .SelectMany(neighbour => neighbour.GridObjectCollection.FindSpecialBuildings<PortalBuilding>())
        .FirstOrDefault(portal => portal.UnlocksIslandId == island.IslandId);

    private void OnPurchaseClicked(bool instant)
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        if (_island is not { } island)
            return;

        // The displayed price counts, even if a sale has ended since.
        island.StartUnlocking((instant ? InstantButton : _timedButton).Price, instant);
        ClosePopup();
    }

    private void OnOpenIslandClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        if (_island is not { LockState: IslandLockState.Unlocked } island)
            return;
        _islandsManager.OpenIsland(island.IslandId);
        ClosePopup();
    }
}
