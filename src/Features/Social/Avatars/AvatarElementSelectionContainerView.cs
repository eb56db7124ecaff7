namespace Harborside.Game.Social;

/// <summary>Lets the player select one of several portraits or backgrounds.</summary>
/// <param name="container">The layout of the views.</param>
/// <param name="createView">Creates a view without an element.</param>
public sealed class AvatarElementSelectionContainerView<TAvatarElement>(
    Component container, Func<AvatarElementSelectionView<TAvatarElement>> createView)
    where TAvatarElement : class, IAvatarElement
{
    private readonly List<AvatarElementSelectionView<TAvatarElement>> _views = [];
    private AvatarElementSelectionView<TAvatarElement>? _selected;

    public IReadOnlyList<AvatarElementSelectionView<TAvatarElement>> Views => _views;

    public TAvatarElement? Selected => _selected?.AvatarElement;

    /// <param name="active">The element that is selected at first.</param>
    /// <param name="onItemSelected">Called after a click on an element, which isn't selected by that yet.</param>
    public void CreateViews(IEnumerable<TAvatarElement> elements, TAvatarElement active, Action<TAvatarElement> onItemSelected)
    {
        foreach (var element in elements)
        {
            var view = createView();
            view.Initialize(element, onItemSelected);
            view.Object.SetParent(container.Object);
            view.SetSelected(false);
            _views.Add(view);
        }
        TryUpdateSelectionView(active);
    }

    /// <summary>Selects an element. Returns whether the selection has changed.</summary>
    public bool TryUpdateSelectionView(TAvatarElement target)
    {
        var view = _views.Find(view => view.AvatarElement == target);
        if (view == _selected)
            return false;
        _selected?.SetSelected(false);
        _selected = view;
        _selected?.SetSelected(true);
        return true;
    }

    /// <summary>Makes the selected element a part of the player's avatar.</summary>
    public void ConfirmSelection() => Selected?.SetSelected();

    public void ClearViews()
    {
        container.Object.DestroyChildren();
        _views.Clear();
        _selected = null;
    }
}
