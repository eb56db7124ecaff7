using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

[BalancePropertyClass("shop", IsBaseKey = true)]
public sealed class ShopProperties(IPropertyDictionary group) : IPropertyGroup<ShopProperties>
{
    /// <summary>From this level on the player can hide buildings for which the current island has no surface.</summary>
    [BalanceProperty("surfaceFilterUnlockLevel")]
    public int SurfaceFilterUnlockLevel { get; } = group.GetProperty<int>("surfaceFilterUnlockLevel");

    public static ShopProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("shop"));
}
