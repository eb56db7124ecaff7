namespace Harborside.Game.UI;

/// <summary>Controls a group of tabs, of which one is selected. Subscribe to <see cref="TabChangedEvent"/> to show the contents.</summary>
public class TabController<TTab, TTabId>(IReadOnlyList<TTab> tabs) : ActivatableBehaviour, IKeyHandler
    where TTab : TabView<TTabId>
    where TTabId : struct, Enum
{
    public event Action<TTabId>? TabChangedEvent;

    public IReadOnlyList<TTab> Tabs => tabs;

    /// <summary>The selected tab, or null before the first selection.</summary>
    public TTabId? SelectedTabId { get; private set; }

    public void Initialize()
    {
        foreach (var tab in Tabs)
            tab.Initialize(SelectTab);
        Show();
    }

    public void SelectTab(TTabId tabId)
    {
        if (SelectedTabId is { } selected && EqualityComparer<TTabId>.Default.Equals(selected, tabId))
            return;
        SelectedTabId = tabId;
        foreach (var tab in Tabs)
            tab.ToggleSelection(tabId);
        TabChangedEvent?.Invoke(tabId);
    }

    public void ToggleVisibility(TTabId tabId, bool visible)
    {
        foreach (var tab in Tabs)
            tab.TryToggleVisibility(tabId, visible);
    }

    public TTab? GetTab(TTabId tabId) => Tabs.First(tab => EqualityComparer<TTabId>.Default.Equals(tab.TabId, tabId));

    // The keys 1 to 9 select the tabs, unless a text field has the focus.
    bool IKeyHandler.OnKey(in InputEvent input)
    {
        var number = (int)input.Key - '1';
        if (input.Kind != InputKind.KeyDown || number is < 0 or > 8 || Application.Current.Events.Focus.Control is InputField)
            return false;
        var tab = Tabs.Where(tab => tab.Object.IsActive).ElementAtOrDefault(number);
        if (tab == null || !Application.Current.Events.CanClick(tab.Object))
            return false;
        tab.Button.Click();
        return true;
    }

    protected override void ShowInternal()
    {
        foreach (var tab in Tabs)
            tab.Show();
    }

    protected override void HideInternal()
    {
        foreach (var tab in Tabs)
            tab.Hide();
    }
}
