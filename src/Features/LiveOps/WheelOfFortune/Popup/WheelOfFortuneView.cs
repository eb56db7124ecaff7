using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>
/// The wheel with its lamps and its pointer. It turns until the winning segment is at the top; each lamp bends the pointer on its way.
/// </summary>
public sealed class WheelOfFortuneView : Component
{
    private const float RotationDegrees = 2160, DurationPerRotation = 1.3f, SkipSeconds = 0.75f;
    private const float LampAngle = 30, LampStart = 10, LampEnd = 20, MaxBend = 15, ArrowLampForce = -50, ArrowSnapForce = 100;
    private const float IconRadius = 290, AmountRadius = 196, LampRadius = 416;
    private const float Starting = 0.1f, Slowing = 1.7f, Blinking = 0.16f;

    /// <summary>Sparks that the turning wheel throws off.</summary>
    private static readonly ParticleEffect Sparks = new()
    {
        IsLooping = true,
        IsLocal = true,
        Rate = 40,
        Shape = EmissionShape.Ring,
        Extent = new Vector2(860, 860),
        IsOutward = true,
        Speed = (60, 200),
        Lifetime = (0.4f, 0.9f),
        Size = (16, 44),
        Rotation = (0, 90),
        SizeOverLife = [0.5f, 1, 0],
        Colours = [Colour.Hex(0xFFF4B0), Colour.Hex(0xFFE27A), Colour.White],
    };

    private readonly ParticleSystem _sparks = new(Sparks) { PlaysWhenEnabled = false, Sprites = [Resources.Pictures["effect-sparkle"]] };
    private readonly SceneObject _parts = Build.New("Parts"), _pointer = Build.New("Pointer");
    private readonly WheelFace _face = Build.New("Face").Add(new WheelFace());
    private readonly List<Image> _lamps = [];
    private readonly List<(SceneObject Root, CurrencyView View, QVBText Amount, TextBadge Multiplier)> _partViews = [];
    private readonly NumberTweener _collecting = new();
    private IReadOnlyList<Currency> _rewards = [];
    private float _anglePerPart = 360;
    private float _targetAngle;
    private float _duration;
    private float _elapsed;
    private float _celebration;
    private int _lastPart;

    public WheelOfFortuneView()
    {
        var lamps = Build.New("Lamps");
        foreach (var layer in (ReadOnlySpan<SceneObject>)[_face.Object, _parts, Shade.Object])
            layer.SetParent(Turning);
        for (var index = 0; index < 24; index++)
        {
            var lamp = Build.Picture(Resources.Pictures[index % 2 == 0 ? "wheel-lamp-red" : "wheel-lamp"], 56, 56);
            lamp.Object.SetParent(lamps);
            Place(lamp.Object, index * 15, LampRadius);
            _lamps.Add(lamp);
        }
        var tip = Build.Picture(Resources.Pictures["wheel-pointer"], 130, 190);
        tip.Object.SetParent(_pointer);
        tip.Object.Rect.Position = new Vector3(0, -55, 0);
        var sparks = Build.New("Sparks");
        sparks.Add(_sparks);
        var root = Build.New("Wheel").Add(new Placement()).Wide(940).High(980);
        ReadOnlySpan<(Component Layer, float Up)> layers =
        [
            (Turning.Add(new Placement()), 0), (Build.Picture(Resources.Pictures["wheel-rim"], 940, 940), 0), (lamps.Add(new Placement()), 0),
            (Build.Picture(Resources.Pictures["wheel-hub"], 200, 200), 0), (sparks.Add(new UIParticleRenderer(_sparks)), 0),
            (_pointer.Add(new Placement()), 446), (RewardSource.Add(new Placement()), IconRadius),
        ];
        foreach (var (layer, up) in layers)
            root.With(layer, 0.5f, 0.5f, 0, 20 - up);
        root.Object.Add(this);
        Object.Add(_collecting);
    }

    public event Action? Stopped;

    public SceneObject Turning { get; } = Build.New("Turning");

    public WheelShade Shade { get; } = Build.New("Shade").Add(new WheelShade());

    /// <summary>Index of the segment that is highlighted, and stays bright while the others are dark; -1 for none.</summary>
    public int Winner
    {
        get => Shade.Winner;
        set => Shade.Winner = _face.Winner = value;
    }

    /// <summary>How far the winning segment has lit up and its icon has grown, from 0 to 1.</summary>
    public float Flash
    {
        set
        {
            Shade.Flash = value * 0.7f;
            if (Winner >= 0)
                _partViews[Winner].View.Transform.Scale = new Vector2(1 + (value * 0.15f));
        }
    }

    /// <summary>The position from which the currencies of a reward fly to the player's balance.</summary>
    public SceneObject RewardSource { get; } = Build.New("Prize");

    public bool IsTurning { get; private set; }

    /// <summary>Whether the spin can be skipped. Shortly before the end, skipping has no use.</summary>
    public bool CanSkip => IsTurning && _duration - _elapsed > SkipSeconds;

    /// <param name="xpMultiplier">Shown on the segments with experience if it is greater than 1.</param>
    public void Show(IReadOnlyList<Currency> rewards, decimal xpMultiplier)
    {
        _rewards = rewards;
        _collecting.StopTweening();
        Flash = 0;
        _anglePerPart = 360f / rewards.Count;
        _face.Show([.. rewards.Select(reward => WheelOfFortuneColorScheme.Of(reward.ToCurrencyType()))]);
        (Shade.SegmentCount, Winner) = (rewards.Count, -1);
        while (_partViews.Count < rewards.Count)
            _partViews.Add(CreatePart());
        for (var index = 0; index < _partViews.Count; index++)
        {
            _partViews[index].Root.IsActive = index < rewards.Count;
            if (index >= rewards.Count)
                continue;
            _partViews[index].Root.Transform.Rotation = index * _anglePerPart;
            _partViews[index].View.Initialize(rewards[index]);
            _partViews[index].Amount.LocalizedString = GetAmount(rewards[index]);
            if (xpMultiplier > 1 && rewards[index].IsMatchingName(CurrencyType.XP))
                _partViews[index].Multiplier.ShowMultiplier(xpMultiplier, animated: false);
            else
                _partViews[index].Multiplier.Hide();
        }
        Turn(0);
    }

    /// <summary>Spins the wheel until this segment is at the top.</summary>
    public void Spin(int part)
    {
        _targetAngle = RotationDegrees - (_anglePerPart * part);
        _duration = _targetAngle / 360 * DurationPerRotation;
        _elapsed = 0;
        _lastPart = 0;
        _celebration = 0;
        IsTurning = true;
        _sparks.Play();
    }

    /// <summary>Turns the wheel to its end at once.</summary>
    public void Skip() => _elapsed = _duration;

    /// <summary>Counts the amount in the winning segment down to zero, because it flies to the player.</summary>
    public void CollectWinner()
    {
        var (reward, text) = (_rewards[Winner], _partViews[Winner].Amount);
        _collecting.StartTweening(reward.Value, 0, amount => text.LocalizedString = GetAmount(new Currency(reward.Name, (long)amount)));
    }

    /// <summary>Makes the lamps blink.</summary>
    public void Celebrate(float seconds) => _celebration = seconds;

    protected override void OnUpdate()
    {
        var seconds = (float)Application.Current.Clock.RealDelta;
        if (IsTurning)
            Step(seconds);
        if (IsTurning || _pointer.Transform.Rotation != 0)
            BendPointer(seconds);
        if (_celebration <= 0)
            return;
        _celebration -= seconds;
        var shift = (int)(_celebration / Blinking);
        for (var index = 0; index < _lamps.Count; index++)
            _lamps[index].Colour = Colour.White.WithAlpha(_celebration <= 0 || (index + shift) % 2 == 0 ? 1 : 0.35f);
    }

    // Gets the position for a share of the duration, both from 0 to 1. The wheel speeds up quickly and slows down gradually.
    private static float GetPosition(float share)
    {
        const float Speed = 1 / ((Starting / 2) + ((1 - Starting) / (Slowing + 1)));
        if (share < Starting)
            return Speed * share * share / (2 * Starting);
        var slowing = (1 - share) / (1 - Starting);
        return (Speed * Starting / 2) + (Speed * (1 - Starting) / (Slowing + 1) * (1 - MathF.Pow(slowing, Slowing + 1)));
    }

    private static ILocalizedString GetAmount(Currency reward) => reward.ToCurrencyType() switch
    {
        CurrencyType.LevelPercentage => Localization.Percentage(reward.Value / 100f, 0),
        CurrencyType.Cash => Localization.ShortInteger(reward.Value),
        var type => CurrencyAmountView.GetText(type, reward.Value),
    };

    private static void Place(SceneObject item, float degrees, float radius)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        item.Rect.Position = new Vector3(-sin * radius, cos * radius, 0);
    }

    private (SceneObject, CurrencyView, QVBText, TextBadge) CreatePart()
    {
        var root = new SceneObject("Part", new UIRect(), _parts);
        var (icon, amount) = (Build.Icon("", 108), Build.Text(default, new TextSize(34, true)).White().Middle());
        foreach (var (view, place) in (ReadOnlySpan<(Component, float)>)[(icon, IconRadius), (amount, AmountRadius)])
        {
            view.Object.SetParent(root);
            Place(view.Object, 0, place);
        }

        // Narrower than a segment, so that long amounts in neighbouring segments don't touch.
        amount.Object.Rect.Size = new Vector2(84, 50);
        amount.Format = amount.Format with { MinSize = 18 };
        var multiplier = Build.Burst(size: 62);
        icon.With(multiplier, 0.9f, 0.1f);
        return (root, icon.Object.Add(new CurrencyView(new CurrencyIconView(icon))), amount, multiplier);
    }

    private void Step(float seconds)
    {
        _elapsed += seconds;
        Turn(GetPosition(MathF.Min(1, _elapsed / _duration)) * _targetAngle);
        var part = (int)MathF.Round(Turning.Transform.Rotation / _anglePerPart);
        if (part != _lastPart)
            AudioManager.PlayClip(Clip.WheelOfFortuneTick);
        _lastPart = part;
        if (_elapsed < _duration)
            return;
        IsTurning = false;
        _sparks.Stop();
        Stopped?.Invoke();
    }

    private void Turn(float degrees) => Turning.Transform.Rotation = _lamps[0].Object.Parent!.Transform.Rotation = degrees;

    // A lamp pushes the pointer aside. Then the pointer swings back.
    private void BendPointer(float seconds)
    {
        var bent = _pointer.Transform.Rotation;
        var angle = Turning.Transform.Rotation % LampAngle;
        if (IsTurning && angle is >= LampStart and <= LampEnd)
            bent += (angle - LampStart) / (LampEnd - LampStart) * ArrowLampForce;
        else
            bent = bent > 0 ? MathF.Max(0, bent - (ArrowSnapForce * seconds)) : MathF.Min(0, bent + (ArrowSnapForce * seconds));
        _pointer.Transform.Rotation = Math.Clamp(bent, -MaxBend, MaxBend);
    }
}
