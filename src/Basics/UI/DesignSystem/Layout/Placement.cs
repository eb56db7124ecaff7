namespace Harborside.Game.UI;

/// <summary>The layout options of a view in a row or column.</summary>
public sealed class Placement : LayoutElement
{
    /// <summary>The view's share of the free space in its row or column; with 0 it keeps its preferred size.</summary>
    public float Share
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>
    /// The alignment across the row or column. By default (null) groups fill the space, texts do so only in columns, and everything else is
    /// centred.
    /// </summary>
    public CrossAlignment? Alignment
    {
        get;
        set => Set(ref field, value);
    }

    public static Placement Of(Component view) => view.Object.Get<Placement>() ?? view.Object.Add(new Placement());

    public static float ShareOf(SceneObject view) => view.Get<Placement>()?.Share ?? 0;

    /// <summary>Returns the alignment of a view, or the default one for its kind.</summary>
    public static CrossAlignment AcrossOf(SceneObject view, Axis across)
    {
        var placement = view.Get<Placement>();
        if (placement?.Alignment is { } alignment)
            return alignment;
        var isFixed = placement != null && (across == Axis.Horizontal ? placement.PreferredWidth : placement.PreferredHeight) >= 0;
        var isText = view.Get<Label>() != null || view.Get<InputField>() != null;
        var fills = view.Get<LayoutGroup>() != null || (across == Axis.Horizontal && isText);
        return fills && !isFixed ? UI.CrossAlignment.Fill : UI.CrossAlignment.Middle;
    }
}
