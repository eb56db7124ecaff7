namespace Harborside.Game.UI;

/// <summary>Plays randomly selected animations, each with a random number of repetitions.</summary>
public sealed class AnimatedSpriteGroup : Component
{
    private readonly AnimatedSpriteBase _animatedSprite;
    private int _repeatCount;

    public AnimatedSpriteGroup(AnimatedSpriteBase animatedSprite)
    {
        _animatedSprite = animatedSprite;
        animatedSprite.AnimationCompletedEvent += OnAnimationCompleted;
    }

    /// <summary>The animations to select from.</summary>
    public IReadOnlyList<AnimatedSpriteDefinition> Definitions { get; private set; } = [];

    /// <summary>Replaces the animations, and starts one of them.</summary>
    public void SetAnimationDefinitions(IReadOnlyList<AnimatedSpriteDefinition> definitions)
    {
        Definitions = definitions;
        if (definitions.Count > 0)
            UpdateActiveAnimation();
        else
            _animatedSprite.Definition = new AnimatedSpriteDefinition();
    }

    /// <summary>Stops the present animation, or plays it from its start.</summary>
    public void SetPaused(bool paused)
    {
        if (paused)
            _animatedSprite.Stop();
        else if (_animatedSprite.Definition.Sprites.Count > 0)
            _animatedSprite.Play();
    }

    private void UpdateActiveAnimation()
    {
        var definition = Definitions[GameRandom.Shared.Next(0, Definitions.Count)];
        _repeatCount = definition.GetRandomRepeatCount();
        _animatedSprite.Definition = definition;
        _animatedSprite.PlayFromStart();
    }

    private void OnAnimationCompleted(bool isPartial)
    {
        if (Definitions.Count > 0 && !isPartial && --_repeatCount <= 0)
            UpdateActiveAnimation();
    }
}
