using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>Tells that a shop can be emptied. It shines when a full staff has worked for it.</summary>
public sealed class ProfitBalloon : ButtonGridTileIcon
{
    private static readonly Colour FullColor = Colour.Hex(0xFFE58A);

    public required CurrencyView CurrencyView { get; init; }

    public required Image BalloonImage { get; init; }

    public void Initialize(FullProfitCollectBehaviour behaviour, CurrencyType currencyType, Action? onClicked)
    {
        Initialize(onClicked);
        CurrencyView.Initialize(currencyType, behaviour.Profit.GetValue(currencyType));
        BalloonImage.Colour = behaviour.Maxed ? FullColor : Colour.White;
    }
}
