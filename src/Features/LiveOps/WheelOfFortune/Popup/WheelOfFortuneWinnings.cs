using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>All that was won since the wheel was opened. Prizes land here.</summary>
public sealed class WheelOfFortuneWinnings : Component
{
    private const float ItemSize = 92;
    private const int ItemsInColumn = 3;

    private readonly Dictionary<string, IconLabel> _items = [];

    // Who wins much still sees what he has.
    private readonly Columns _columns = Build.Columns(Build.Near).High((ItemsInColumn * (ItemSize + Build.Near)) - Build.Near);

    public WheelOfFortuneWinnings() => Build.Column(Build.Near, Build.Strong("wheel_won").White(), _columns).Object.Add(this);

    /// <summary>Belongs to the popup, which is awake before anything was won.</summary>
    public CurrencyAnimatorTargetFinder TargetFinder { get; } = new() { Priority = 2 };

    public SceneObject Items => _columns.Object;

    public Currencies Winnings { get; private set; } = [];

    /// <summary>Makes room for a prize that is about to fly here.</summary>
    public void Expect(Currency currency)
    {
        Object.IsActive = true;
        if (_items.ContainsKey(currency.Name))
            return;
        var item = Build.Reward(size: ItemSize);
        item.Picture!.Sprite = CurrencySpriteAssetCollection.GetAsset(currency).DefaultSprite;
        item.Words!.LocalizedString = Localization.EmptyLocalizedString;
        item.Object.SetParent(Items);
        var target = CurrencyAnimationTarget.Create(item, item);
        target.FlyingCurrencyFinishedPlayingEvent += _ =>
            item.Words.LocalizedString = CurrencyAmountView.GetText(currency.ToCurrencyType(), Winnings.GetValue(currency.Name));
        TargetFinder.RegisterDynamicCurrencyAnimationTarget(currency, target);
        _items.Add(currency.Name, item);
    }

    public void Add(Currency currency) => Winnings += currency;

    public void Clear()
    {
        Winnings = [];
        TargetFinder.ClearDynamicCurrencyAnimationTargets();
        foreach (var item in _items.Values)
            item.Object.Destroy();
        _items.Clear();
        Object.IsActive = false;
    }
}
