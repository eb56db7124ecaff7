namespace Harborside.Game.UI;

/// <summary>Plays one of several animations, a few times or only once, then any of them again: what lives never does the same for long.</summary>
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
