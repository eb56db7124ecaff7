using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// Shows a building in whichever state it is: behind scaffolds, with the ribbon before its door, in use, on its way out. Each kind of
/// building adds its own to it.
/// </summary>
public abstract partial class BuildingView : GridTileView
{
    private const float SparkleMinWaitTime = 20;
    private const float SparkleMaxWaitTime = 30;

    private readonly BuildingViewParts _parts;
    private GridTileViewDependencies _dependencies = null!;
    private ConstructionYardAnimationView? _constructionYard;
    private SceneObject? _upgradeScaffold;
    private Tweener? _bounceTweener;

    protected BuildingView(BuildingViewParts parts) => (_parts, RendererGroup) = (parts, parts.Pictures);

    public IBuilding Building { get; private set; } = null!;

    public PolygonCollider Collider => _parts.Collider;

    /// <summary>Whether a tap does something at once, instead of opening a window.</summary>
    protected virtual bool HasSomethingToTake => Building.State is BuildingState.WaitingForConstructionFinish;

    protected PlingManager PlingManager => _parts.PlingManager;

    protected GridTileIconManager GridTileIconManager => _parts.GridTileIconManager;

    protected BuildingParticles BuildingParticles => _parts.Sparkles;

    public override void Initialize(
        IGridObject gridTile, IsometricGridView isometricGridView, OverlayManager overlayManager,
        GridTileViewDependencies gridTileViewDependencies)
    {
        Building = (IBuilding)gridTile;
        _dependencies = gridTileViewDependencies;
        GridTileIconManager.Initialize(overlayManager);
        BuildingParticles.Initialize(gridTile.Area.Size);
        UpdatePicture();
        base.Initialize(gridTile, isometricGridView, overlayManager, gridTileViewDependencies);
        Subscribe();
        OnStateChanged(Building.State);
    }

    public override void OnPressed()
    {
        if (HasSomethingToTake || !CoinRush.IsOn)
            base.OnPressed();
    }

    /// <summary>Tells that a figure has changed.</summary>
    protected void ShowPling(BuildingProperty property, int difference) =>
        PlingManager.ShowPling<BuildingPropertyPling>(PlingType.BuildingProperty, PlingParent).Initialize(property, difference);

    /// <summary>The house jumps for joy.</summary>
    protected void Bounce()
    {
        _bounceTweener ??= Object.Add(new Tweener(Tween.Scale(1, 1.1f).Over(0.28f, Ease.ThereAndBack)));
        _bounceTweener.PlayFromStart();
    }

    protected virtual void OnStateChanged(BuildingState state)
    {
        ToggleConstructionYard();
        ToggleUpgradeScaffold();
        UpdateIcons();
        UpdateUpgradeSign();
        UpdateParticles();
    }

    protected virtual void OnUpgradeFinished(bool instant)
    {
        if (instant)
            AudioManager.PlayClip(Clip.UpgradeBuilding);
        ToggleUpgradeScaffold();
        UpdateIcons();
        UpdateUpgradeSign();
    }

    protected override void OnHiddenChanged(bool hidden)
    {
        base.OnHiddenChanged(hidden);
        _upgradeScaffold?.IsActive = !hidden;
        if (_constructionYard != null)
        {
            // The yard has a picture of its own.
            _constructionYard.Object.IsActive = !hidden;
            _parts.Pictures.SetHidden(true);
        }
        Collider.IsEnabled = !hidden && _constructionYard == null;
        UpdateParticles();
    }

    protected override void OnSortingOrderChanged(int sortingOrder)
    {
        base.OnSortingOrderChanged(sortingOrder);
        BuildingParticles.SetSortingOrder(sortingOrder);
        _parts.Life.SetSortingOrder(sortingOrder);
        _upgradeSign?.SetSortingOrder(sortingOrder);
    }

    protected internal override void OnGridObjectViewRemoved()
    {
        BuildingParticles.PlayOnce(TownEffects.Bang, IsometricGridView.Object, Building.Area);
        base.OnGridObjectViewRemoved();
    }

    protected override void OnDestroyed()
    {
        if (Building != null)
            Unsubscribe();
        base.OnDestroyed();
    }

    /// <summary>Begins to follow the building.</summary>
    protected virtual void Subscribe()
    {
        Building.StateChangedEvent += OnStateChanged;
        Building.ConstructionFinishedEvent += OnConstructionFinished;
        Building.HasRoadChangedEvent += OnHasRoadChanged;
        Building.UpgradeStartedEvent += OnUpgradeStarted;
        Building.UpgradeFinishedEvent += OnUpgradeFinished;
        Building.AccessoryIndexChangedEvent += OnAccessoryIndexChanged;
        if (Building is Building building)
            building.ConstructionRewardEarnedEvent += OnConstructionRewardEarned;
        ToggleLevelIconEvent += OnLevelIconsToggled;
        _dependencies.XPLevel.LevelUpEvent += OnLevelUp;
    }

    protected virtual void Unsubscribe()
    {
        Building.StateChangedEvent -= OnStateChanged;
        Building.ConstructionFinishedEvent -= OnConstructionFinished;
        Building.HasRoadChangedEvent -= OnHasRoadChanged;
        Building.UpgradeStartedEvent -= OnUpgradeStarted;
        Building.UpgradeFinishedEvent -= OnUpgradeFinished;
        Building.AccessoryIndexChangedEvent -= OnAccessoryIndexChanged;
        if (Building is Building building)
            building.ConstructionRewardEarnedEvent -= OnConstructionRewardEarned;
        ToggleLevelIconEvent -= OnLevelIconsToggled;
        _dependencies.XPLevel.LevelUpEvent -= OnLevelUp;
    }

    private void OnConstructionFinished() => AudioManager.PlayClip(Clip.ConstructionFinished);

    private void OnConstructionRewardEarned(Currency reward, decimal xpMultiplier) =>
        PlingManager.ShowCurrencyPlings(PlingParent, reward, xpMultiplier, Clip.CollectXP);

    private void OnHasRoadChanged(bool hasRoad)
    {
        UpdateIcons();
        UpdateParticles();
    }

    private void OnUpgradeStarted(IBuilding building)
    {
        ToggleUpgradeScaffold();
        UpdateIcons();
        UpdateUpgradeSign();
        AudioManager.PlayClip(Clip.UpgradeBuilding);
    }

    private void OnAccessoryIndexChanged(int accessoryIndex) => UpdatePicture();

    private void UpdatePicture()
    {
        var data = new BuildingBuildingImageData(Building);
        _parts.Pictures.Show(Building.Properties, data);
        Collider.Paths = [[.. Resources.Pictures.GetTapArea(_parts.Pictures.Picture)]];
        _parts.Life.Show(_parts.Pictures.Picture);
        _constructionYard?.UpdatePicture(this);
    }

    private void ToggleConstructionYard()
    {
        if (Building.State is BuildingState.Constructing == (_constructionYard != null))
            return;
        if (_constructionYard != null)
        {
            _constructionYard.Object.Destroy();
            _constructionYard = null;
        }
        else
        {
            _constructionYard = new ConstructionYardAnimationView(this, _dependencies.Timing, _dependencies.RoutineRunner);
        }
        OnHiddenChanged(IsHidden);
    }

    private void ToggleUpgradeScaffold()
    {
        if (Building.IsUpgrading == (_upgradeScaffold != null))
            return;
        _upgradeScaffold?.Destroy();
        _upgradeScaffold = Building.IsUpgrading ? UpgradeScaffold.Create(this) : null;
        _upgradeScaffold?.IsActive = !IsHidden;
    }

    private void UpdateParticles()
    {
        var isInUse = !IsHidden && Building is { State: BuildingState.Normal, HasRoad: true };
        _parts.Life.Object.IsActive = isInUse;
        if (isInUse)
            BuildingParticles.Play(SparkleMinWaitTime, SparkleMaxWaitTime);
        else
            BuildingParticles.Stop();
    }
}
