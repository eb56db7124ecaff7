using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Shows everything that the player has won since the popup was opened.</summary>
public sealed class WheelOfFortuneWinnings : Component
{
    private const float ItemSize = 92;
    private const int ItemsInColumn = 3;

    private readonly Dictionary<string, IconLabel> _items = [];
    private readonly Tweener _slide = new(Tween.Shift(new Vector2(0, -400), Vector2.Zero).Over(0.3f, Ease.BackOut));

    // Many currencies are shown in several columns.
    private readonly Columns _columns = Build.Columns(Build.Near).High((ItemsInColumn * (ItemSize + Build.Near)) - Build.Near);

    public WheelOfFortuneWinnings()
    {
        Build.Column(Build.Near, Build.Strong("wheel_won").White(), _columns).Object.Add(this);
        Object.Add(_slide);
    }

    /// <summary>
    /// Finds the items to which currencies fly. It must be added to the popup, because this component is inactive before the first reward.
    /// </summary>
    public CurrencyAnimatorTargetFinder TargetFinder { get; } = new() { Priority = 2 };

    public SceneObject Items => _columns.Object;

    public Currencies Winnings { get; private set; } = [];

    /// <summary>Adds an item for a currency that is about to fly here.</summary>
    public void PrepareItem(Currency currency)
    {
        Object.IsActive = true;
        if (_items.ContainsKey(currency.Name))
            return;
        if (_items.Count == 0)
            _slide.PlayFromStart();
        var item = Build.Reward(size: ItemSize);
        item.Picture!.Sprite = CurrencySpriteAssetCollection.GetAsset(currency).DefaultSprite;
        var amount = new AnimatedCurrencyAmountView(item.Words!) { ZeroHandling = ZeroHandling.Hide };
        amount.Initialize(currency.ToCurrencyType(), 0);
        item.Object.SetParent(Items);
        var target = CurrencyAnimationTarget.Create(item, item);
        target.FlyingCurrencyFinishedPlayingEvent += data =>
        {
            // One gain can fly as several pictures. Only the last one has a value.
            if (data.Value == 0)
                return;
            amount.SetAmount(Winnings.GetValue(currency.Name));
            if (data is FlyingCurrencyData { Multiplier: > 1 and var multiplier })
                PlingManager.ShowPling<TextPling>(PlingType.Text, TargetFinder.Object, item.Object.Rect.GetWorldRect().Centre)
                    .Initialize(multiplier, TextStyleType.None);
        };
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
