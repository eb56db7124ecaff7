using System.Numerics;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

public static class RoadPreviewViewTemplate
{
    // Above the roads that lie there.
    private const int HoleOrder = 2;

    // Floors and holes are made for two tiles.
    private static readonly Vector2 OneTile = new(0.5f);

    public static readonly Template<RoadPreviewView> Template = new(() =>
    {
        var root = new SceneObject("Road preview");
        var hole = AddGround(root, "Hole", HoleOrder);
        var piece = new SceneObject("Piece", root);
        var floor = AddGround(piece, "Floor", HoleOrder + 1);
        return root.Add(new RoadPreviewView
        {
            Hole = hole,
            Floor = floor,
            RoadRenderer = RoadRenderer.Create(piece, HoleOrder + 2),
            Arrows = new Dictionary<Direction, SceneObject>
            {
                [Direction.NE] = AddArrow(root, "arrow-ne"),
                [Direction.SE] = AddArrow(root, "arrow-se"),
                [Direction.SW] = AddArrow(root, "arrow-sw"),
                [Direction.NW] = AddArrow(root, "arrow-nw"),
            },
            PlaceTweener = piece.Add(new Tweener(Tween.Shift(new Vector2(0, 26), Vector2.Zero).Over(0.2f, Ease.In))),
            TurnTweener = piece.Add(new Tweener(Tween.Shift(Vector2.Zero, new Vector2(0, 14)).Over(0.26f, Ease.ThereAndBack))),
            Dust = BuildingParticles.Create(root, TownEffects.RoadPlacement),
        });
    });

    private static SpriteRenderer AddGround(SceneObject parent, string name, int order)
    {
        var ground = new SceneObject(name, parent).Add(new SpriteRenderer { SortingLayer = SortingLayer.Roads, SortingOrder = order });
        ground.Transform.Scale = OneTile;
        return ground;
    }

    private static SceneObject AddArrow(SceneObject root, string picture)
    {
        var arrow = new SceneObject(picture, root);
        arrow.Transform.Position = new Vector3(0, IsometricProjection.ElementSize.Y / 2, 0);
        arrow.Add(new SpriteRenderer { Sprite = Resources.Pictures[picture], SortingLayer = SortingLayer.Roads, SortingOrder = HoleOrder + 4 });
        return arrow;
    }
}
