using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Tests;

public sealed class TabTests : IDisposable
{
    private readonly LookStage _stage = new(800, 600);
    private readonly TabController<TabView<ShopMenuTabs>, ShopMenuTabs> _tabs;
    private readonly List<ShopMenuTabs> _chosen = [];

    public TabTests()
    {
        _tabs = _stage.Root.Add(new TabController<TabView<ShopMenuTabs>, ShopMenuTabs>(
            [Add(ShopMenuTabs.Gold), Add(ShopMenuTabs.AllBuildings), Add(ShopMenuTabs.Decorations)]));
        _tabs.Initialize();
        _tabs.TabChangedEvent += _chosen.Add;
    }

    private string Pressable => string.Concat(_tabs.Tabs.Select(tab => tab.Button.IsUsable ? '1' : '0'));

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void One_tab_is_chosen_and_choosing_it_again_changes_nothing()
    {
        Assert.Null(_tabs.SelectedTabId);
        _tabs.SelectTab(ShopMenuTabs.Gold);
        _tabs.SelectTab(ShopMenuTabs.Gold);
        Assert.Equal("011", Pressable);
        _tabs.Tabs[2].Button.Click();
        Assert.Equal("110", Pressable);
        Assert.Equal([ShopMenuTabs.Gold, ShopMenuTabs.Decorations], _chosen);
        Assert.False(_tabs.Tabs[2].SelectedTweener!.IsPlaybackReversed);
        Assert.True(_tabs.Tabs[0].SelectedTweener!.IsPlaybackReversed);
    }

    [Fact]
    public void A_tab_of_several_flags_stands_for_each_of_them()
    {
        _tabs.SelectTab(ShopMenuTabs.Commercial);
        Assert.Equal("101", Pressable);
        _tabs.SelectTab(ShopMenuTabs.Residential | ShopMenuTabs.Decorations);
        Assert.Equal("111", Pressable);
        _tabs.ToggleVisibility(ShopMenuTabs.Residential, visible: false);
        Assert.Equal([true, false, true], _tabs.Tabs.Select(tab => tab.Object.IsActive));
        Assert.Null(_tabs.GetTab(ShopMenuTabs.Residential));
    }

    [Fact]
    public void Numbers_on_the_keyboard_choose_among_the_tabs_that_are_there()
    {
        _tabs.ToggleVisibility(ShopMenuTabs.AllBuildings, visible: false);
        _stage.Frames(1);
        _stage.Application.Events.Focus.Control = _tabs.Tabs[0].Button;
        _stage.Press((Key)'2');
        Assert.Equal([ShopMenuTabs.Decorations], _chosen);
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
