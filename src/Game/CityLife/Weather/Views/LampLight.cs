using System.Numerics;
using System.Runtime.InteropServices;
using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>The light of all lamps while it is dark. It is drawn in front of the darkness, except for lamps behind a building.</summary>
public sealed class LampLight : WeatherStateComponentView
{
    private const float Radius = 60;

    private static readonly Shader Glow = new("LampLight", """
        vec4 paint()
        {
            float near = max(0.0, 1.0 - length(vec2(texel.x, 1.0 - texel.y)));
            float light = (0.55 * near * near * near + 0.35 * smoothstep(0.75, 0.95, near)) * tint.a;
            return vec4(tint.rgb, 0.8) * light;
        }
        """);

    private readonly WeatherManagerView _weather;
    private readonly IsometricGridView _grid;
    // Lamps of buildings only shine while the building is in use. Street lamps have none.
    private readonly List<(BuildingView? Building, Vector2 Place, Colour Colour)> _lamps = [];
    private readonly List<Vertex> _corners = [];
    private bool _hasChanged = true;

    public LampLight(Camera camera, WeatherManagerView weather, IsometricGridView grid)
        : base(camera)
    {
        _weather = weather;
        _grid = grid;
        Material = new Material(Glow);
        SortingOrder = 1;
        var tiles = grid.IsometricGrid;
        Listen<Action<IGridObject>>(_ => _hasChanged = true, on => tiles.GridObjectAddedEvent += on, on => tiles.GridObjectAddedEvent -= on);
        Listen<Action<IGridObject>>(_ => _hasChanged = true, on => tiles.GridObjectRemovedEvent += on, on => tiles.GridObjectRemovedEvent -= on);
        Listen<Action<IGridObject>>(_ => _hasChanged = true, on => tiles.GridObjectMovedEvent += on, on => tiles.GridObjectMovedEvent -= on);
    }

    protected override void OnUpdate()
    {
        Strength = _weather.Darkness;

        // The lamps are found again each evening, because buildings change their pictures by day.
        if (Strength == 0)
            _hasChanged = true;
        else if (_hasChanged)
            FindLamps();
    }

    private void FindLamps()
    {
        _hasChanged = false;
        _lamps.Clear();
        foreach (var building in _grid.Buildings)
            AddLamps(building.RendererGroup!, building);
        foreach (var lamp in _grid.StreetLamps)
            AddLamps(lamp, building: null);
    }

    private void AddLamps(GridObjectRendererGroup pictures, BuildingView? building)
    {
        foreach (var mark in Resources.Pictures.GetMarks(pictures.Picture))
        {
            var place = pictures.Transform.ToWorld(new Vector2(mark.X, mark.Y));
            if (mark.Kind == "glow" && !_grid.IsBehindBuilding(pictures, place))
                _lamps.Add((building, place, Colour.Hex(mark.Colour)));
        }
    }

    protected override void Draw(DrawList list)
    {
        if (Strength == 0)
            return;
        _corners.Clear();
        foreach (var (building, place, colour) in _lamps)
        {
            if (building is { IsInUse: false } or { IsLive: false })
                continue;
            var tint = colour.WithAlpha(Strength).ToRgba();
            AddCorner(-1, -1);
            AddCorner(1, -1);
            AddCorner(1, 1);
            AddCorner(-1, 1);

            void AddCorner(float x, float y) => _corners.Add(new Vertex(place + new Vector2(x * Radius, y * Radius), new Vector2(x, y), tint));
        }
        list.Add(Key, Texture.White, Material, null, CollectionsMarshal.AsSpan(_corners));
    }
}
