using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.LiveOps;

/// <summary>
/// A boat between the player's quay and a trader's. Each place where it can stop is an amount that is paid out whole.
/// </summary>
public sealed class TradeHarbour : Component
{
    private const float Width = 1400, Height = 760, Horizon = 330, Lane = 718, Way = 1060, BoatWidth = 296, BoatHeight = 270, SecondsToCross = 0.7f;
    private const int MostBuoys = 12;

    private static readonly SurfaceStyle Sea = (in brush, area) =>
    {
        const float Near = 560;
        var deep = Colour.Hex(0x1B6FCB);
        brush.Fill(area, 0, deep);
        brush.Fill(area with { Y = area.Top - Near, Height = Near }, 0, Colour.Hex(0x8FE3F7), deep);
        for (var wave = 0; wave < 140; wave++)
        {
            // Spread without chance, and longer the nearer they are.
            var (across, down) = (wave * 0.618f % 1, wave * 0.755f % 1);
            var place = new Rect(area.X + (across * area.Width), area.Top - 16 - (down * Near * 1.6f), 26 + (70 * down), 3 + (3 * down));
            brush.Fill(place, 3, Colour.White.WithAlpha(0.22f));
        }
    };

    private readonly Surface _place = EventScreenParts.Plane("Harbour").Wide(Width).High(Height), _way = Ground("Way", Buoys(1)).Wide(Way).High(BoatHeight);
    private readonly Image _tent = Picture(null, 560, 514), _boat = Person("ui-swap-boat", BoatHeight), _push = Icon("arrow", 84);
    private readonly IconLabel _from = Reward(size: 160), _to = Reward(size: 160);
    private readonly Slider _slider;
    private readonly UIRect _lane = new();
    private CurrencyExchangeLiveOpsEvent? _exchange;
    private float _seen;

    public TradeHarbour()
    {
        var lane = new SceneObject("Lane", _lane, _way.Object);
        _lane.Fill(new Insets(BoatWidth / 2, 0, BoatWidth / 2, 0));
        var handle = new SceneObject("Handle", new UIRect { AnchorMin = Vector2.Zero, AnchorMax = Vector2.Zero, SizeDelta = default }, lane);
        _boat.Object.SetParent(handle);
        _boat.Object.Rect.Pivot = new Vector2(0.5f, 0.04f);
        _boat.Object.Add(new Tweener(Tween.Rotation(-2, 2).Over(4, Ease.ThereAndBack)) { Loop = true, PlayOnStart = true });
        _push.Object.SetParent(_boat.Object);
        _push.Object.Rect.AnchoredPosition = new Vector2((BoatWidth / 2) + 56, -70);
        _push.Breathe();
        _way.CatchesPointer = true;
        _slider = FocusRing.Around(_way.Object.Add(new Slider { Handle = handle.Rect, IsWhole = true }));
        _slider.Changed += _ =>
        {
            Show();
            SailedEvent?.Invoke();
        };
        _place
            .With(Ground("Sea", Sea).Wide(3600).High(1500), 0.5f, 0, 0, Horizon + 750)
            .With(_tent, 0, 0, 1130, 360)
            .Put("ui-swap-quay", 262, 420, 1.6f);
        _place.With(_way, 0, 0, 620, Lane - (BoatHeight / 2)).With(_from, 0, 0, 240, 318).With(_to, 0, 0, 1312, 330);
        _place.Object.Add(this);
    }

    /// <summary>The player has sent the boat to another place.</summary>
    public event Action? SailedEvent;

    /// <summary>How much of all that the player has is on board.</summary>
    public decimal Share => _exchange is { MaxFromCurrencyAmount: > 0 and var all } exchange ? (decimal)exchange.GetPrice(ToAmount) / all : 0;

    // Where one reads from the right, the boat sails to the left.
    private long ToAmount => (long)(TextDirection.IsRightToLeft ? _slider.Max - _slider.Value : _slider.Value);

    /// <param name="trader">Where he lives.</param>
    public void Initialize(CurrencyExchangeLiveOpsEvent exchange, Sprite? trader)
    {
        _exchange = exchange;
        _tent.Sprite = trader;
        (_from.Picture!.Sprite, _to.Picture!.Sprite) = (GetPicture(exchange.FromCurrency), GetPicture(exchange.ToCurrency));
        _slider.Max = exchange.GetToAmount(exchange.MaxFromCurrencyAmount);
        _slider.IsInteractable = _slider.Max > 0;
        _way.Style = Buoys((int)Math.Clamp(_slider.Max, 1, MostBuoys));
        _slider.SetValue(TextDirection.IsRightToLeft ? _slider.Max : 0, tells: false);
        _boat.Material = _slider.IsInteractable ? Material.Plain : MaterialAssetCollection.GetAsset(MaterialType.UI_TransparentGreyscale)!.Material;
        _boat.Transform.SetFlipped(TextDirection.IsRightToLeft);
        _seen = _slider.Share;
        Show();
    }

    protected override void OnUpdate()
    {
        if (_seen == _slider.Share)
            return;
        _seen = Motion.Towards(_seen, _slider.Share, SecondsToCross);
        _boat.Transform.Shift = new Vector2((_seen - _slider.Share) * _lane.Size.X, 0);
    }

    // One for each place where the boat can stop, unless there are too many.
    private static SurfaceStyle Buoys(int gaps) => (in brush, area) =>
    {
        for (var buoy = 0; buoy <= gaps; buoy++)
        {
            var middle = area.X + (BoatWidth / 2) + ((area.Width - BoatWidth) * buoy / gaps);
            brush.Fill(new Rect(middle - 20, area.Y + 2, 40, 14), 7, Colour.White.WithAlpha(0.6f));
            brush.Fill(new Rect(middle - 12, area.Y + 8, 24, 28), 12, Colour.Hex(0xFF7A55), Colour.Hex(0xD8342B));
        }
    };

    private static Sprite? GetPicture(CurrencyType type) => CurrencySpriteAssetCollection.GetCurrencySprite(type, CurrencySpriteType.Special);

    private void Show()
    {
        // Where one brings several, the boat may stop between two amounts that can be swapped.
        var from = _exchange!.GetFromAmount(Share);
        _from.Words!.LocalizedString = Localization.Integer(_exchange.MaxFromCurrencyAmount - from);
        _to.Words!.LocalizedString = Localization.Integer(_exchange.GetToAmount(from));
        _push.Object.IsActive = ToAmount == 0 && _slider.IsInteractable;
    }
}
