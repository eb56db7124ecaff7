using System.Numerics;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Core;

/// <summary>The background of the title and splash screens: the islands from above, under slowly moving clouds.</summary>
internal sealed class TitleBackdrop : Component
{
    private const float CloudMargin = 500;

    // The map is a little larger than the window, so that no edge shows.
    private const float Overlap = 1.12f;

    private static readonly Vector2 MapSize = new(1920, 1080);
    private static readonly Colour Shadow = Colour.Hex(0x0A2940, 0.46f);

    // The picture of the sea is painted for these positions of the islands.
    private static readonly (string Picture, Vector2 Place)[] Islands =
        [.. WorldMapLayout.Islands.Select(island => (IslandSpriteAssetCollection.GetName(island.Id), island.Place))];

    private static readonly (string Picture, float X, float Y, float Scale, float Speed)[] Clouds =
    [
        ("map-cloud-a", -820, 470, 1.1f, 9), ("map-cloud-c", 860, 480, 1.2f, 7), ("map-cloud-b", 120, 520, 1, 11),
        ("map-cloud-d", -900, -520, 1.3f, 8), ("map-cloud-e", 900, -520, 1.6f, 10), ("map-cloud-f", 300, -540, 1.5f, 12),
    ];

    /// <summary>The pictures that all screens with this background show, the largest first.</summary>
    public static readonly IReadOnlyList<string> Pictures =
    [
        "map-sea", .. Islands.Select(island => island.Picture), "ui-logo", "lighthouse", .. Clouds.Select(cloud => cloud.Picture),
        .. Islands.Select(island => $"{island.Picture}-shadow"),
    ];

    private readonly (UIRect Place, float Speed)[] _clouds;
    private readonly UIRect _map;

    public TitleBackdrop(SceneObject screen)
    {
        var backdrop = new SceneObject("Backdrop", new UIRect(), screen);
        backdrop.Rect.Fill();
        var map = new SceneObject("Map", new UIRect { Size = MapSize, Scale = new Vector2(Overlap) }, backdrop);
        map.Add(new Image { Sprite = Resources.Pictures["map-sea"], CatchesPointer = true });
        foreach (var (picture, place) in Islands)
        {
            AddPicture(map, $"{picture}-shadow", place.X, place.Y, isSoft: true).Object.Get<Image>()!.Colour = Shadow;
            AddPicture(map, picture, place.X, place.Y);
        }
        _map = map.Rect;
        _clouds = [.. Clouds.Select(cloud => (AddPicture(backdrop, cloud.Picture, cloud.X, cloud.Y, cloud.Scale, isSoft: true), cloud.Speed))];
        Stage = new SceneObject("Stage", new UIRect(), backdrop).Add(new Placement());
        backdrop.Add(this);
    }

    /// <summary>
    /// The parent of the large pictures in front of the sea. In low windows it is scaled down, so that they don't overlap.
    /// </summary>
    public Component Stage { get; }

    protected override void OnCreated() => FillWindow();

    protected override void OnSizeChanged() => FillWindow();

    protected override void OnUpdate()
    {
        var (delta, edge) = (Application.Current.Clock.Delta, (Object.Rect.Size.X / 2) + CloudMargin);
        foreach (var (place, speed) in _clouds)
        {
            var x = place.AnchoredPosition.X + (speed * delta);
            place.AnchoredPosition = place.AnchoredPosition with { X = x > edge ? -edge : x };
        }
    }

    private void FillWindow()
    {
        var size = Object.Rect.Size / MapSize;
        _map.Scale = new Vector2(Math.Max(size.X, size.Y) * Overlap);
        var scale = Math.Min(1, size.Y);
        (Stage.Object.Rect.Size, Stage.Object.Rect.Scale) = (Object.Rect.Size / scale, new Vector2(scale));
    }

    private static UIRect AddPicture(SceneObject parent, string name, float x, float y, float scale = 1, bool isSoft = false)
    {
        var sprite = Resources.Pictures[name];
        var picture = new SceneObject(name, new UIRect { Size = sprite.Size * scale, Pivot = sprite.Pivot }, parent)
            .Add(new Image { Sprite = sprite, HasNoFineDetails = isSoft });
        picture.Object.Rect.AnchoredPosition = new Vector2(x, y);
        return picture.Object.Rect;
    }
}
