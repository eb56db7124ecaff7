namespace Harborside.Game.Popups;

/// <summary>
/// The position in the interface from which the pictures of a gain fly, for example a balloon or a row in a list. Objects on an island
/// don't need this component.
/// </summary>
public sealed class CurrencyAnimationSource : Component
{
    public object? AnimationSource { get; private set; }

    public void Initialize(object animationSource)
    {
        AnimationSource = animationSource;
        if (CurrencyAnimationSpawner.IsAvailable)
            CurrencyAnimationSpawner.Instance!.RegisterCurrencySource(this);
    }

    public void Deinitialize()
    {
        AnimationSource = null;
        if (CurrencyAnimationSpawner.IsAvailable)
            CurrencyAnimationSpawner.Instance!.UnregisterCurrencySource(this);
    }

    protected override void OnDestroyed() => Deinitialize();
}
