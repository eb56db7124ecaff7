using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>What the way to an island costs when the land before it is bought: one of two prices.</summary>
public sealed class CrossingPrices : Component
{
    private readonly QVBText _words = Build.Body().Quiet().Middle().Wrapped();
    private readonly Sign _timed = Build.Chip(), _instant = Build.Chip();

    public CrossingPrices() => Build.Column(Build.Tight, _words, Build.Row(Build.Near, _timed, _instant).Centred()).Object.Add(this);

    /// <param name="textKey">What stands above the prices; it may name the island.</param>
    /// <param name="island">Nothing to hide it.</param>
    public void Show(string textKey, Island? island)
    {
        Object.IsActive = island != null;
        if (island == null)
            return;
        _words.LocalizedString = Localization.Format(Localization.Key(textKey), island.IslandName);
        Show(_timed, island.TimedPrice);
        Show(_instant, island.InstantPrice);
    }

    private static void Show(Sign sign, Currency price)
    {
        sign.Picture!.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(price, CurrencySpriteType.Default);
        sign.Words!.LocalizedString = Localization.Integer(price.Value);
    }
}
