using System.Collections;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>Shows all items of a reward side by side. Equal buildings are combined into one item with their number.</summary>
public sealed class RewardsScrollRect : FocusRewardsScrollRectBase<RewardScrollRectItem>
{
    // If a reward contains nothing but buildings, they are larger and share the available width. A single item is larger, too.
    private const float ItemSize = 150, SingleItemSize = 300, MaxBuildingSize = 330, WidthForBuildings = 800, Gap = Build.Edge;

    private const float StartDelay = 0.25f, SlideItemDelay = 0.2f;

    private readonly float _width;

    /// <param name="width">The maximum width. Items that don't fit can be scrolled.</param>
    public RewardsScrollRect(float width)
    {
        _width = width;
        Build.Scrolled(this);
        Content.Object.Add(new UI.Stack(Axis.Horizontal, Gap));
        Content.Object.Add(new SizeFitter { FitsWidth = true, FitsHeight = true });
        AnimationOverlay = new SceneObject("Overlay", new UIRect(), Viewport.Object);
        AnimationOverlay.Rect.Fill();
        AnimationOverlay.Add(new Image { Colour = Colour.Clear, CatchesPointer = true });
        AnimationOverlay.Add(new Button { TakesFocus = false }).Clicked += FinishAnimation;
    }

    /// <inheritdoc cref="RewardView.ShowInfo"/>
    public Action<BuildingReward>? ShowInfo { get; set; }

    /// <param name="balance">Determines which currencies the player can receive at the moment. Others aren't shown.</param>
    /// <returns>The number of items that are shown.</returns>
    public int Show(Reward reward, Balance balance)
    {
        Deinitialize();
        var buildings = reward.Buildings.GroupBy(item => (item.BuildingProperties, item.BuildingImageData.AccessoryIndex)).ToList();
        var size = reward is { Buildings.Count: > 0, Roads.Count: 0, Currencies.IsEmpty: true }
            ? Math.Clamp(WidthForBuildings / buildings.Count, ItemSize, MaxBuildingSize)
            : buildings.Count + reward.Roads.Count + reward.Currencies.Count() == 1 ? SingleItemSize : ItemSize;
        var items = new List<RewardScrollRectItem>();
        foreach (var building in buildings)
            Add(view => view.Initialize(building.First(), building.Count()));
        foreach (var road in reward.Roads)
            Add(view => view.Initialize(road));
        foreach (var currency in reward.Currencies.Where(currency => balance.IsCurrencyRegistered(currency.Name)))
            Add(view => view.Initialize(currency));

        // The shadows of large numbers reach below the pictures.
        this.Wide(Math.Clamp((items.Count * (size + Gap)) - Gap, 0, _width)).High(size + Build.Near);
        Initialize(items);
        if (items.Count > 0)
            StartAnimation();
        return items.Count;

        void Add(Action<RewardView> initialize)
        {
            var item = new RewardScrollRectItem(size);
            item.View.ShowInfo = ShowInfo;
            initialize(item.View);
            item.Object.SetParent(Content.Object);
            items.Add(item);
        }
    }

    protected override IEnumerator AnimationRoutine()
    {
        // Waits until the popup has opened.
        yield return new WaitSeconds(StartDelay);
        foreach (var item in Items)
        {
            item.AnimateIn();
            GlideTo(item.Object.Rect);
            yield return new WaitSeconds(SlideItemDelay);
        }
        while (Items[^1].IsAnimating)
            yield return null;
        SetFocusedItem((Items.Count - 1) / 2);
        FinishAnimation();
    }
}
