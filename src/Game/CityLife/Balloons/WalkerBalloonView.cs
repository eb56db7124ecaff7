using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.CityLife;

/// <summary>The balloon above a walker. A click collects its contents.</summary>
public sealed class WalkerBalloonView(SceneObject root) : ButtonGridTileIcon(root, priority: 20)
{
    private readonly Image _icon = GridTileIconAssetCollection.AddIcon(root, "exclamation");

    // More than other balloons, because this one moves while the player aims.
    public override float ClickMargin => 0.08f;

    public void Initialize(WalkerBalloon walkerBalloon)
    {
        Initialize(walkerBalloon.Collect);
        IsCollectable = walkerBalloon is not (MessageWalkerBalloon or AdvisorWalkerBalloon);
        _icon.Sprite = walkerBalloon switch
        {
            CashWalkerBalloon => GetSprite(CurrencyType.Cash),
            XPWalkerBalloon => GetSprite(CurrencyType.XP),
            SilverKeyWalkerBalloon => GetSprite(CurrencyType.SilverKey),
            PresentWalkerBalloon => GetSprite(CurrencyType.Present),
            _ => UISpriteAssetCollection.GetAsset(UISpriteType.ExclamationMark),
        };
        (Object.Get<CurrencyAnimationSource>() ?? Object.Add(new CurrencyAnimationSource())).Initialize(walkerBalloon);
        walkerBalloon.Shown();
    }

    private static Sprite? GetSprite(CurrencyType type) => CurrencySpriteAssetCollection.GetCurrencySprite(type, CurrencySpriteType.Default);
}
