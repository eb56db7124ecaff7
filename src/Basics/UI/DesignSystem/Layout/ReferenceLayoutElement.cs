namespace Harborside.Game.UI;

/// <summary>Makes a view at least as large as another one. Changes take effect in the next frame.</summary>
public sealed class ReferenceLayoutElement : CalculatedLayoutElement
{
    private readonly RectTransformDimensionChangeBroadcaster _reference;
    private bool _isPending;

    public ReferenceLayoutElement(Component reference) =>
        _reference = reference.Object.Add(new RectTransformDimensionChangeBroadcaster());

    protected override LayoutSize Calculate(Axis axis)
    {
        var size = _reference.Object.IsActiveInScene ? _reference.Object.Rect.Size : default;
        return new LayoutSize(axis == Axis.Horizontal ? size.X : size.Y, -1);
    }

    protected override void OnEnabled()
    {
        _reference.RectTransformDimensionsChangeEvent += OnReferenceRectTransformDimensionsChange;
        _isPending = true;
    }

    protected override void OnDisabled() => _reference.RectTransformDimensionsChangeEvent -= OnReferenceRectTransformDimensionsChange;

    protected override void OnUpdate()
    {
        if (_isPending)
            Application.Current.Canvases.Layout.Change(Object);
        _isPending = false;
    }

    private void OnReferenceRectTransformDimensionsChange() => _isPending = true;
}
