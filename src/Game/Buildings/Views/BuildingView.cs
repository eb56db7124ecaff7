using Harborside.Game.Economy;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// The view of a building in all its states: under construction, ready to be opened, in use, and during demolition. Derived classes add
/// what is special about a type of building.
/// </summary>
public abstract partial class BuildingView : GridTileView
{
    private const float ParticleMinWaitTime = 20;
    private const float ParticleMaxWaitTime = 30;

    private readonly GridObjectRendererGroup _pictures;
    private ConstructionYardAnimationView? _constructionYard;
    private SceneObject? _upgradeScaffold;
    private Tweener? _bounceTweener;

    protected BuildingView(Building building, IsometricGridView grid)
        : base(building, grid)
    {
        (Building, RendererGroup) = (building, _pictures = new GridObjectRendererGroup(Object));
        Collider = _pictures.Object.Add(new PolygonCollider { Paths = [], Renderer = _pictures.MainRenderer });
        PlingManager = Object.Add(new PlingManager(_pictures.MainRenderer));
        GridTileIconManager = Object.Add(new GridTileIconManager(grid.OverlayManager));
        BuildingParticles = new BuildingParticles(Object, TownEffects.Sparkle, building.Area.Size, background: TownEffects.SparkleBehind);
        UpdatePicture();

        Listen(OnStateChanged, on => building.StateChangedEvent += on, on => building.StateChangedEvent -= on);
        Listen(OnConstructionFinished, on => building.ConstructionFinishedEvent += on, on => building.ConstructionFinishedEvent -= on);
        Listen(OnHasRoadChanged, on => building.HasRoadChangedEvent += on, on => building.HasRoadChangedEvent -= on);
        Listen(OnUpgradeStarted, on => building.UpgradeStartedEvent += on, on => building.UpgradeStartedEvent -= on);
        Listen(OnUpgradeFinished, on => building.UpgradeFinishedEvent += on, on => building.UpgradeFinishedEvent -= on);
        Listen(OnAccessoryIndexChanged, on => building.AccessoryIndexChangedEvent += on, on => building.AccessoryIndexChangedEvent -= on);
        Listen(
            OnConstructionRewardEarned, on => building.ConstructionRewardEarnedEvent += on, on => building.ConstructionRewardEarnedEvent -= on);
        Listen(OnLevelIconsToggled, on => ToggleLevelIconEvent += on, on => ToggleLevelIconEvent -= on);
        Listen(UpdateUpgradeSign, on => ToggleUpgradeSignEvent += on, on => ToggleUpgradeSignEvent -= on);
        var level = grid.Dependencies.XPLevel;
        Listen<Action<int>>(_ => UpdateUpgradeSign(), on => level.LevelUpEvent += on, on => level.LevelUpEvent -= on);
    }

    public Building Building { get; }

    /// <summary>The clickable outline of the building.</summary>
    public PolygonCollider Collider { get; }

    /// <summary>Whether the building is finished and has a road, and buildings aren't hidden.</summary>
    public bool IsInUse => !IsometricGridView.TilesHidden && Building is { State: BuildingState.Normal, HasRoad: true };

    protected PlingManager PlingManager { get; }

    protected GridTileIconManager GridTileIconManager { get; }

    /// <summary>A sparkle that plays from time to time.</summary>
    protected BuildingParticles BuildingParticles { get; }

    /// <summary>Called when the player clicks an icon of the building. There is no <see cref="GridTileView.OnPressDown"/> before it.</summary>
    protected void OnIconClicked() => base.OnPressed();

    /// <summary>Shows the change of a property above the building.</summary>
    protected void ShowPling(BuildingProperty property, int difference) =>
        PlingManager.ShowPling<BuildingPropertyPling>(PlingType.BuildingProperty, PlingParent).Initialize(property, difference);

    /// <summary>Lets the building grow and shrink again for a moment.</summary>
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

    protected override void OnCreated()
    {
        base.OnCreated();
        OnStateChanged(Building.State);
    }

    protected internal override void OnHiddenChanged(bool hidden)
    {
        base.OnHiddenChanged(hidden);
        _upgradeScaffold?.IsActive = !hidden;
        if (_constructionYard != null)
        {
            // The construction yard shows its own picture of the building.
            _constructionYard.Object.IsActive = !hidden;
            _pictures.SetHidden(true);
        }
        Collider.IsEnabled = !hidden && _constructionYard == null;
        UpdateUpgradeSign();
        UpdateParticles();
    }

    protected override void OnSortingOrderChanged(int sortingOrder)
    {
        base.OnSortingOrderChanged(sortingOrder);
        BuildingParticles.SetSortingOrder(sortingOrder);
        _upgradeSign?.UpdateSortingOrder(sortingOrder);
    }

    protected internal override void OnGridObjectViewRemoved()
    {
        BuildingParticles.PlayOnce(TownEffects.Bang, IsometricGridView.Object, Building.Area);
        base.OnGridObjectViewRemoved();
    }

    private void OnConstructionFinished() => AudioManager.PlayClip(Clip.ConstructionFinished);

    private void OnConstructionRewardEarned(Currency reward, decimal xpMultiplier)
    {
        PlingManager.ShowCurrencyPlings(PlingParent, reward, xpMultiplier, Clip.CollectXP);
    }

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
        _pictures.Show(Building.Properties, data);
        Collider.Paths = [Resources.Pictures.GetClickableArea(_pictures.Picture)];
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
            _constructionYard = new ConstructionYardAnimationView(this, IsometricGridView.Dependencies);
        }
        OnHiddenChanged(IsometricGridView.TilesHidden);
    }

    private void ToggleUpgradeScaffold()
    {
        if (Building.IsUpgrading == (_upgradeScaffold != null))
            return;
        _upgradeScaffold?.Destroy();
        _upgradeScaffold = Building.IsUpgrading ? UpgradeScaffold.Create(this) : null;
        _upgradeScaffold?.IsActive = !IsometricGridView.TilesHidden;
    }

    private void UpdateParticles()
    {
        if (IsInUse)
            BuildingParticles.Play(ParticleMinWaitTime, ParticleMaxWaitTime);
        else
            BuildingParticles.Stop();
    }
}
