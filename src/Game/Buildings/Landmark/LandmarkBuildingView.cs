using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Shows the reach of a landmark. Whenever its particles play, everything in its reach glows for a moment.</summary>
public sealed class LandmarkBuildingView : BuildingView, IGridTileViewTemplate<LandmarkBuilding>
{
    /// <summary>Marks the area that a landmark boosts.</summary>
    internal static readonly Colour BoostColor = new(0.6f, 0.16f, 0.78f, 0.3f);

    private const float BuildingParticlesDelay = 0.5f;
    private const float PulseDuration = 2;

    private static readonly Colour ToColor = new(0.306f, 0.024f, 0.451f, 0);

    private readonly LandmarkBuilding _landmark;
    private BuildingUnderlay? _boostUnderlay;

    private LandmarkBuildingView(LandmarkBuilding landmark, IsometricGridView grid)
        : base(landmark, grid)
    {
        _landmark = landmark;
        BuildingParticles.PlayedEvent += OnParticlesPlayed;
    }

    protected override Colour UnderlayColor => BoostColor.WithAlpha(0.7f);

    public static GridTileView Create(IGridObject tile, IsometricGridView grid) => new LandmarkBuildingView((LandmarkBuilding)tile, grid);

    /// <summary>Makes everything that stands in an area glow in the colour of landmarks.</summary>
    public static void PulseBoostedBuildingsInArea(IsometricGridView isometricGridView, GridArea area, float pulseDuration)
    {
        foreach (var gridObject in isometricGridView.IsometricGrid.GetGridObjects(area))
            (isometricGridView.GetGridObjectView(gridObject) as GridTileView)?.PulseColor(ToColor, pulseDuration);
    }

    protected internal override void OnHiddenChanged(bool hidden)
    {
        base.OnHiddenChanged(hidden);
        if (hidden)
            SizeBoostUnderlay();
        if (_boostUnderlay != null)
            _boostUnderlay.Object.IsActive = hidden;
    }

    protected override void OnUpgradeFinished(bool instant)
    {
        base.OnUpgradeFinished(instant);
        if (_boostUnderlay != null)
            SizeBoostUnderlay();
    }

    private void SizeBoostUnderlay()
    {
        var size = _landmark.Area.Size;
        _boostUnderlay ??= new BuildingUnderlay(Object, BoostColor, size, scaleOffset: 0);
        _boostUnderlay.SetSize(size.U + (2 * _landmark.BoostTiles), size.V, scaleOffset: 0);
    }

    private void OnParticlesPlayed()
    {
        PulseColor(ToColor, PulseDuration);
        this.Invoke(PulseBoostedBuildings, BuildingParticlesDelay);
    }

    private void PulseBoostedBuildings() =>
        PulseBoostedBuildingsInArea(IsometricGridView, _landmark.BoostedArea, PulseDuration);
}
