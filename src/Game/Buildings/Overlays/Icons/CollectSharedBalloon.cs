using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>Something that a friend leaves to his guests.</summary>
public sealed class CollectSharedBalloon : ButtonGridTileIcon
{
    public required CurrencyView CurrencyView { get; init; }

    public void Initialize(Currency currency, Action onClicked)
    {
        Initialize(onClicked);
        CurrencyView.Initialize(currency);
    }
}
