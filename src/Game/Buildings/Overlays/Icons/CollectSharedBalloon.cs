using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>Something that a friend leaves to his guests.</summary>
public sealed class CollectSharedBalloon(SceneObject root) : ButtonGridTileIcon(root, priority: 70)
{
    private readonly CurrencyView _amount = GridTileIconAssetCollection.AddCurrency(root);

    public void Initialize(Currency currency, Action onClicked)
    {
        Initialize(onClicked);
        _amount.Initialize(currency);
    }
}
