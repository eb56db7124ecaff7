namespace Harborside.Game.UI;

/// <summary>Plays a frame animation. Derived classes show the frames in the world or in the UI.</summary>
public abstract class AnimatedSpriteBase : Component
{
    private readonly SpriteAnimator _spriteAnimator = new();
    private readonly SyncedTicker _ticker = new();
    private bool _canPlayOnStart = true;

    protected AnimatedSpriteBase() => _spriteAnimator.AnimationCompletedEvent += OnAnimationCompleted;

    /// <summary>
    /// Raised when the animation reaches its last frame. Animations that play forwards and backwards pass true at the turning point, and
    /// false at the end.
    /// </summary>
    public event Action<bool>? AnimationCompletedEvent;

    public AnimatedSpriteDefinition Definition
    {
        get => _spriteAnimator.Definition;
        set
        {
            _spriteAnimator.Definition = value;
            if (value.Sprites.Count > 0)
                ShowFrame();
        }
    }

    public bool PlayOnStart { get; init; } = true;

    /// <summary>The interval in seconds of a <see cref="AnimationMode.SyncedLoop"/>.</summary>
    public float SyncInterval { get; init; }

    /// <inheritdoc cref="Tweener.DeltaTimeType"/>
    public DeltaTimeType DeltaTimeType { get; init; } = DeltaTimeType.Animation;

    public bool IsPlaying { get; private set; }

    private bool IsSynced => Definition.AnimationMode == AnimationMode.SyncedLoop && SyncInterval > 0;

    /// <summary>Shows other frames in the same way, and at the same speed unless another one is given.</summary>
    public void ReplaceSprites(IReadOnlyList<Sprite> sprites, float? fps = null) =>
        Definition = Definition with { Sprites = sprites, FPS = fps ?? Definition.FPS };

    /// <summary>Plays the frames of another animation in the same way.</summary>
    public void Copy(AnimatedSpriteBase other) => Definition = other.Definition;

    public void SetFPS(float fps) => Definition = Definition with { FPS = fps };

    /// <summary>Plays from the present frame.</summary>
    public void Play()
    {
        IsPlaying = true;
        ShowFrame();
    }

    public void Play(AnimatedSpriteDefinition definition)
    {
        Definition = definition;
        Play();
    }

    public void PlayFromStart()
    {
        ResetAnimation();
        Play();
    }

    /// <summary>Makes the animation continue with the first frame. The present one stays visible until then.</summary>
    public void ResetAnimation() => _spriteAnimator.Reset();

    /// <summary>Stops on the present frame.</summary>
    public void Pause() => (IsPlaying, _canPlayOnStart) = (false, false);

    /// <summary>Stops. The present frame stays visible, but the animation continues with the first one.</summary>
    public void Stop()
    {
        Pause();
        ResetAnimation();
    }

    /// <summary>Stops and shows the first frame.</summary>
    public void StopAndReset()
    {
        Stop();
        ShowFrame();
    }

    protected abstract void UpdateSprite(Sprite? sprite);

    // If other animations with the same interval are playing at the moment, this animation begins at the same frame.
    protected override void OnEnabled()
    {
        if (!IsSynced || !PlayOnStart)
            return;
        var phase = _ticker.Start(SyncInterval);
        if (phase >= Definition.GetAnimationDuration())
            return;
        PlayFromStart();
        Animate(phase);
    }

    protected override void OnDisabled()
    {
        if (!IsSynced)
            return;
        StopAndReset();
    }

    protected override void OnFirstFrame()
    {
        if (PlayOnStart && _canPlayOnStart && !IsSynced)
            Play();
    }

    protected override void OnUpdate()
    {
        if (IsSynced && PlayOnStart && _ticker.HasTicked(SyncInterval))
            PlayFromStart();
        else if (IsPlaying)
            Animate(TimingView.GetAnimationDelta(DeltaTimeType));
    }

    private void Animate(float seconds)
    {
        _spriteAnimator.Update(seconds);
        ShowFrame();
    }

    private void ShowFrame() => UpdateSprite(_spriteAnimator.CurrentSprite);

    private void OnAnimationCompleted(bool partial)
    {
        if (Definition.AnimationMode is AnimationMode.Single or AnimationMode.SyncedLoop)
            Pause();
        AnimationCompletedEvent?.Invoke(partial);
    }
}

/// <summary>A frame animation in the world.</summary>
public sealed class AnimatedSprite(SpriteRenderer renderer) : AnimatedSpriteBase
{
    protected override void UpdateSprite(Sprite? sprite) => renderer.Sprite = sprite;
}

/// <summary>A frame animation in the UI.</summary>
public sealed class AnimatedSpriteImage(Image image) : AnimatedSpriteBase
{
    protected override void UpdateSprite(Sprite? sprite)
    {
        image.Sprite = sprite;
        image.IsEnabled = sprite != null;
    }
}
