using System.Collections;
using System.Numerics;

namespace Harborside.Game.Buildings;

/// <summary>
/// The view of a building under construction. Scaffolds rise around an empty floor, then the building appears between them in a cloud of
/// dust, and at the end the scaffolds are taken down. The steps depend only on the remaining construction time, so the view is also right
/// after loading.
/// </summary>
public sealed class ConstructionYardAnimationView : Component
{
    private const int MaxScaffoldingLayers = 3;
    private const float ScaffoldingHeight = 100;
    private const double MaxBuildDurationSeconds = 60;
    private const double ShakeDuration = 0.5;
    private const float ShakeRadius = 2;
    private const int BuildingSortingOffset = 3;

    private readonly IBuilding _building;
    private readonly Timing _timing;
    private readonly ConstructionSiteParts _pieces;
    private readonly PolygonCollider _collider;
    private readonly BuildingParticles _smoke, _bang;
    private readonly Routine? _scaffoldingRoutine;

    public ConstructionYardAnimationView(BuildingView buildingView, GridTileViewDependencies dependencies)
    {
        (_building, _timing) = (buildingView.Building, dependencies.Timing);
        var yard = new SceneObject("Yard");
        Picture = new GridObjectRendererGroup(yard);
        _collider = Picture.Object.Add(new PolygonCollider { Paths = [], Renderer = Picture.MainRenderer });
        var size = _building.Area.Size;
        (_smoke, _bang) = (new BuildingParticles(yard, TownEffects.SiteDust, size), new BuildingParticles(yard, TownEffects.Bang, size));
        yard.Add(this);

        var sortingOrder = buildingView.RendererGroup!.MainRenderer.SortingOrder;
        var pictureOrder = sortingOrder + BuildingSortingOffset;
        UpdatePicture(buildingView);
        Picture.SetSortingOrder(pictureOrder);

        var height = Picture.MainRenderer.Sprite?.Size.Y ?? 0;
        var layers = Math.Clamp((int)(height / ScaffoldingHeight), 1, MaxScaffoldingLayers);
        _pieces = new ConstructionSiteParts(yard, size, buildingView.IsOnWater, layers, sortingOrder, pictureOrder);
        _smoke.SetSortingOrder(sortingOrder);
        _bang.SetSortingOrder(sortingOrder);
        yard.SetParent(buildingView.Object);
        _scaffoldingRoutine = dependencies.RoutineRunner.BeginRoutine(ScaffoldingRoutine());
    }

    public GridObjectRendererGroup Picture { get; }

    /// <summary>The part of the construction time that has passed, in seconds.</summary>
    private double TimePassed => _building.BuildingProperties.ConstructionDurationSeconds - _building.ConstructionTimeLeft;

    public void UpdatePicture(BuildingView buildingView)
    {
        Picture.Show(_building.Properties, new BuildingBuildingImageData(_building));
        _collider.Paths = buildingView.Collider.Paths;
    }

    // Called again when hidden buildings are shown, because hiding them has stopped the dust.
    protected override void OnEnabled() => _smoke.Play();

    protected override void OnDestroyed() => _scaffoldingRoutine?.Stop();

    private IEnumerator ScaffoldingRoutine()
    {
        var buildDuration = Math.Min(MaxBuildDurationSeconds, _building.BuildingProperties.ConstructionDurationSeconds * 0.5);
        ShowPicture(false);
        yield return ScaffoldingAnimationRoutine(ShowRisingStep, () => TimePassed, buildDuration - ShakeDuration);

        ShowPicture(true);
        _pieces.RemoveFloor();
        _bang.Play();
        yield return ShakeRoutine();

        while (_building.ConstructionTimeLeft > buildDuration)
            yield return null;
        yield return ScaffoldingAnimationRoutine(ShowFallingStep, () => buildDuration - _building.ConstructionTimeLeft, buildDuration);
        _smoke.Stop();
    }

    private void ShowPicture(bool isShown)
    {
        Picture.SetHidden(!isShown);
        _collider.IsEnabled = isShown;
    }

    /// <summary>Shows each step at its time, and overdue steps at once.</summary>
    private IEnumerator ScaffoldingAnimationRoutine(Action<int> showStep, Func<double> getTimePassed, double duration)
    {
        var count = _pieces.ScaffoldCount * ConstructionSiteParts.ScaffoldingFrameCount;
        var delay = duration / count;
        for (var step = 0; step <= count;)
        {
            for (var due = (int)Math.Clamp(getTimePassed() / delay, 0, count + 1); step < due; step++)
            {
                if (step < count)
                    showStep(step);
            }
            yield return null;
        }
    }

    /// <summary>Builds the scaffolds layer by layer, each layer in three stages.</summary>
    private void ShowRisingStep(int step)
    {
        var (layer, stage, scaffold) = Split(step);
        _pieces.SetStage((layer * _pieces.ScaffoldsPerLayer) + scaffold, stage);
    }

    /// <summary>Removes the scaffolds in the same way, beginning with the top layer.</summary>
    private void ShowFallingStep(int step)
    {
        var (layer, stage, scaffold) = Split(step);
        var top = (_pieces.ScaffoldCount / _pieces.ScaffoldsPerLayer) - 1;
        _pieces.SetStage(((top - layer) * _pieces.ScaffoldsPerLayer) + scaffold, ConstructionSiteParts.ScaffoldingFrameCount - 2 - stage);
    }

    private (int Layer, int Stage, int Scaffold) Split(int step)
    {
        var perLayer = _pieces.ScaffoldsPerLayer * ConstructionSiteParts.ScaffoldingFrameCount;
        return (step / perLayer, step % perLayer / _pieces.ScaffoldsPerLayer, step % _pieces.ScaffoldsPerLayer);
    }

    private IEnumerator ShakeRoutine()
    {
        for (var timeLeft = ShakeDuration; timeLeft > 0; timeLeft -= _timing.GetDeltaTime(DeltaTimeType.Game))
        {
            var (sin, cos) = MathF.SinCos(GameRandom.Shared.NextFloat(0, MathF.Tau));
            Transform.Shift = new Vector2(cos, sin) * GameRandom.Shared.NextFloat(0, ShakeRadius);
            yield return null;
        }
        Transform.Shift = Vector2.Zero;
    }
}
