using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>What land costs, at the foot of the towel that keeps it.</summary>
public sealed class LandPriceTag : ButtonGridTileIcon, IGridTileIconTemplate
{
    // Above the towel it would hide behind the balloons of whatever is to be had on that land.
    private const float Height = 32, BelowTowel = 72;

    private readonly CurrencyView _price;

    private LandPriceTag(SceneObject root, CurrencyView price)
        : base(root, priority: 0, AddTag(root, price)) => _price = price;

    public static GridTileIconType GetIconType() => GridTileIconType.LandPrice;

    public static GridTileIcon AddTo(SceneObject root) => new LandPriceTag(root, Build.Amount(Build.Icon(size: 24), Build.Small().White(), gap: 4));

    public void Initialize(Currency price, Action onClicked)
    {
        Initialize(onClicked);
        _price.Initialize(price);
    }

    private static SceneObject AddTag(SceneObject root, CurrencyView price)
    {
        root.Rect.AnchoredPosition = new Vector2(0, -BelowTowel);
        return GridTileIconAssetCollection.PutWords(
            root, new Vector2(0, Height), Build.Framed(Surfaces.Glass, price, new Insets(8, 3, 10, 3)));
    }
}
