namespace Harborside.Engine;

public enum Axis
{
    Horizontal,
    Vertical,
}

/// <summary>The size that a UI object needs along one axis. Negative values are undefined: other components can decide.</summary>
public readonly record struct LayoutSize(float Min, float Preferred)
{
    public static readonly LayoutSize None = new(-1, -1);
}

/// <summary>A component that affects the size of its object in layouts.</summary>
public interface ILayoutElement
{
    /// <summary>The width that the component needs. Read before any widths are set.</summary>
    LayoutSize Width { get; }

    /// <summary>The height that the component needs. Read after all widths are set.</summary>
    LayoutSize Height { get; }

    /// <summary>If several components define a size, that with the highest priority counts.</summary>
    int LayoutPriority => 0;

    /// <summary>Whether layout groups ignore the object.</summary>
    bool IgnoresLayout => false;
}

/// <summary>A component that sets sizes and positions in a layout pass, either its own or those of its children.</summary>
public interface ILayoutController
{
    /// <summary>Calculates the size that is needed along one axis. Called for children before their parents.</summary>
    void Measure(Axis axis);

    /// <summary>Whether the component sets the size of its own object. That comes before the children are placed.</summary>
    bool PlacesItself => false;

    /// <summary>Sets sizes and positions along one axis. Called for parents before their children.</summary>
    void Place(Axis axis);
}
