namespace Harborside.Game.UI;

/// <summary>Plays randomly selected animations, each with a random number of repetitions.</summary>
public sealed class AnimatedSpriteGroup : Component
{
    private readonly AnimatedSpriteBase _animatedSprite;
    private readonly IReadOnlyList<AnimatedSpriteDefinition> _definitions;
    private int _repeatCount;

    public AnimatedSpriteGroup(AnimatedSpriteBase animatedSprite, IReadOnlyList<AnimatedSpriteDefinition> definitions)
    {
        (_animatedSprite, _definitions) = (animatedSprite, definitions);
        animatedSprite.AnimationCompletedEvent += OnAnimationCompleted;
    }

    protected override void OnFirstFrame() => UpdateActiveAnimation();

    private void UpdateActiveAnimation()
    {
        var definition = _definitions[GameRandom.Shared.Next(0, _definitions.Count)];
        _repeatCount = definition.GetRandomRepeatCount();
        _animatedSprite.Definition = definition;
        _animatedSprite.PlayFromStart();
    }

    private void OnAnimationCompleted(bool isPartial)
    {
        if (!isPartial && --_repeatCount <= 0)
            UpdateActiveAnimation();
    }
}
