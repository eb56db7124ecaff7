using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>
/// Shows the towel that keeps land for the player, and what the land costs if he has asked. While it is on sale the towel has other colours.
/// </summary>
public sealed class ExpansionSignView : GridTileView, IGridTileViewTemplate<ExpansionSign>
{
    private readonly ExpansionSign _sign;
    private readonly AnimatedSprite _animation;
    private readonly GridTileIconManager _icons;

    private ExpansionSignView(ExpansionSign sign, IsometricGridView grid)
        : base(sign, grid, "buySign")
    {
        _sign = sign;
        _animation = RendererGroup!.Object.Add(new AnimatedSprite(RendererGroup.MainRenderer));
        _icons = Object.Add(new GridTileIconManager(grid.OverlayManager));
        var sales = grid.Dependencies.Sales;
        Listen(UpdateLook, on => sales.ExpansionSaleChangedEvent += on, on => sales.ExpansionSaleChangedEvent -= on);
        if (sign.ExpansionBlock is { } block)
            Listen(ShowPrice, on => block.PricedEvent += on, on => block.PricedEvent -= on);
        UpdateLook();
    }

    protected override bool CanHide => false;

    public static GridTileView Create(IGridObject tile, IsometricGridView grid) => new ExpansionSignView((ExpansionSign)tile, grid);

    private void UpdateLook()
    {
        var isOnSale = _sign.ExpansionBlock?.Sale != null;
        var picture = $"buySign{(isOnSale ? "-sale" : "")}{(IsAfloat ? "-afloat" : "")}";
        RendererGroup!.Show(picture);
        _animation.Definition = new AnimatedSpriteDefinition { Sprites = Resources.Pictures.GetFrames(picture), FPS = 8 };
        ShowPrice();
    }

    private void ShowPrice()
    {
        if (_sign.ExpansionBlock is { IsPlayerUnlockable: true, HasPrice: true } block)
            _icons.SetIcon<LandPriceTag>(GridTileIconType.LandPrice, withPriority: false).Initialize(block.CashPrice, OnPressed);
    }
}
