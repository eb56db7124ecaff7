namespace Harborside.Game.World;

/// <summary>Something on the map that clouds cover until it may be seen.</summary>
/// <param name="cloudArea">Clouds whose middle lies here belong to it.</param>
public class WorldMapObjectView(Rect cloudArea) : Component
{
    public Rect CloudArea => cloudArea;

    public bool IsVisible { get; private set; }

    public virtual void SetVisible(bool isVisible) => IsVisible = isVisible;
}
