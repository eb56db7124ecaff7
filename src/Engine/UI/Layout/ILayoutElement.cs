namespace Harborside.Engine;

public enum Axis
{
    Horizontal,
    Vertical,
}

/// <summary>What a UI object wants along one axis. Negative values leave the question to others.</summary>
/// <param name="Flexible">Its share of the room that nobody needs.</param>
public readonly record struct LayoutSize(float Min, float Preferred, float Flexible)
{
    public static readonly LayoutSize None = new(-1, -1, -1);
}

/// <summary>A component that has an opinion on the size of its object.</summary>
public interface ILayoutElement
{
    /// <summary>Asked before anything has its width.</summary>
    LayoutSize Width { get; }

    /// <summary>Asked when all widths are settled.</summary>
    LayoutSize Height { get; }

    /// <summary>The greatest priority that has a value for a size decides it.</summary>
    int LayoutPriority => 0;

    /// <summary>Whether layout groups leave the object alone.</summary>
    bool IgnoresLayout => false;
}

/// <summary>A component that sets sizes and places, its own or its children's, in a layout pass: parents first.</summary>
public interface ILayoutController
{
    /// <summary>Called for children before their parents, when it is time to add up an axis.</summary>
    void Measure(Axis axis);

    /// <summary>Whether it sets the size of its own object, which must be known before children are placed.</summary>
    bool PlacesItself => false;

    void Place(Axis axis);
}
