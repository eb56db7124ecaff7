using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>An effect for some of the currencies that the player collects: a burst of their turning pictures.</summary>
public sealed class SpawnedCurrencyParticles : Component
{
    private static readonly CurrencyType[] Bursting =
    [
        CurrencyType.Cash, CurrencyType.Gold, CurrencyType.XP, CurrencyType.SilverKey, CurrencyType.GoldKey, CurrencyType.DiamondKey,
        CurrencyType.Token, CurrencyType.Present,
    ];

    private static readonly ParticleEffect Burst = new()
    {
        Duration = 0.1f,
        Bursts = [new ParticleBurst(0, 22)],
        Lifetime = (0.5f, 0.9f),
        Shape = EmissionShape.Disc,
        Extent = new(70, 70),
        IsOutward = true,
        Speed = (260, 620),
        Gravity = new(0, -900),
        Size = (34, 58),
        Rotation = (-40, 40),
        Spin = (-160, 160),
        FrameRate = CurrencyAssetSettings.AnimatedFramesPerSecond,
        ColourOverLife = [Colour.White, Colour.White, Colour.White.WithAlpha(0)],
    };

    private readonly ParticleSystem _system = new(Burst) { PlaysWhenEnabled = false };

    /// <param name="picture">The effect begins at the centre of this picture.</param>
    public SpawnedCurrencyParticles(Component picture)
    {
        var place = Build.New("Burst");
        place.Add(_system);
        picture.With(place.Add(new UIParticleRenderer(_system)), 0.5f, 0.5f).Object.Add(this);
    }

    public void Play(Currency currency)
    {
        if (!Bursting.Contains(currency.ToCurrencyType()))
            return;
        var asset = CurrencySpriteAssetCollection.GetAsset(currency);
        _system.Sprites = asset.AnimatedSprites.Count > 0 ? asset.AnimatedSprites : [asset.SpecialSprite];
        _system.StopAndClear();
        _system.Play();
    }
}
