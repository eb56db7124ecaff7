using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>A fish that jumps out of open water in the view from time to time.</summary>
public sealed class LeapingFish : Component
{
    private const float FramesPerSecond = 9, MinRest = 1.5f, MaxRest = 4;
    private const int Frames = 7, MaxAttempts = 12;

    private static readonly string[] Headings = ["se", "sw", "nw", "ne"];

    private readonly Creature _fish;
    private readonly Camera _camera;
    private readonly IsometricGrid _grid;
    private GridPoint _place;
    private string _heading = Headings[0];
    private float _time = -MinRest;

    public LeapingFish(SceneObject wildlife, Camera camera, IsometricGrid grid)
    {
        _camera = camera;
        _grid = grid;
        _fish = new Creature(wildlife, "leapingFish");
        wildlife.Add(this);
    }

    protected override void OnUpdate()
    {
        var before = _time;
        _time += Application.Current.Clock.Delta;
        if (_time < 0)
            return;
        if (before < 0)
            _fish.IsHidden = !TryFindWater();
        var frame = (int)(_time * FramesPerSecond);
        if (frame >= Frames || _fish.IsHidden)
        {
            _fish.IsHidden = true;
            _time = -float.Lerp(MinRest, MaxRest, Random.Shared.NextSingle());
            return;
        }
        _fish.Show(_heading, frame, _place);
    }

    private bool TryFindWater()
    {
        var view = _camera.GetView();
        for (var attempt = 0; attempt < MaxAttempts; attempt++)
        {
            var position = view.Min + (view.Size * new Vector2(Random.Shared.NextSingle(), Random.Shared.NextSingle()));
            var index = IsometricGridView.LocalPositionToGridIndex(position);
            if (!IsOpenWater(index) || IsNearLand(index))
                continue;
            (_place, _heading) = (index + GridSize.One.Half, Headings[Random.Shared.Next(Headings.Length)]);
            return true;
        }
        return false;
    }

    // There may be ice beside land.
    private bool IsNearLand(GridIndex index) =>
        !IsOpenWater(index.GetNeighbour(Direction.SE)) || !IsOpenWater(index.GetNeighbour(Direction.NW))
        || !IsOpenWater(index.GetNeighbour(Direction.SW)) || !IsOpenWater(index.GetNeighbour(Direction.NE));

    private bool IsOpenWater(GridIndex index) =>
        _grid.IsWithinBounds(index) && _grid.GetSurfaceType(index) == SurfaceType.Water && !_grid.IsOccupied(index);
}
