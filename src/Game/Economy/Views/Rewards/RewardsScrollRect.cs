using System.Collections;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>All that is in a reward, side by side. Equal buildings are counted.</summary>
public sealed class RewardsScrollRect : FocusRewardsScrollRectBase<RewardScrollRectItem>
{
    // Buildings that come without anything else share the room.
    private const float ItemSize = 150, LargestBuilding = 330, RoomForBuildings = 800, Gap = Build.Edge;

    private const float StartDelay = 0.25f, SlideItemDelay = 0.2f;

    private readonly float _width;

    /// <param name="width">The most room that it takes; what doesn't fit is scrolled.</param>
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

    /// <param name="balance">Knows which currencies the player can hold at the moment; others aren't shown.</param>
    /// <returns>How many things stand side by side.</returns>
    public int Show(Reward reward, Balance balance)
    {
        Deinitialize();
        var buildings = reward.Buildings.GroupBy(item => (item.BuildingProperties, item.BuildingImageData.AccessoryIndex)).ToList();
        var size = reward is { Buildings.Count: > 0, Roads.Count: 0, Currencies.IsEmpty: true }
            ? Math.Clamp(RoomForBuildings / buildings.Count, ItemSize, LargestBuilding)
            : ItemSize;
        var items = new List<RewardScrollRectItem>();
        foreach (var building in buildings)
            Add(view => view.Initialize(building.First(), building.Count()));
        foreach (var road in reward.Roads)
            Add(view => view.Initialize(road));
        foreach (var currency in reward.Currencies.Where(currency => balance.IsCurrencyRegistered(currency.Name)))
            Add(view => view.Initialize(currency));
        this.Wide(Math.Clamp((items.Count * (size + Gap)) - Gap, 0, _width)).High(size);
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
        // The window opens first.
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
