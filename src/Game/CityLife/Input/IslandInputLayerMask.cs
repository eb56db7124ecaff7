namespace Harborside.Game.CityLife;

/// <summary>The layers of objects on islands that currently ignore pointers. Shared by all islands.</summary>
public sealed class IslandInputLayerMask : Component
{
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
