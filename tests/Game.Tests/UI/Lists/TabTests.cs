using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.UI;

public sealed class TabTests : IDisposable
{
    private readonly UITestWindow _stage = new(800, 600);
    private readonly TabController<TabView<ShopMenuTabs>, ShopMenuTabs> _tabs;
    private readonly List<ShopMenuTabs> _selected = [];

    public TabTests()
    {
        _tabs = _stage.Root.Add(new TabController<TabView<ShopMenuTabs>, ShopMenuTabs>(
            [Add(ShopMenuTabs.Gold), Add(ShopMenuTabs.AllBuildings), Add(ShopMenuTabs.Decorations)]));
        _tabs.Initialize();
        _tabs.TabChangedEvent += _selected.Add;
    }

    private string UsableTabs => string.Concat(_tabs.Tabs.Select(tab => tab.Button.IsUsable ? '1' : '0'));

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void One_tab_is_selected_and_selecting_it_again_changes_nothing()
    {
        Assert.Null(_tabs.SelectedTabId);
        _tabs.SelectTab(ShopMenuTabs.Gold);
        _tabs.SelectTab(ShopMenuTabs.Gold);
        Assert.Equal("011", UsableTabs);
        _tabs.Tabs[2].Button.Click();
        Assert.Equal("110", UsableTabs);
        Assert.Equal([ShopMenuTabs.Gold, ShopMenuTabs.Decorations], _selected);
        Assert.False(_tabs.Tabs[2].SelectedTweener!.IsPlaybackReversed);
        Assert.True(_tabs.Tabs[0].SelectedTweener!.IsPlaybackReversed);
    }

    [Fact]
    public void Tab_with_several_flags_represents_each_of_them()
    {
        _tabs.SelectTab(ShopMenuTabs.Commercial);
        Assert.Equal("101", UsableTabs);
        _tabs.SelectTab(ShopMenuTabs.Residential | ShopMenuTabs.Decorations);
        Assert.Equal("111", UsableTabs);
        _tabs.ToggleVisibility(ShopMenuTabs.Residential, visible: false);
        Assert.Equal([true, false, true], _tabs.Tabs.Select(tab => tab.Object.IsActive));
        Assert.Null(_tabs.GetTab(ShopMenuTabs.Residential));
    }

    [Fact]
    public void Number_keys_select_among_the_visible_tabs()
    {
        _tabs.ToggleVisibility(ShopMenuTabs.AllBuildings, visible: false);
        _stage.Frames(1);
        _stage.Application.Events.Focus.Control = _tabs.Tabs[0].Button;
        _stage.Press((Key)'2');
        Assert.Equal([ShopMenuTabs.Decorations], _selected);
    }

    private TabView<ShopMenuTabs> Add(ShopMenuTabs id)
    {
        var node = new SceneObject($"{id}", new UIRect(), _stage.Root);
        node.Add(new Image { CatchesPointer = true });
        return node.Add(new TabView<ShopMenuTabs>(id, node.Add(new Button()))
        {
            AllowFlags = id == ShopMenuTabs.AllBuildings,
            SelectedTweener = node.Add(new Tweener(Tween.Scale(1, 1.1f).Over(0.1f))),
        });
    }
}
