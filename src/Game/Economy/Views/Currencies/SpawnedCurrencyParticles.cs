using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>An effect for a currency that the player collects: a burst of its pictures.</summary>
public sealed class SpawnedCurrencyParticles : Component
{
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

    /// <summary>Plays the effect for common currencies. Does nothing for others, such as cranes.</summary>
    public void Play(Currency currency)
    {
        if (currency.ToCurrencyType() is not (CurrencyType.Cash or CurrencyType.Gold or CurrencyType.XP or CurrencyType.SilverKey or CurrencyType.GoldKey
            or CurrencyType.DiamondKey or CurrencyType.Token or CurrencyType.Present))
            return;
        _system.Sprites = [CurrencySpriteAssetCollection.GetCurrencySprite(currency, CurrencySpriteType.Special)!];
        _system.StopAndClear();
        _system.Play();
    }
}
