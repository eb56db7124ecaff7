using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Core;

/// <summary>The archipelago from above, under slow clouds: what lies behind the title and while the game loads.</summary>
internal sealed class TitleBackdrop : Component
{
    private const float Beyond = 500;

    private static readonly Colour Shadow = Colour.Hex(0x0A2940, 0.46f);

    private static readonly (string Picture, float X, float Y, float Scale)[] Islands =
    [
        ("map-islandE", -640, 330, 0.9f), ("map-islandD", 640, 300, 0.9f), ("map-islandB", -690, -250, 1.1f), ("map-islandC", 690, -270, 1.1f),
        ("map-islandA", 0, -60, 1.6f),
    ];

    private static readonly (string Picture, float X, float Y, float Scale, float Speed)[] Clouds =
    [
        ("map-cloud-a", -820, 470, 1.1f, 9), ("map-cloud-c", 860, 480, 1.2f, 7), ("map-cloud-b", 120, 520, 1, 11),
        ("map-cloud-d", -900, -520, 1.3f, 8), ("map-cloud-e", 900, -520, 1.6f, 10), ("map-cloud-f", 300, -540, 1.5f, 12),
    ];

    private readonly List<(UIRect Place, float Speed)> _clouds = [];

    /// <summary>The pictures that must be there before it is shown.</summary>
    public static WaitForPictures Pictures => new(
        [.. Islands.Select(island => island.Picture).Concat(Clouds.Select(cloud => cloud.Picture)).Append("map-sea").Select(name => Resources.Pictures[name])]);

    public static TitleBackdrop Create(SceneObject screen)
    {
        var backdrop = new SceneObject("Backdrop", new UIRect(), screen);
        backdrop.Rect.Fill();
        var sea = new SceneObject("Sea", new UIRect(), backdrop).Add(new Image { Sprite = Resources.Pictures["map-sea"], CatchesPointer = true });
        sea.Object.Rect.Fill();
        var view = new TitleBackdrop();
        foreach (var (picture, x, y, scale) in Islands)
        {
            AddPicture(backdrop, $"{picture}-shadow", x, y, scale).Object.Get<Image>()!.Colour = Shadow;
            AddPicture(backdrop, picture, x, y, scale);
        }
        foreach (var (picture, x, y, scale, speed) in Clouds)
            view._clouds.Add((AddPicture(backdrop, picture, x, y, scale), speed));
        return backdrop.Add(view);
    }

    protected override void OnUpdate()
    {
        var (delta, edge) = (Application.Current.Clock.Delta, (Object.Rect.Size.X / 2) + Beyond);
        foreach (var (place, speed) in _clouds)
        {
            var x = place.AnchoredPosition.X + (speed * delta);
            place.AnchoredPosition = place.AnchoredPosition with { X = x > edge ? -edge : x };
        }
    }

    private static UIRect AddPicture(SceneObject parent, string name, float x, float y, float scale)
    {
        var sprite = Resources.Pictures[name];
        var picture = new SceneObject(name, new UIRect { Size = sprite.Size * scale, Pivot = sprite.Pivot }, parent).Add(new Image { Sprite = sprite });
        picture.Object.Rect.AnchoredPosition = new Vector2(x, y);
        return picture.Object.Rect;
    }
}
