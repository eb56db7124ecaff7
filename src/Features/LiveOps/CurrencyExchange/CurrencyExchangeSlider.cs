using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.LiveOps;

/// <summary>
/// The slider of the currency exchange: a boat that sails from the player's quay to a trader. Its steps are the amounts that the player can
/// get.
/// </summary>
public sealed class CurrencyExchangeSlider : Component
{
    private const float Width = 1400, Height = 760, Horizon = 330, TrackBottom = 718, TrackWidth = 1060;
    private const float QuayMiddle = 262, TentMiddle = 1130;
    private const float BoatWidth = 296, BoatHeight = 270, SecondsToCross = 0.7f;
    private const int MaxBuoys = 12;

    private static readonly SurfaceStyle Sea = (in brush, area) =>
    {
        const float Near = 560;
        var deep = Colour.Hex(0x1B6FCB);
        brush.Fill(area, 0, deep);
        brush.Fill(area with { Y = area.Top - Near, Height = Near }, 0, Colour.Hex(0x8FE3F7), deep);
        for (var wave = 0; wave < 140; wave++)
        {
            // Spread evenly without random numbers. Waves near the viewer are longer.
            var (across, down) = (wave * 0.618f % 1, wave * 0.755f % 1);
            var place = new Rect(area.X + (across * area.Width), area.Top - 16 - (down * Near * 1.6f), 26 + (70 * down), 3 + (3 * down));
            brush.Fill(place, 3, Colour.White.WithAlpha(0.22f));
        }
    };

    private readonly Surface _place = EventScreenParts.Plane("Harbour").Wide(Width).High(Height);
    private readonly Surface _track = Ground("Way", Buoys(1)).Wide(TrackWidth).High(BoatHeight);
    private readonly Image _tent = Picture(null, 560, 514), _boat = Person("ui-swap-boat", BoatHeight), _push = Icon("arrow", 84);
    private readonly IconLabel _from = Reward(size: 160), _to = Reward(size: 160);
    private readonly Slider _slider;
    private readonly UIRect _lane = new();
    private CurrencyExchangeLiveOpsEvent? _exchange;
    private float _shownShare;

    public CurrencyExchangeSlider()
    {
        var lane = new SceneObject("Lane", _lane, _track.Object);
        _lane.Fill(new Insets(BoatWidth / 2, 0, BoatWidth / 2, 0));
        var handle = new SceneObject("Handle", new UIRect { AnchorMin = Vector2.Zero, AnchorMax = Vector2.Zero, SizeDelta = default }, lane);
        _boat.Object.SetParent(handle);
        _boat.Object.Rect.Pivot = new Vector2(0.5f, 0.04f);
        _boat.Object.Add(new Tweener(Tween.Rotation(-2, 2).Over(4, Ease.ThereAndBack)) { Loop = true, PlayOnStart = true });
        _push.Object.SetParent(_boat.Object);
        _push.Object.Rect.AnchoredPosition = new Vector2((BoatWidth / 2) + 56, -24);
        _push.Breathe();
        _track.CatchesPointer = true;
        _slider = FocusRing.Around(_track.Object.Add(new Slider { Handle = handle.Rect, IsWhole = true }));
        _slider.Changed += _ =>
        {
            Show();
            ShareChangedEvent?.Invoke();
        };
        _place
            .With(Ground("Sea", Sea).Wide(3600).High(1500), 0.5f, 0, 0, Horizon + 750)
            .With(_tent, 0, 0, TentMiddle, 360)
            .Put("ui-swap-quay", QuayMiddle, 420, 1.6f);
        _place
            .With(_track, 0, 0, 620, TrackBottom - (BoatHeight / 2))
            .With(_from, 0, 0, QuayMiddle + ToRight(-22), 318)
            .With(_to, 0, 0, TentMiddle + ToRight(182), 330);
        _place.Object.Add(this);
    }

    /// <summary>Raised when the player has moved the boat.</summary>
    public event Action? ShareChangedEvent;

    /// <summary>The share of the player's balance that is exchanged, from 0 to 1.</summary>
    public decimal Share => _exchange is { MaxFromCurrencyAmount: > 0 and var all } exchange ? (decimal)exchange.GetPrice(ToAmount) / all : 0;

    // In right-to-left languages the boat sails to the left.
    private long ToAmount => (long)(TextDirection.IsRightToLeft ? _slider.Max - _slider.Value : _slider.Value);

    /// <param name="trader">Picture of the trader's tent.</param>
    public void Initialize(CurrencyExchangeLiveOpsEvent exchange, Sprite? trader)
    {
        _exchange = exchange;
        _tent.Sprite = trader;
        (_from.Picture!.Sprite, _to.Picture!.Sprite) = (GetPicture(exchange.FromCurrency), GetPicture(exchange.ToCurrency));
        _slider.Max = exchange.GetToAmount(exchange.MaxFromCurrencyAmount);
        _slider.IsInteractable = _slider.Max > 0;
        _track.Style = Buoys((int)Math.Clamp(_slider.Max, 1, MaxBuoys));
        _slider.SetValue(TextDirection.IsRightToLeft ? _slider.Max : 0, tells: false);
        _boat.ApplyMaterial(_slider.IsInteractable ? MaterialType.UI_Clip : MaterialType.UI_TransparentGreyscale);
        _boat.Transform.SetFlipped(TextDirection.IsRightToLeft);
        _shownShare = _slider.Share;
        Show();
    }

    protected override void OnUpdate()
    {
        if (_shownShare == _slider.Share)
            return;
        _shownShare = Motion.Towards(_shownShare, _slider.Share, SecondsToCross);
        _boat.Transform.Shift = new Vector2((_shownShare - _slider.Share) * _lane.Size.X, 0);
    }

    // One buoy for each step of the slider, up to MaxBuoys.
    private static SurfaceStyle Buoys(int gaps) => (in brush, area) =>
    {
        for (var buoy = 0; buoy <= gaps; buoy++)
        {
            var middle = area.X + (BoatWidth / 2) + ((area.Width - BoatWidth) * buoy / gaps);
            brush.Fill(new Rect(middle - 20, area.Y + 2, 40, 14), 7, Colour.White.WithAlpha(0.6f));
            brush.Fill(new Rect(middle - 12, area.Y + 8, 24, 28), 12, Colour.Hex(0xFF7A55), Colour.Hex(0xD8342B));
        }
    };

    // The amounts stay above the crates in right-to-left languages, where positions are mirrored, but pictures aren't.
    private static float ToRight(float distance) => TextDirection.IsRightToLeft ? -distance : distance;

    private static Sprite? GetPicture(CurrencyType type) => CurrencySpriteAssetCollection.GetCurrencySprite(type, CurrencySpriteType.Special);

    private void Show()
    {
        // If one unit buys several, not every step of the slider can be bought exactly. The labels show what is really exchanged.
        var from = _exchange!.GetFromAmount(Share);
        _from.Words!.LocalizedString = Localization.Integer(_exchange.MaxFromCurrencyAmount - from);
        _to.Words!.LocalizedString = Localization.Integer(_exchange.GetToAmount(from));
        _push.Object.IsActive = ToAmount == 0 && _slider.IsInteractable;
    }
}
