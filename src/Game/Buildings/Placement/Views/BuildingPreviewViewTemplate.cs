using System.Numerics;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

public static class BuildingPreviewViewTemplate
{
    private const float Lift = 26;

    // Somewhat more than the picture.
    private static readonly Rect ArrowTapArea = new(-32, -22, 64, 44);

    public static readonly Template<BuildingPreviewView> Template = new(() =>
    {
        var root = new SceneObject("Preview");
        var hole = AddPicture(root, "Hole", order: 0);

        // The finger moves the outer one, animations the inner one.
        var hover = new SceneObject("Hover", root);
        var lifted = new SceneObject("Lifted", hover);
        var floor = AddPicture(lifted, "Floor", order: 1);
        var turned = new SceneObject("Turned", lifted);
        var pictures = GridObjectRendererGroup.Create(turned, SortingLayer.BuildingPreview);
        (pictures.ShadowRenderer.SortingLayer, pictures.ShadowRenderer.SortingOrder) = (SortingLayer.BuildingPreview, 2);
        pictures.MainRenderer.SortingOrder = 4;
        return root.Add(new BuildingPreviewView
        {
            RendererGroup = pictures,
            Hover = hover,
            Floor = floor,
            Hole = hole,
            Arrows =
            [
                (AddArrow(lifted, "arrow-nw"), Direction.NW),
                (AddArrow(lifted, "arrow-ne"), Direction.NE),
                (AddArrow(lifted, "arrow-sw"), Direction.SW),
                (AddArrow(lifted, "arrow-se"), Direction.SE),
            ],
            BuildingCollider = pictures.Object.Add(new PolygonCollider { Paths = [], Renderer = pictures.MainRenderer }),
            FloorCollider = root.Add(new PolygonCollider { Paths = [], Renderer = floor }),
            IntroTweener = lifted.Add(new Tweener(Tween.Shift(Vector2.Zero, new Vector2(0, Lift)).Over(0.25f, Ease.BackOut))),
            IdleTweener = lifted.Add(
                new Tweener(Tween.Shift(new Vector2(0, Lift), new Vector2(0, Lift + 8)).Over(1.4f, Ease.ThereAndBack)) { Loop = true }),
            OutroTweener = lifted.Add(new Tweener(Tween.Shift(new Vector2(0, Lift), Vector2.Zero).Over(0.16f, Ease.In))),
            FlipTweener = turned.Add(new Tweener(Tween.Scale(Vector2.One, new Vector2(0.05f, 1)).Over(0.09f, Ease.In))),
        });
    });

    private static SpriteRenderer AddPicture(SceneObject parent, string name, int order) =>
        new SceneObject(name, parent).Add(new SpriteRenderer { SortingLayer = SortingLayer.BuildingPreview, SortingOrder = order });

    private static BoxCollider AddArrow(SceneObject lifted, string picture)
    {
        var arrow = AddPicture(lifted, picture, order: 3);
        arrow.Sprite = Resources.Pictures[picture];
        return arrow.Object.Add(new BoxCollider { Area = ArrowTapArea, Renderer = arrow });
    }
}
