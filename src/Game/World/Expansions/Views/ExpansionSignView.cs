using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>Shows the towel that keeps land for the player, with other colours while it is on sale.</summary>
public sealed class ExpansionSignView : GridTileView, IGridTileViewTemplate<ExpansionSign>
{
    private readonly AnimatedSprite _animation;

    private ExpansionSignView()
    {
        var root = new SceneObject("Sign");
        RendererGroup = GridObjectRendererGroup.CreateTappable(root, "buySign");
        _animation = RendererGroup.Object.Add(new AnimatedSprite { SpriteRenderer = RendererGroup.MainRenderer });
        root.Add(this);
    }

    protected override bool CanHide => false;

    public static GridTileView Create(IGridObject tile) => new ExpansionSignView();

    public override void Initialize(
        IGridObject gridTile, IsometricGridView isometricGridView, OverlayManager overlayManager,
        GridTileViewDependencies gridTileViewDependencies)
    {
        base.Initialize(gridTile, isometricGridView, overlayManager, gridTileViewDependencies);
        var sales = gridTileViewDependencies.Sales;
        Listen(UpdateLook, on => sales.ExpansionSaleChangedEvent += on, on => sales.ExpansionSaleChangedEvent -= on);
        UpdateLook();
    }

    private void UpdateLook()
    {
        var isOnSale = ((ExpansionSign)GridObject).ExpansionBlock?.Sale != null;
        var picture = $"buySign{(isOnSale ? "-sale" : "")}{(IsAfloat ? "-afloat" : "")}";
        RendererGroup!.Show(picture);
        _animation.Definition = new AnimatedSpriteDefinition { Sprites = Resources.Pictures.GetFrames(picture), FPS = 8 };
    }
}
