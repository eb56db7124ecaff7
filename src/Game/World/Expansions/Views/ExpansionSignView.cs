using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>Shows the towel that keeps land for the player.</summary>
public sealed class ExpansionSignView : GridTileView, IGridTileViewTemplate<ExpansionSign>
{
    public required AnimatedSprite AnimatedSprite { get; init; }

    protected override bool CanHide => false;

    public static GridTileView Create(IGridObject tile)
    {
        var root = new SceneObject("Sign");
        var pictures = GridObjectRendererGroup.CreateTappable(root, "buySign");
        return root.Add(new ExpansionSignView
        {
            RendererGroup = pictures,
            AnimatedSprite = pictures.Object.Add(new AnimatedSprite { SpriteRenderer = pictures.MainRenderer }),
        });
    }

    public override void Initialize(
        IGridObject gridTile, IsometricGridView isometricGridView, OverlayManager overlayManager,
        GridTileViewDependencies gridTileViewDependencies)
    {
        base.Initialize(gridTile, isometricGridView, overlayManager, gridTileViewDependencies);
        var picture = IsAfloat ? "buySign-afloat" : "buySign";
        RendererGroup!.Show(picture);
        AnimatedSprite.Definition = new AnimatedSpriteDefinition { Sprites = Resources.Pictures.GetFrames(picture), FPS = 8 };
    }
}
