using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The icons above a building, and the sign at its corner that shows its level.</summary>
public abstract partial class BuildingView
{
    // The level of the player: beginners have enough other things to do.
    private const int MinUpgradeSignLevel = 10;

    // The possible heights of the opening ribbon as shares of the picture's height, and its reach to both sides as a share of the width.
    private const float RibbonFoot = 0.06f, RibbonTop = 0.66f, RibbonStep = 0.1f, RibbonReach = 0.25f;

    private UpgradeSign? _upgradeSign;

    /// <summary>Raised when the player shows or hides the levels of all buildings.</summary>
    public static event Action<bool>? ToggleLevelIconEvent
    {
        add => Application.Current.GetSingleton<LevelIcons>().Toggled += value;
        remove => Application.Current.GetSingleton<LevelIcons>().Toggled -= value;
    }

    /// <summary>Raised when the upgrade signs of all buildings are hidden or shown again.</summary>
    public static event Action? ToggleUpgradeSignEvent
    {
        add => Application.Current.GetSingleton<LevelIcons>().SignsToggled += value;
        remove => Application.Current.GetSingleton<LevelIcons>().SignsToggled -= value;
    }

    public static bool UpgradeSignsHidden => Application.Current.GetSingleton<LevelIcons>().AreSignsHidden;

    public static bool LevelIconsActive => Application.Current.GetSingleton<LevelIcons>().IsActive;

    private bool HasUpgradeSign => !UpgradeSignsHidden
        && (IsMaxLevel || (Building.CanUpgrade && IsometricGridView.Dependencies.XPLevel.LastRewardedLevel >= MinUpgradeSignLevel));

    private bool IsMaxLevel => Building.BuildingProperties.MaximumLevel is > 0 and var maximum && Building.CurrentLevel >= maximum;

    public static void ToggleLevelIcons(bool active)
    {
        var icons = Application.Current.GetSingleton<LevelIcons>();
        if (active == icons.IsActive)
            return;
        icons.IsActive = active;
        icons.Toggled?.Invoke(active);
    }

    public static void ToggleUpgradeSigns(bool hidden)
    {
        var icons = Application.Current.GetSingleton<LevelIcons>();
        if (hidden == icons.AreSignsHidden)
            return;
        icons.AreSignsHidden = hidden;
        icons.SignsToggled?.Invoke();
    }

    /// <summary>Shows what the building lacks. Must be called whenever that may have changed.</summary>
    protected virtual void UpdateComplaints() =>
        ToggleButton(GridTileIconType.MissingRoadBalloon, Building is { State: BuildingState.Normal, IsUpgrading: false, HasRoad: false });

    protected void ToggleButton(GridTileIconType iconType, bool isShown) => GridTileIconManager.ToggleButton(iconType, isShown, OnIconClicked);

    private void UpdateIcons()
    {
        ToggleProgressBar();
        ToggleOpeningRibbon();
        ToggleButton(GridTileIconType.DemolishIcon, Building.State is BuildingState.Demolishing);
        UpdateComplaints();
        UpdateLevelIcon();
    }

    private void ToggleOpeningRibbon()
    {
        if (Building.State is BuildingState.WaitingForConstructionFinish)
        {
            GridTileIconManager.SetIcon<OpeningBannerOverlay>(GridTileIconType.OpeningBannerOverlay, withPriority: true)
                .Initialize(OnIconClicked, FindRibbonHeight);
        }
        else
        {
            GridTileIconManager.RemoveIcon(GridTileIconType.OpeningBannerOverlay);
        }
    }

    // Returns the lowest height at which no building in front hides the ribbon.
    private float FindRibbonHeight()
    {
        var picture = RendererGroup!.MainRenderer.Bounds;
        var height = RibbonFoot;
        while (height < RibbonTop && (IsHiddenAt(-RibbonReach) || IsHiddenAt(0) || IsHiddenAt(RibbonReach)))
            height += RibbonStep;
        return height;

        bool IsHiddenAt(float offset) => IsometricGridView.IsBehindBuilding(
            RendererGroup, new Vector2(picture.Centre.X + (offset * picture.Width), picture.Y + ((height + RibbonStep) * picture.Height)));
    }

    private void ToggleProgressBar()
    {
        var process = Building.State is BuildingState.Constructing
            ? Building.ConstructionUpspeedableProcess
            : Building.UpgradeUpspeedableProcess;
        GridTileIconManager.ShowProgress(
            process, OnIconClicked, process is { IsUsingTemporaryCrane: true } ? ProgressBarType.Building_Blue : ProgressBarType.Building_Green);
        ToggleButton(GridTileIconType.UpgradeArrowIcon, Building.IsUpgrading);
    }

    private void UpdateLevelIcon()
    {
        if (LevelIconsActive && Building.BuildingProperties.MaximumLevel > 0)
        {
            GridTileIconManager.SetIcon<BuildingLevelBalloon>(GridTileIconType.BuildingLevelBalloon, withPriority: true)
                .Initialize(OnIconClicked, Building.CurrentLevel);
        }
        else
        {
            GridTileIconManager.RemoveIcon(GridTileIconType.BuildingLevelBalloon);
        }
    }

    /// <summary>Must be called whenever <see cref="Building.CanUpgrade"/> may have changed.</summary>
    protected void UpdateUpgradeSign()
    {
        var isShown = HasUpgradeSign;
        if (_upgradeSign == null && !isShown)
            return;
        _upgradeSign ??= new UpgradeSign(Object, Building.Area.Size, RendererGroup!.MainRenderer.SortingOrder);
        _upgradeSign.Object.IsActive = isShown;
        if (isShown)
            _upgradeSign.UpdateSign(Building.CurrentLevel, Building.BuildingProperties.MaximumLevel, Collider.IsEnabled);
    }

    private void OnLevelIconsToggled(bool active) => UpdateLevelIcon();

    private sealed class LevelIcons
    {
        public bool IsActive { get; set; }

        public Action<bool>? Toggled { get; set; }

        public bool AreSignsHidden { get; set; }

        public Action? SignsToggled { get; set; }
    }
}
