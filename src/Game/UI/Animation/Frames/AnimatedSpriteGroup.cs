namespace Harborside.Game.UI;

/// <summary>Plays one of several animations for a while, then another: a baker who kneads, looks up, kneads again.</summary>
public sealed class AnimatedSpriteGroup : Component
{
    private int _repeatCount;

    public required AnimatedSpriteBase AnimatedSprite { get; init; }

    public IReadOnlyList<AnimatedSpriteDefinition> AnimationDefinitions { get; private set; } = [];

    public void SetAnimationDefinitions(IReadOnlyList<AnimatedSpriteDefinition> definitions)
    {
        AnimationDefinitions = definitions;
        UpdateActiveAnimation();
    }

    public void SetPaused(bool paused)
    {
        if (paused)
            AnimatedSprite.Stop();
        else if (AnimatedSprite.Definition.Sprites.Count > 0)
            AnimatedSprite.Play();
    }

    protected override void OnCreated() => AnimatedSprite.AnimationCompletedEvent += OnAnimationCompleted;

    protected override void OnDestroyed() => AnimatedSprite.AnimationCompletedEvent -= OnAnimationCompleted;

    private void OnAnimationCompleted(bool partial)
    {
        if (!partial && --_repeatCount <= 0)
            UpdateActiveAnimation();
    }

    private void UpdateActiveAnimation()
    {
        if (AnimationDefinitions.PickRandom() is not { } definition)
            return;
        _repeatCount = definition.GetRandomRepeatCount();
        AnimatedSprite.Play(definition);
    }
}
