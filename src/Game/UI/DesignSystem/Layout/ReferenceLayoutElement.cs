namespace Harborside.Game.UI;

/// <summary>Makes a view at least as wide as another one. Changes take effect in the next frame.</summary>
public sealed class ReferenceLayoutElement : LayoutElement
{
    private readonly RectTransformDimensionChangeBroadcaster _reference;
    private bool _isPending;

    public ReferenceLayoutElement(Component reference) =>
        _reference = reference.Object.Add(new RectTransformDimensionChangeBroadcaster());

    protected override void OnEnabled()
    {
        _reference.RectTransformDimensionsChangeEvent += OnReferenceRectTransformDimensionsChange;
        _isPending = true;
    }

    protected override void OnDisabled() => _reference.RectTransformDimensionsChangeEvent -= OnReferenceRectTransformDimensionsChange;

    protected override void OnUpdate()
    {
        if (!_isPending)
            return;
        _isPending = false;
        MinWidth = _reference.Object.IsActiveInScene ? _reference.Object.Rect.Size.X : 0;
    }

    private void OnReferenceRectTransformDimensionsChange() => _isPending = true;
}
