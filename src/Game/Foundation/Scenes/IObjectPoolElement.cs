namespace Harborside.Game.Foundation;

/// <summary>A view that is used again and again.</summary>
public interface IObjectPoolElement
{
    /// <summary>Lets go of what the view was showing: subscriptions, texts, callbacks.</summary>
    void Deinitialize();
}
