using System.Numerics;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Ads;

/// <summary>Plays a film: the sea, and on it one layer after another, each moved by the camera as far as it is near.</summary>
public sealed class FilmScreen : Component
{
    public const float Width = 1360, Height = 765;

    private static readonly Colour Shadow = Colour.Hex(0x0A2940, 0.46f), Sea = Colour.Hex(0x2B9FDB);

    private const float FramesASecond = 12;

    // Smaller copies do for the beginning. They always find room, and become sharp while the film runs.
    private const float OpeningScale = 0.5f;

    private readonly List<(FilmLayer Layer, IReadOnlyList<Sprite> Frames, UIRect Place, Image Image)> _layers = [];
    private readonly UIRect _map = new();
    private Film? _film;
    private double _start;

    public FilmScreen()
    {
        var screen = new SceneObject("Film", new UIRect { Size = new Vector2(Width, Height) });
        screen.Add(new Mask { Radius = 10 });
        screen.Add(new Surface(static (in brush, area) => brush.Fill(area, 0, Sea)));
        var map = new SceneObject("Map", _map, screen);
        AddPicture(map, "map-sea");
        foreach (var (picture, place) in Islands)
        {
            var shadow = AddPicture(map, $"{picture}-shadow");
            shadow.Colour = Shadow;
            shadow.Object.Rect.AnchoredPosition = AddPicture(map, picture).Object.Rect.AnchoredPosition = place;
        }
        map.IsActive = false;
        screen.Add(this);
    }

    /// <summary>How much of the film has run, from 0 to 1.</summary>
    public float Way => _film == null ? 0 : Math.Clamp((float)(Application.Current.Clock.RealTime - _start) / _film.Seconds, 0, 1);

    private static IEnumerable<(string Picture, Vector2 Place)> Islands =>
        WorldMapLayout.Islands.Select(island => (IslandSpriteAssetCollection.GetName(island.Id), island.Place));

    /// <summary>The pictures that must be there before it begins.</summary>
    internal static WaitForPictures GetPictures(Film film)
    {
        var map = Islands.SelectMany(island => new[] { island.Picture, $"{island.Picture}-shadow" }).Append("map-sea");
        return new([.. film.Layers.Select(layer => layer.Picture).Concat(map).Distinct().SelectMany(Resources.Pictures.GetFrames)], OpeningScale);
    }

    internal void Play(Film film)
    {
        Clear();
        foreach (var layer in film.Layers)
        {
            var image = AddPicture(layer.Depth == 1 ? _map.Object : Object, layer.Picture);
            _layers.Add((layer, Resources.Pictures.GetFrames(layer.Picture), image.Object.Rect, image));
        }
        (_film, _start) = (film, Application.Current.Clock.RealTime);
        _map.Object.IsActive = true;
        Move();
    }

    public void Clear()
    {
        foreach (var (_, _, place, _) in _layers)
            place.Object.Destroy();
        _layers.Clear();
        _map.Object.IsActive = false;
        _film = null;
    }

    protected override void OnUpdate() => Move();

    private void Move()
    {
        if (_film == null)
            return;
        var (way, time) = (Way, (float)(Application.Current.Clock.RealTime - _start));
        var camera = FilmView.Lerp(_film.From, _film.To, way * way * (3 - (2 * way)));
        // The sea ends somewhere.
        var most = (_map.Object.Children[0].Rect.Size - (new Vector2(Width, Height) / camera.Zoom)) / 2;
        (_map.Scale, _map.AnchoredPosition) =
            (new Vector2(camera.Zoom), Vector2.Clamp(new Vector2(-camera.X, -camera.Y), -most, most) * camera.Zoom);
        for (var index = 0; index < _layers.Count; index++)
        {
            var (layer, frames, place, image) = _layers[index];
            var swing = MathF.Sin((time * 1.6f) + layer.X);
            var done = layer.Cycle == 0 ? way : ((time / layer.Cycle) + layer.Phase) % 1;
            // What stands near isn't on the map: it only gives way a little.
            var near = layer.Depth - 1;
            var (zoom, shift) = (1 + ((camera.Zoom - _film.From.Zoom) * near), new Vector2(_film.From.X - camera.X, _film.From.Y - camera.Y) * near);
            place.AnchoredPosition = (new Vector2(layer.X, layer.Y + (swing * layer.Swell)) + (layer.Way * done) + shift) * zoom;
            place.Scale = new Vector2(1, layer.IsFlat ? 0.5f : 1) * (layer.Scale * zoom * float.Lerp(1, layer.Growth, done));
            place.Rotation = swing * layer.Rocking;
            image.Colour = layer.Colour.WithAlpha(float.Lerp(layer.Alpha.From, layer.Alpha.To, done));
            if (frames.Count > 1)
                image.Sprite = frames[(int)(time * FramesASecond) % frames.Count];
        }
    }

    private static Image AddPicture(SceneObject parent, string name)
    {
        var sprite = Resources.Pictures[name];
        return new SceneObject(name, new UIRect { Size = sprite.Size, Pivot = sprite.Pivot }, parent).Add(new Image { Sprite = sprite });
    }
}
