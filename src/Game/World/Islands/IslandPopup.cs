using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>Shows an island: what its land is like, and what it takes to get there.</summary>
public sealed class IslandPopup : Popup<IslandPopupRequest>
{
    private const int MostSurfaces = 4;

    private readonly Balance _balance;
    private readonly IslandsManager _islandsManager;
    private readonly Image _picture = Build.Picture(null, 560, 270), _lock = Build.Icon("lock", 110);

    // The kinds of land, the most frequent first.
    private readonly Sign[] _surfaces = [.. Enumerable.Range(0, MostSurfaces).Select(_ => Build.Chip("", "locked"))];
    private readonly QVBText _instructions = Build.Strong().Middle().Wrapped();

    private readonly CrossingPrices _pricesAfterLand = new();
    private readonly SaleTimer _saleTimer = new();
    private readonly CurrencySaleButton _timedButton = Build.SalePrice("instant");
    private readonly CurrencyUpspeedableProcessView _process;
    private Island? _island;
    private (IslandId Island, IExpansionBlock Block)? _landToBuy;

    public IslandPopup(GameStage stage)
    {
        (_balance, _islandsManager) = (stage.Game.Balance, stage.Game.IslandsManager);
        _process = new CurrencyUpspeedableProcessView(stage.Game.PopupManager);
        _timedButton.Button.Clicked += () => OnPurchaseClicked(instant: false);
        InstantButton.Button.Clicked += () => OnPurchaseClicked(instant: true);
        OpenIslandButton.Clicked += OnOpenIslandClicked;
        OpenIslandButton.Breathe();
        ShowLandButton.Clicked += OnShowLandClicked;
        this.In(Build.Window(
            "locked",
            Tone.Blue,
            Build.Column(
                Build.Near,
                _picture.With(_lock, 0.5f, 0.62f).Centred(),
                Build.Row(Build.Tight, _surfaces).Centred(),
                _saleTimer.Centred(),
                _process,
                _instructions,
                _pricesAfterLand),
            Build.Row(
                Build.Near, _timedButton.Grow(), InstantButton.Grow(), _process.SpeedupButton.Grow(), OpenIslandButton.High(100).Grow(),
                ShowLandButton.High(100).Grow()),
            width: Build.Narrow));
        var sky = Build.Feast();
        Placement.Of(sky).IgnoresLayout = true;
        Sky = sky.Object;
        Sky.SetParent(Object);
        Sky.SiblingIndex = 0;
    }

    public CurrencySaleButton InstantButton { get; } = Build.SalePrice("instant");

    public QVBButton OpenIslandButton { get; } = Build.Button("open_island");

    /// <summary>Leads to the land that has to be bought first.</summary>
    public QVBButton ShowLandButton { get; } = Build.Button("show_me", Tone.Blue);

    /// <summary>For an island on which the player has never been, although he could.</summary>
    public SceneObject Sky { get; }

    public override string AnalyticsScreenName => "island_popup";

    protected override void OnPopupOpen(IslandPopupRequest request)
    {
        _island = _islandsManager.GetIsland(request.IslandId);
        Window!.Header.SetTitle(_island?.IslandName ?? Localization.Key("tessaro.coming"));
        _picture.Object.IsActive = _island != null;
        if (_island != null)
            _picture.Sprite = IslandSpriteAssetCollection.GetAsset(_island.IslandId);
        ShowSurfaces();

        var lockState = _island?.LockState ?? IslandLockState.Unavailable;
        var isLocked = lockState is IslandLockState.Locked;
        _lock.Object.IsActive = isLocked || lockState is IslandLockState.Unlocking;
        Sky.IsActive = lockState is IslandLockState.Unlocked && !_island!.HasBeenOpened;
        if (Sky.IsActive)
            AudioManager.PlayClipWithLowerMusicVolume(Clip.LevelUp);
        _instructions.Object.IsActive = Sky.IsActive;
        _instructions.LocalizedString = Localization.Key("island_opened");

        // From the map the way leads through the same portal as in town.
        var portal = isLocked ? request.PortalBuilding ?? FindPortal(_island!) : null;
        var canUnlock = portal is { IsOnUnlockedExpansion: true };
        _landToBuy = null;
        if (isLocked && !canUnlock)
            ShowWay(portal);
        ShowLandButton.Object.IsActive = _landToBuy != null;
        _pricesAfterLand.Show("crossing_costs", _landToBuy == null ? null : _island);
        ShowPrices(isLocked && _landToBuy == null, canUnlock);
        ShowProcess(lockState is IslandLockState.Unlocking ? _island!.UnlockUpspeedableProcess : null);
        OpenIslandButton.Object.IsActive = lockState is IslandLockState.Unlocked;
    }

    protected override void OnPopupClosed()
    {
        _process.Deinitialize();
        _island = null;
        base.OnPopupClosed();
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
            var surface = SurfaceTypeStyleSettingsAssetCollection.GetAsset(shares[index].Key);
            chip.Picture!.Sprite = surface.Floor;
            chip.Words!.LocalizedString = Localization.Format("{0} {1}", Localization.Percentage(shares[index].Value, 0), surface.LocalizedName);
        }
    }

    /// <summary>Tells which land is missing below a portal.</summary>
    private void ShowWay(PortalBuilding? portal)
    {
        if (portal is not { Island: { } home, Land: { } land })
            return;
        var way = ExpansionUtilities.FindWay(land, ExpansionUtilities.GetExpansionIndex(portal.Area.Index));
        _landToBuy = way.Count > 0 ? (home.IslandId, way[0]) : null;
        _instructions.Object.IsActive = true;
        _instructions.LocalizedString = way.Count > 0
            ? Localization.Format(
                Localization.PluralKey("portal_needs_land", way.Count), Localization.Integer(way.Count),
                portal.PortalBuildingProperties.LocalizedName)
            : Localization.Format(
                Localization.Key("island_unlock_instructions4"), _island!.IslandName, portal.PortalBuildingProperties.LocalizedName,
                home.IslandName);
    }

    private void ShowPrices(bool isShown, bool canUnlock)
    {
        (_timedButton.Object.IsActive, InstantButton.Object.IsActive) = (isShown, isShown);
        _saleTimer.Show(isShown ? _island!.Sale?.EndDateTime : null);
        if (!isShown)
            return;
        Show(_timedButton, _island!.TimedPrice, _island.UsualTimedPrice);
        Show(InstantButton, _island.InstantPrice, _island.UsualInstantPrice);
        _timedButton.Button.Notes[^1].LocalizedString = Localization.TimeSpan(
            TimeSpan.FromSeconds(_island.UnlockDurationSeconds), hideSecondPartWhenZero: true);

        void Show(CurrencySaleButton button, Currency price, Currency usualPrice)
        {
            if (canUnlock)
                button.Initialize(price, usualPrice, _balance);
            else
                button.Initialize(price, usualPrice, canAfford: false);
        }
    }

    private void ShowProcess(IUpspeedableProcess? process)
    {
        (_process.Object.IsActive, _process.SpeedupButton.Object.IsActive) = (process != null, process != null);
        if (process != null)
            _process.Initialize(process, _balance, null, ClosePopup);
    }

    /// <summary>The portal that leads there, best one on an island where the player can go.</summary>
    private PortalBuilding? FindPortal(Island island) => island.LinkedIslands.Select(_islandsManager.GetIsland).OfType<Island>()
        .OrderByDescending(neighbour => neighbour.IsActive)
        .SelectMany(neighbour => neighbour.GridObjectCollection.FindSpecialBuildings<PortalBuilding>())
        .FirstOrDefault(portal => portal.UnlocksIslandId == island.IslandId);

    private void OnPurchaseClicked(bool instant)
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        if (_island is not { } island)
            return;
        island.StartUnlocking((instant ? InstantButton : _timedButton).Price, instant);
        ClosePopup();
    }

    private void OnShowLandClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        ClosePopup();
        if (_landToBuy is var (island, land))
            _islandsManager.GetIsland(island)?.ShowLand(land);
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
