namespace Harborside.Game.Foundation;

/// <summary>A view that object pools keep for reuse.</summary>
public interface IObjectPoolElement
{
    /// <summary>Releases what the view was showing: subscriptions, texts, callbacks.</summary>
    void Deinitialize();
}
