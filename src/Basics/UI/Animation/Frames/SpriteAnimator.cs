namespace Harborside.Game.UI;

/// <summary>Calculates which frame of an animation to show.</summary>
public sealed class SpriteAnimator
{
    // In seconds. After a longer interruption there is no need to calculate all frames in between.
    private const float MaxStep = 10;

    private float _untilNextFrame = float.PositiveInfinity;
    private int _spriteIndex;
    private int _direction;

    /// <inheritdoc cref="AnimatedSpriteBase.AnimationCompletedEvent"/>
    public event Action<bool>? AnimationCompletedEvent;

    /// <summary>
    /// A new definition continues at the same relative position, except for <see cref="AnimationMode.Single"/>, which begins at the start.
    /// </summary>
    public AnimatedSpriteDefinition Definition
    {
        get;
        set
        {
            var (before, after) = (field.Sprites.Count, value.Sprites.Count);
            field = value;
            _spriteIndex = before == 0 ? 0 : _spriteIndex * after / before;
            if (value.AnimationMode == AnimationMode.Single)
                Reset();
            else if (float.IsInfinity(_untilNextFrame))
                _untilNextFrame = FrameTime;
        }
    } = new();

    public Sprite? CurrentSprite => Definition.Sprites.Count > 0 ? Definition.Sprites[_spriteIndex] : null;

    private float FrameTime => Math.Abs(1 / Definition.FPS);

    public void Reset()
    {
        _spriteIndex = 0;
        _direction = 0;
        _untilNextFrame = FrameTime;
    }

    public void Update(float seconds)
    {
        _untilNextFrame -= MathF.Min(seconds, MaxStep);
        while (_untilNextFrame <= 0 && Definition.Sprites.Count > 0)
            ShowNextFrame(Definition.Sprites.Count - 1);
    }

    private void ShowNextFrame(int last)
    {
        _untilNextFrame += FrameTime;
        var mode = Definition.AnimationMode;
        switch (mode)
        {
            case AnimationMode.Random:
                _spriteIndex = GameRandom.Shared.Next(0, last + 1);
                break;
            case AnimationMode.Loop:
                _spriteIndex = _spriteIndex < last ? _spriteIndex + 1 : 0;
                if (_spriteIndex == last)
                    WaitAndComplete(partial: false);
                break;
            case AnimationMode.Single or AnimationMode.SyncedLoop:
                _spriteIndex = Math.Min(_spriteIndex + 1, last);
                if (_spriteIndex == last)
                    AnimationCompletedEvent?.Invoke(false);
                break;
            default:
                _spriteIndex = Math.Clamp(_spriteIndex + _direction, 0, last);
                if (_spriteIndex == last && last > 0)
                    StartBackwards(hasWait: mode == AnimationMode.PingEndPong);
                else if (_spriteIndex == 0)
                    StartForwards();
                break;
        }
    }

    private void StartBackwards(bool hasWait)
    {
        _direction = -1;
        if (hasWait)
            WaitAndComplete(partial: true);
    }

    private void StartForwards()
    {
        _direction = 1;
        WaitAndComplete(partial: false);
    }

    private void WaitAndComplete(bool partial)
    {
        _untilNextFrame += Definition.WaitAtEndSeconds;
        AnimationCompletedEvent?.Invoke(partial);
    }
}
