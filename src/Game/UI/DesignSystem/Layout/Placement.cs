namespace Harborside.Game.UI;

/// <summary>What a view asks of the row or column that it stands in.</summary>
public sealed class Placement : LayoutElement
{
    /// <summary>Its part of the room that is left along the line; 0 keeps it as large as it is.</summary>
    public float Share
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Nothing lets frames fill their row, words and frames their column, and puts everything else into the middle.</summary>
    public CrossAlignment? Alignment
    {
        get;
        set => Set(ref field, value);
    }

    public static Placement Of(Component view) => view.Object.Get<Placement>() ?? view.Object.Add(new Placement());

    public static float ShareOf(SceneObject view) => view.Get<Placement>()?.Share ?? 0;

    public static CrossAlignment AcrossOf(SceneObject view, Axis across)
    {
        var placement = view.Get<Placement>();
        if (placement?.Alignment is { } alignment)
            return alignment;
        var isFixed = placement != null && (across == Axis.Horizontal ? placement.PreferredWidth : placement.PreferredHeight) >= 0;
        var isWritten = view.Get<Label>() != null || view.Get<InputField>() != null;
        var fills = view.Get<LayoutGroup>() != null || (across == Axis.Horizontal && isWritten);
        return fills && !isFixed ? UI.CrossAlignment.Fill : UI.CrossAlignment.Middle;
    }
}
