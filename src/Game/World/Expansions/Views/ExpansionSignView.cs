using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>Shows the beach towel that marks an expansion for sale. It has other colours during a sale.</summary>
public sealed class ExpansionSignView : GridTileView, IGridTileViewTemplate<ExpansionSign>
{
    private readonly ExpansionSign _sign;
    private readonly ISales _sales;
    private readonly AnimatedSprite _animation;

    private ExpansionSignView(ExpansionSign sign, IsometricGridView grid)
        : base(sign, grid, "buySign")
    {
        _sign = sign;
        _animation = RendererGroup!.Object.Add(new AnimatedSprite(RendererGroup.MainRenderer));
        _sales = grid.Dependencies.Sales;
        Listen(UpdateLook, on => _sales.ExpansionSaleChangedEvent += on, on => _sales.ExpansionSaleChangedEvent -= on);
        UpdateLook();
    }

    protected override bool CanHide => false;

    public static GridTileView Create(IGridObject tile, IsometricGridView grid) => new ExpansionSignView((ExpansionSign)tile, grid);

    private void UpdateLook()
    {
        var isOnSale = _sign.ExpansionBlock?.Sale != null;
        var picture = $"buySign{(isOnSale ? "-sale" : "")}{(IsOnWater ? "-afloat" : "")}";
        RendererGroup!.Show(picture);
        var signs = isOnSale ? _sales.FindExpansionSigns(IsOnWater) : null;
        _animation.ReplaceSprites(signs ?? Resources.Pictures.GetFrames(picture), fps: 8);
    }
}
