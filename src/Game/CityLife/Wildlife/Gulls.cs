using System.Numerics;

namespace Harborside.Game.CityLife;

/// <summary>Three gulls that regularly fly across the view.</summary>
public sealed class Gulls : Component
{
    private const float Speed = 130, FramesPerSecond = 7, SecondsBetweenFlocks = 9;

    // The positions of the gulls relative to the first one.
    private static readonly Vector2[] Flock = [Vector2.Zero, new(-70, 26), new(-52, -44)];

    private readonly List<Creature> _gulls;
    private readonly Camera _camera;
    private Vector2 _from;
    private Vector2 _route;
    private string _heading = "";
    private float _time = -SecondsBetweenFlocks / 2;

    public Gulls(SceneObject wildlife, Camera camera)
    {
        _camera = camera;
        _gulls = [.. Flock.Select(_ => new Creature(wildlife, "glidingGull", SortingLayer.BuildingPreview))];
        wildlife.Add(this);
    }

    protected override void OnUpdate()
    {
        var before = _time;
        _time += Application.Current.Clock.Delta;
        if (_time < 0)
            return;
        if (before < 0)
            StartFlight();
        if (_time * Speed > _route.Length())
        {
            _gulls.ForEach(gull => gull.IsHidden = true);
            _time = -SecondsBetweenFlocks;
            return;
        }
        var direction = Vector2.Normalize(_route);
        for (var number = 0; number < _gulls.Count; number++)
        {
            var offset = Flock[number] with { X = Flock[number].X * MathF.Sign(direction.X) };
            var sway = 8 * MathF.Sin((_time * 1.3f) + number);
            var place = _from + (direction * _time * Speed) + offset + new Vector2(0, sway);
            _gulls[number].Show(_heading, (int)((_time * FramesPerSecond) + number), place, int.MaxValue - 1);
        }
    }

    // The gulls fly along a row of tiles, from one side of the view to the other.
    private void StartFlight()
    {
        var view = _camera.GetView();
        var isEast = Random.Shared.Next(2) == 0;
        var rise = Random.Shared.Next(2) == 0 ? 0.5f : -0.5f;
        _heading = (isEast, rise > 0) switch { (true, true) => "ne", (true, false) => "se", (false, true) => "nw", _ => "sw" };
        var width = view.Width + 400;
        _route = new Vector2(isEast ? width : -width, rise * width);
        _from = view.Centre - (_route / 2) + new Vector2(0, (Random.Shared.NextSingle() - 0.5f) * view.Height * 0.6f);
        _gulls.ForEach(gull => gull.IsHidden = false);
    }
}
