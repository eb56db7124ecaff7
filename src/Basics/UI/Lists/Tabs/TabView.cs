namespace Harborside.Game.UI;

/// <summary>
/// A tab of a <see cref="TabController{TTab, TTabId}"/>. The button of the selected tab is disabled, which also changes its style.
/// </summary>
public class TabView<TTabId>(TTabId tabId, Button button) : ActivatableBehaviour
    where TTabId : struct, Enum
{
    private Action<TTabId>? _onClicked;
    private bool _isSelected;

    public TTabId TabId => tabId;

    /// <summary>Whether the id is a combination of flags, each of which selects this tab.</summary>
    public bool AllowFlags { get; init; }

    public Button Button => button;

    /// <summary>Played when the tab is selected.</summary>
    public Tweener? SelectedTweener { get; init; }

    /// <summary>Played when another tab is selected. If it is null, <see cref="SelectedTweener"/> is played backwards.</summary>
    public Tweener? DeselectedTweener { get; init; }

    public Clip ClickedAudio { get; init; } = Clip.None;

    public void Initialize(Action<TTabId> onClicked) => _onClicked = onClicked;

    public void ToggleSelection(TTabId tabId)
    {
        if (CheckTabId(tabId))
            Select();
        else
            Deselect();
    }

    public void TryToggleVisibility(TTabId tabId, bool visible)
    {
        if (CheckTabId(tabId))
            Object.IsActive = visible;
    }

    protected override void OnCreated() => button.Clicked += OnClicked;

    protected override void ShowInternal()
    {
    }

    protected override void HideInternal()
    {
    }

    private bool CheckTabId(TTabId tabId) =>
        AllowFlags ? TabId.Contains(tabId) : EqualityComparer<TTabId>.Default.Equals(TabId, tabId);

    private void OnClicked()
    {
        _onClicked?.Invoke(TabId);
        if (ClickedAudio != Clip.None)
            AudioManager.PlayClip(ClickedAudio);
    }

    private void Select()
    {
        Button.IsInteractable = false;
        if (!_isSelected)
            SelectedTweener?.PlayFromStart();
        _isSelected = true;
    }

    private void Deselect()
    {
        Button.IsInteractable = true;
        if (_isSelected && DeselectedTweener != null)
            DeselectedTweener.PlayFromStart();
        else if (_isSelected)
            SelectedTweener?.PlayReverseFromEnd();
        _isSelected = false;
    }
}
