namespace Harborside.Game.World;

/// <summary>An object or area of the world map that is covered by clouds until it becomes visible.</summary>
/// <param name="cloudArea">The clouds whose centre lies in this area cover the object.</param>
public class WorldMapObjectView(Rect cloudArea) : Component
{
    public Rect CloudArea => cloudArea;

    public event Action<WorldMapObjectView, bool>? IsVisibleChangedEvent;

    public bool IsVisible { get; private set; }

    public virtual void SetVisible(bool isVisible)
    {
        IsVisible = isVisible;
        IsVisibleChangedEvent?.Invoke(this, isVisible);
    }
}
