namespace Harborside.Game.CityLife;

/// <summary>The kinds of things on an island that fingers pass through, whichever island is shown.</summary>
public sealed class IslandInputLayerMask : Component
{
    /// <summary>People, vehicles and signs that can be tapped.</summary>
    public const string GridObjects = "GridObjects";

    private readonly HashSet<string> _disabledLayers = [];

    public event Action? LayerMaskChangedEvent;

    public IReadOnlyCollection<string> DisabledLayers => _disabledLayers;

    public void EnableLayer(string layer)
    {
        _disabledLayers.Remove(layer);
        LayerMaskChangedEvent?.Invoke();
    }

    public void DisableLayer(string layer)
    {
        _disabledLayers.Add(layer);
        LayerMaskChangedEvent?.Invoke();
    }
}
