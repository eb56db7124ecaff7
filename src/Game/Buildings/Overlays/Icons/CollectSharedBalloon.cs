using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>A reward that visitors can collect at a friend's building.</summary>
public sealed class CollectSharedBalloon(SceneObject root) : ButtonGridTileIcon(root, priority: 70)
{
    private readonly CurrencyView _amount = GridTileIconAssetCollection.AddAmount(root);

    public void Initialize(Currency currency, Action onClicked)
    {
        Initialize(onClicked);
        _amount.Initialize(currency);
    }
}
