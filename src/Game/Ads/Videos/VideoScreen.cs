using System.Numerics;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Ads;

/// <summary>Plays a video: the world map, with moving pictures on it and in front of it.</summary>
public sealed class VideoScreen : Component
{
    public const float Width = 1360, Height = 765;

    private const float CornerRadius = 10;

    private static readonly Colour Shadow = Colour.Hex(0x0A2940, 0.46f), Sea = Colour.Hex(0x2B9FDB);

    private const float FramesPerSecond = 12;

    // Smaller copies of the pictures are enough for the beginning. There is always memory for them, and they are replaced by sharper ones
    // while the video runs.
    private const float OpeningScale = 0.5f;

    private readonly List<(VideoLayer Layer, IReadOnlyList<Sprite> Frames, UIRect Place, Image Image)> _layers = [];
    private readonly UIRect _map = new();
    private BuiltInVideo? _video;
    private double _start;

    public VideoScreen()
    {
        var screen = new SceneObject("Film", new UIRect { Size = new Vector2(Width, Height) });
        screen.Add(new Mask { Radius = CornerRadius });
        screen.Add(new Surface(static (in brush, area) => brush.Fill(area, CornerRadius, Sea)));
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

    /// <summary>How much of the video has been played, from 0 to 1.</summary>
    public float Progress => _video == null ? 0 : Math.Clamp((float)(Application.Current.Clock.RealTime - _start) / _video.Seconds, 0, 1);

    private static IEnumerable<(string Picture, Vector2 Place)> Islands =>
        WorldMapLayout.Islands.Select(island => (IslandSpriteAssetCollection.GetName(island.Id), island.Place));

    /// <summary>Waits for the pictures that are needed at the beginning of a video.</summary>
    internal static WaitForPictures GetPictures(BuiltInVideo video)
    {
        var map = Islands.SelectMany(island => new[] { island.Picture, $"{island.Picture}-shadow" }).Append("map-sea");
        return new([.. video.Layers.Select(layer => layer.Picture).Concat(map).Distinct().SelectMany(Resources.Pictures.GetFrames)], OpeningScale);
    }

    internal void Play(BuiltInVideo video)
    {
        Clear();
        foreach (var layer in video.Layers)
        {
            var image = AddPicture(layer.Depth == 1 ? _map.Object : Object, layer.Picture);
            _layers.Add((layer, Resources.Pictures.GetFrames(layer.Picture), image.Object.Rect, image));
        }
        (_video, _start) = (video, Application.Current.Clock.RealTime);
        _map.Object.IsActive = true;
        Move();
    }

    public void Clear()
    {
        foreach (var (_, _, place, _) in _layers)
            place.Object.Destroy();
        _layers.Clear();
        _map.Object.IsActive = false;
        _video = null;
    }

    protected override void OnUpdate() => Move();

    private void Move()
    {
        if (_video == null)
            return;
        var (progress, time) = (Progress, (float)(Application.Current.Clock.RealTime - _start));
        var camera = VideoCamera.Lerp(_video.From, _video.To, progress * progress * (3 - (2 * progress)));
        // The camera must not show anything beyond the edges of the map.
        var maxOffset = (_map.Object.Children[0].Rect.Size - (new Vector2(Width, Height) / camera.Zoom)) / 2;
        (_map.Scale, _map.AnchoredPosition) =
            (new Vector2(camera.Zoom), Vector2.Clamp(new Vector2(-camera.X, -camera.Y), -maxOffset, maxOffset) * camera.Zoom);
        for (var index = 0; index < _layers.Count; index++)
        {
            var (layer, frames, place, image) = _layers[index];
            var swing = MathF.Sin((time * 1.6f) + layer.X);
            var cycle = layer.Cycle == 0 ? progress : ((time / layer.Cycle) + layer.Phase) % 1;
            // The camera moves the pictures in front of the map according to their depth.
            var near = layer.Depth - 1;
            var (zoom, shift) = (1 + ((camera.Zoom - _video.From.Zoom) * near), new Vector2(_video.From.X - camera.X, _video.From.Y - camera.Y) * near);
            place.AnchoredPosition = (new Vector2(layer.X, layer.Y + (swing * layer.Swell)) + (layer.Movement * cycle) + shift) * zoom;
            place.Scale = new Vector2(1, layer.IsFlat ? 0.5f : 1) * (layer.Scale * zoom * float.Lerp(1, layer.Growth, cycle));
            place.Rotation = swing * layer.Rocking;
            image.Colour = layer.Colour.WithAlpha(float.Lerp(layer.Alpha.From, layer.Alpha.To, cycle));
            if (frames.Count > 1)
                image.Sprite = frames[(int)(time * FramesPerSecond) % frames.Count];
        }
    }

    private static Image AddPicture(SceneObject parent, string name)
    {
        var sprite = Resources.Pictures[name];
        return new SceneObject(name, new UIRect { Size = sprite.Size, Pivot = sprite.Pivot }, parent).Add(new Image { Sprite = sprite });
    }
}
