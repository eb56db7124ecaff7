using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>Shows an island: what its land is like, and what it takes to get there.</summary>
public sealed class IslandPopup : Popup<IslandPopupRequest>, IPopupTemplate
{
    private const int MostSurfaces = 4;

    private Balance _balance = null!;
    private IslandsManager _islandsManager = null!;
    private Island? _island;
    private IExpansionBlock? _landToBuy;

    public required Image IslandImage { get; init; }

    public required Image LockIcon { get; init; }

    /// <summary>The kinds of land, the most frequent first.</summary>
    public required IReadOnlyList<Sign> Surfaces { get; init; }

    public required QVBText Instructions { get; init; }

    public required SaleTimer SaleTimer { get; init; }

    public required CurrencySaleButton TimedButton { get; init; }

    public required CurrencySaleButton InstantButton { get; init; }

    public required CurrencyUpspeedableProcessView ProcessView { get; init; }

    public required QVBButton OpenIslandButton { get; init; }

    /// <summary>Leads to the land that has to be bought first.</summary>
    public required QVBButton ShowLandButton { get; init; }

    /// <summary>For an island on which the player has never been, although he could.</summary>
    public required SceneObject Sky { get; init; }

    public override string AnalyticsScreenName => "island_popup";

    public static Popup Create()
    {
        var (picture, lockIcon) = (Build.Picture(null, 560, 270), Build.Icon("lock", 110));
        Sign[] surfaces = [.. Enumerable.Range(0, MostSurfaces).Select(_ => Build.Chip("", "locked"))];
        var instructions = Build.Strong().Middle().Wrapped();
        var (timed, instant, process) = (Build.SalePrice("instant"), Build.SalePrice("instant"), new CurrencyUpspeedableProcessView());
        var saleTimer = new SaleTimer();
        var (open, showLand) = (Build.Button("open_island"), Build.Button("show_me", Tone.Blue));
        var sky = Build.Feast();
        var popup = new IslandPopup
        {
            IslandImage = picture,
            LockIcon = lockIcon,
            Surfaces = surfaces,
            Instructions = instructions,
            SaleTimer = saleTimer,
            TimedButton = timed,
            InstantButton = instant,
            ProcessView = process,
            OpenIslandButton = open,
            ShowLandButton = showLand,
            Sky = sky.Object,
        };
        timed.Button.Clicked += () => popup.OnPurchaseClicked(instant: false);
        instant.Button.Clicked += () => popup.OnPurchaseClicked(instant: true);
        open.Clicked += popup.OnOpenIslandClicked;
        showLand.Clicked += popup.OnShowLandClicked;
        open.Breathe();
        popup.In(Build.Window(
            "locked",
            Tone.Blue,
            Build.Column(
                Build.Near,
                picture.With(lockIcon, 0.5f, 0.62f).Centred(),
                Build.Row(Build.Tight, surfaces).Centred(),
                saleTimer.Centred(),
                process,
                instructions),
            Build.Row(Build.Near, timed.Grow(), instant.Grow(), process.SpeedupButton.Grow(), open.High(100).Grow(), showLand.High(100).Grow()),
            width: Build.Narrow));
        Placement.Of(sky).IgnoresLayout = true;
        sky.Object.SetParent(popup.Object);
        sky.Object.SiblingIndex = 0;
        return popup;
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        (_balance, _islandsManager) = (stage.Game.Balance, stage.Game.IslandsManager);
    }

    protected override void OnPopupOpen(IslandPopupRequest request)
    {
        _island = _islandsManager.GetIsland(request.IslandId);
        Window!.Header.SetTitle(_island?.IslandName ?? Localization.Key("tessaro.coming"));
        IslandImage.Object.IsActive = _island != null;
        if (_island != null)
            IslandImage.Sprite = IslandSpriteAssetCollection.GetAsset(_island.IslandId);
        ShowSurfaces();

        var lockState = _island?.LockState ?? IslandLockState.Unavailable;
        var canUnlock = request.PortalBuilding is { IsOnUnlockedExpansion: true };
        LockIcon.Object.IsActive = lockState is IslandLockState.Locked or IslandLockState.Unlocking;
        var way = lockState is IslandLockState.Locked && !canUnlock && request.PortalBuilding is { Land: { } land } portal
            ? ExpansionUtilities.FindWay(land, ExpansionUtilities.GetExpansionIndex(portal.Area.Index))
            : [];
        _landToBuy = way.FirstOrDefault();
        ShowLandButton.Object.IsActive = _landToBuy != null;
        ShowPrices(lockState is IslandLockState.Locked && _landToBuy == null, canUnlock);
        ShowProcess(lockState is IslandLockState.Unlocking ? _island!.UnlockUpspeedableProcess : null);
        OpenIslandButton.Object.IsActive = lockState is IslandLockState.Unlocked;
        Sky.IsActive = lockState is IslandLockState.Unlocked && !_island!.HasBeenOpened;
        if (Sky.IsActive)
            AudioManager.PlayClipWithLowerMusicVolume(Clip.LevelUp);
        Instructions.Object.IsActive = Sky.IsActive || (lockState is IslandLockState.Locked && !canUnlock);
        if (Sky.IsActive)
        {
            Instructions.LocalizedString = Localization.Key("island_opened");
        }
        else if (Instructions.Object.IsActive)
        {
            Instructions.LocalizedString = request.PortalBuilding is { } locked && way.Count > 0
                ? Localization.Format(
                    Localization.PluralKey("portal_needs_land", way.Count), Localization.Integer(way.Count),
                    locked.PortalBuildingProperties.LocalizedName)
                : GetUnlockInstructions(_island!);
        }
    }

    protected override void OnPopupClosed()
    {
        ProcessView.Deinitialize();
        _island = null;
        base.OnPopupClosed();
    }

    private void ShowSurfaces()
    {
        var shares = _island?.IsometricGrid.SurfaceTypePercentages.Where(share => share.Key is not SurfaceType.None)
            .OrderByDescending(share => share.Value).ToArray() ?? [];
        foreach (var (index, chip) in Surfaces.Index())
        {
            chip.Object.IsActive = index < shares.Length;
            if (index >= shares.Length)
                continue;
            var surface = SurfaceTypeStyleSettingsAssetCollection.GetAsset(shares[index].Key);
            chip.Picture!.Sprite = surface.Floor;
            chip.Words!.LocalizedString = Localization.Format("{0} {1}", Localization.Percentage(shares[index].Value, 0), surface.LocalizedName);
        }
    }

    private void ShowPrices(bool isShown, bool canUnlock)
    {
        (TimedButton.Object.IsActive, InstantButton.Object.IsActive) = (isShown, isShown);
        SaleTimer.Show(isShown ? _island!.Sale?.EndDateTime : null);
        if (!isShown)
            return;
        Show(TimedButton, _island!.TimedPrice, _island.UsualTimedPrice);
        Show(InstantButton, _island.InstantPrice, _island.UsualInstantPrice);
        TimedButton.Button.Notes[^1].LocalizedString = Localization.TimeSpan(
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
        (ProcessView.Object.IsActive, ProcessView.SpeedupButton.Object.IsActive) = (process != null, process != null);
        if (process != null)
            ProcessView.Initialize(process, _balance, null, ClosePopup);
    }

    /// <summary>Names the portal that leads there, best one on an island where the player can go.</summary>
    private ILocalizedString GetUnlockInstructions(Island island)
    {
        var neighbours = island.LinkedIslands.Select(_islandsManager.GetIsland).OfType<Island>().ToList();
        var neighbour = neighbours.Find(neighbour => neighbour.IsActive) ?? neighbours.FirstOrDefault();
        var portal = neighbour?.GridObjectCollection.FindSpecialBuildings<PortalBuilding>()
            .Find(portal => portal.UnlocksIslandId == island.IslandId);
        return portal == null
            ? Localization.Literal("")
            : Localization.Format(
                Localization.Key("island_unlock_instructions4"), island.IslandName, portal.PortalBuildingProperties.LocalizedName,
                neighbour!.IslandName);
    }

    private void OnPurchaseClicked(bool instant)
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        if (_island is not { } island)
            return;
        island.StartUnlocking((instant ? InstantButton : TimedButton).Price, instant);
        ClosePopup();
    }

    private void OnShowLandClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        if (_landToBuy is { } land)
            _islandsManager.CurrentIsland?.CameraOperator.ScrollTo(land.GridArea.Center);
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
