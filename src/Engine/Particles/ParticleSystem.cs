using System.Numerics;
using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>Plays a <see cref="ParticleEffect"/>. It only simulates the particles; a <see cref="ParticleRenderer"/> draws them.</summary>
public sealed class ParticleSystem(ParticleEffect effect) : Component
{
    private static readonly Sprite Dot = new(Texture.White);

    private readonly List<Particle> _particles = [];
    private float _time;
    private float _dueParticles;
    private bool _isEmitting;

    /// <summary>The effect to play. Replacing it also replaces <see cref="Rate"/>.</summary>
    public ParticleEffect Effect { get; set => (field, Rate) = (value, value.Rate); } = effect;

    /// <summary>The pictures of the particles. They can be replaced at any time.</summary>
    public IReadOnlyList<Sprite> Sprites { get; set; } = [];

    /// <summary>Particles per second. By default, those of the effect.</summary>
    public float Rate { get; set; } = effect.Rate;

    /// <summary>Whether the effect starts whenever its object becomes active.</summary>
    public bool PlaysWhenEnabled { get; init; } = true;

    /// <summary>True from <see cref="Play"/> to <see cref="Stop"/>, or until an effect that ends by itself has no particle left.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>The number of living particles.</summary>
    public int Count => _particles.Count;

    public ReadOnlySpan<Particle> Particles => CollectionsMarshal.AsSpan(_particles);

    /// <summary>Gets the present picture of a particle; a dot if the system has no pictures.</summary>
    public Sprite GetSprite(in Particle particle) => Sprites.Count == 0 ? Dot : Sprites[particle.Frame % Sprites.Count];

    /// <summary>Starts the effect. A system that is playing already just continues.</summary>
    public void Play()
    {
        if (IsPlaying)
            return;
        IsPlaying = _isEmitting = true;
        _time = _dueParticles = 0;
        EmitBursts(from: -1, to: 0);
    }

    /// <summary>Stops the effect. Living particles stay until the end of their lifetime.</summary>
    public void Stop() => IsPlaying = _isEmitting = false;

    public void StopAndClear()
    {
        Stop();
        _particles.Clear();
    }

    /// <summary>Simulates some seconds.</summary>
    public void Step(float seconds)
    {
        Age(seconds);
        if (_isEmitting)
            Emit(seconds);
        if (!_isEmitting && _particles.Count == 0)
            IsPlaying = false;
    }

    protected internal override void OnEnabled()
    {
        if (PlaysWhenEnabled)
            Play();
    }

    protected internal override void OnDisabled() => StopAndClear();

    protected internal override void OnUpdate()
    {
        if (IsPlaying || _particles.Count > 0)
            Step(Application.Current.Clock.Delta);
    }

    private void Age(float seconds)
    {
        var particles = CollectionsMarshal.AsSpan(_particles);
        var alive = 0;
        foreach (ref var particle in particles)
        {
            particle.Age += seconds;
            if (particle.Age >= particle.Lifetime)
                continue;
            particle.Velocity = (particle.Velocity + (Effect.Gravity * seconds)) * MathF.Max(0, 1 - (Effect.Drag * seconds));
            particle.Position += particle.Velocity * seconds;
            particle.Rotation += particle.Spin * seconds;
            UpdateAppearance(ref particle);
            particles[alive++] = particle;
        }
        CollectionsMarshal.SetCount(_particles, alive);
    }

    private void Emit(float seconds)
    {
        var start = _time;
        _time += seconds;
        _dueParticles += Rate * MathF.Min(seconds, Effect.IsLooping ? seconds : Effect.Duration - start);
        var count = (int)_dueParticles;
        _dueParticles -= count;
        Emit(count);
        EmitBursts(start, _time);
        if (_time < Effect.Duration)
            return;
        _isEmitting = Effect.IsLooping;
        if (!Effect.IsLooping)
            return;
        _time %= Effect.Duration;
        EmitBursts(from: -1, _time);
    }

    private void EmitBursts(float from, float to)
    {
        foreach (var burst in Effect.Bursts)
        {
            if (burst.Time > from && burst.Time <= to)
                Emit(burst.Count);
        }
    }

    private void Emit(int count)
    {
        for (var left = Math.Min(count, Effect.MaxCount - _particles.Count); left > 0; left--)
            _particles.Add(CreateParticle());
    }

    private Particle CreateParticle()
    {
        var position = PickPosition();
        var angle = (Effect.Direction + (Effect.Scatter * (Random.Shared.NextSingle() - 0.5f))) * (MathF.PI / 180);
        var direction = new Vector2(MathF.Cos(angle), MathF.Sin(angle));
        if (Effect.IsOutward && position != Vector2.Zero)
            direction = Vector2.Normalize(position);
        var particle = new Particle
        {
            Position = position,
            Velocity = direction * Effect.Speed.Pick(),
            Lifetime = Effect.Lifetime.Pick(),
            FirstSize = Effect.Size.Pick(),
            Rotation = Effect.Rotation.Pick(),
            Spin = Effect.Spin.Pick(),
            FirstColour = Effect.Colours[Random.Shared.Next(Effect.Colours.Length)],
        };
        if (!Effect.IsLocal)
        {
            ref readonly var world = ref Transform.World;
            particle.Position = Vector2.Transform(position, world);
            particle.Velocity = Vector2.TransformNormal(particle.Velocity, world);
            if (!Effect.KeepsSize)
                particle.FirstSize *= MathF.Sqrt(MathF.Abs(world.GetDeterminant()));
        }
        UpdateAppearance(ref particle);
        return particle;
    }

    private Vector2 PickPosition()
    {
        if (Effect.Shape is EmissionShape.Box)
            return Effect.Extent * new Vector2(Random.Shared.NextSingle() - 0.5f, Random.Shared.NextSingle() - 0.5f);
        var (sin, cos) = MathF.SinCos(Random.Shared.NextSingle() * MathF.Tau);
        var distance = Effect.Shape is EmissionShape.Ring ? 1 : MathF.Sqrt(Random.Shared.NextSingle());
        return Effect.Extent / 2 * new Vector2(cos, sin) * distance;
    }

    private void UpdateAppearance(ref Particle particle)
    {
        var share = particle.Age / particle.Lifetime;
        var (size, nextSize, sizeShare) = Find(Effect.SizeOverLife, share);
        particle.Size = particle.FirstSize * (size + ((nextSize - size) * sizeShare));
        var (colour, nextColour, colourShare) = Find(Effect.ColourOverLife, share);
        particle.Colour = (particle.FirstColour * Colour.Lerp(colour, nextColour, colourShare)).ToRgba();
        particle.Frame = (int)(Effect.FrameRate > 0 ? particle.Age * Effect.FrameRate : share * Sprites.Count);
    }

    private static (T Value, T Next, float Share) Find<T>(T[] values, float share)
    {
        var position = share * (values.Length - 1);
        var index = Math.Min((int)position, values.Length - 1);
        return (values[index], values[Math.Min(index + 1, values.Length - 1)], position - index);
    }
}
