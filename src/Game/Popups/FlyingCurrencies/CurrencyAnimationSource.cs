namespace Harborside.Game.Popups;

/// <summary>
/// What an object of the game brings in starts to fly from here: from its balloon, from its line in a list. What stands on an island needs
/// no source.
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
