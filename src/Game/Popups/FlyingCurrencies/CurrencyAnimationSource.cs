using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.Popups;

/// <summary>What an object of the game brings in starts to fly from here: from its house, its balloon, its line in a list.</summary>
public sealed class CurrencyAnimationSource : Component
{
    /// <summary>The picture from whose middle it starts; without one, from the middle of this object.</summary>
    public Renderer? Renderer { get; init; }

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

    /// <summary>Where the player sees it, in the world of the interface.</summary>
    internal Vector2 FindStart(Camera interfaceCamera)
    {
        var middle = Renderer?.Bounds.Centre ?? (Transform as UIRect)?.GetWorldRect().Centre ?? Transform.ToWorld(Vector2.Zero);
        return Object.GetInParents<BaseIslandView>() is { } island
            ? interfaceCamera.ScreenToWorld(island.CameraOperatorView.CameraToOperate.WorldToScreen(new Vector3(middle, 0)))
            : middle;
    }

    protected override void OnDestroyed() => Deinitialize();
}
