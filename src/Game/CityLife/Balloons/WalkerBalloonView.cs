using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.CityLife;

/// <summary>The balloon above a walker. A click collects its contents.</summary>
public sealed class WalkerBalloonView(SceneObject root) : ButtonGridTileIcon(root, priority: 20)
{
    private readonly Image _icon = GridTileIconAssetCollection.AddIcon(root, "exclamation");

    public void Initialize(WalkerBalloon walkerBalloon)
    {
        Initialize(walkerBalloon.Collect);
        _icon.Sprite = walkerBalloon switch
        {
            CashWalkerBalloon => GetSprite(CurrencyType.Cash),
            XPWalkerBalloon => GetSprite(CurrencyType.XP),
            SilverKeyWalkerBalloon => GetSprite(CurrencyType.SilverKey),
            PresentWalkerBalloon => GetSprite(CurrencyType.Present),
            MessageWalkerBalloon or AdvisorWalkerBalloon => UISpriteAssetCollection.GetAsset(UISpriteType.ExclamationMark),
            _ => null,
        };
        if (_icon.Sprite == null)
            Log.Error($"No sprite available for {nameof(WalkerBalloon)} '{walkerBalloon.GetType().Name}'.");
        (Object.Get<CurrencyAnimationSource>() ?? Object.Add(new CurrencyAnimationSource())).Initialize(walkerBalloon);
        walkerBalloon.Shown();
    }

    private static Sprite? GetSprite(CurrencyType type) => CurrencySpriteAssetCollection.GetCurrencySprite(type, CurrencySpriteType.Default);
}
