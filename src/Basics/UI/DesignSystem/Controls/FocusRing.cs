namespace Harborside.Game.UI;

/// <summary>Shows the keyboard focus of a control that doesn't draw it itself.</summary>
public sealed class FocusRing(Control control) : ShapeGraphic
{
    private bool _isShown;

    /// <summary>Adds a ring with round ends around a control.</summary>
    public static T Around<T>(T control)
        where T : Control
    {
        var ring = new SceneObject("Ring", new UIRect(), control.Object);
        ring.Rect.Fill();
        Placement.Of(ring.Add(new FocusRing(control))).IgnoresLayout = true;
        return control;
    }

    protected override void OnUpdate() => Set(ref _isShown, control.HasFocus && Application.Current.Events.Focus.IsVisible);

    protected override void Paint(in ShapeBrush brush, Rect area)
    {
        if (_isShown)
            Surfaces.PaintRing(brush, area, area.Height / 2);
    }
}
