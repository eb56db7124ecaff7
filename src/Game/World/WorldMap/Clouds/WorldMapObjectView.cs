namespace Harborside.Game.World;

/// <summary>Something on the map that clouds cover until it may be seen.</summary>
public class WorldMapObjectView : Component
{
    /// <summary>Clouds whose middle lies here belong to it.</summary>
    public required Rect CloudArea { get; init; }

    public bool IsVisible { get; private set; }

    public virtual void SetVisible(bool isVisible) => IsVisible = isVisible;
}
