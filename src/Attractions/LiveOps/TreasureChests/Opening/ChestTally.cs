using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>What has come out of a chest so far, beside it.</summary>
public sealed class ChestTally : Component
{
    private const int Columns = 3;
    private const float ItemSize = 92;

    private readonly List<Sign> _items = [];
    private int _used;

    public required Cells Items { get; init; }

    public required SceneObject Heading { get; init; }

    public static ChestTally Create()
    {
        var (heading, items) = (Build.Strong("chest_already_yours").White(), Build.Grid(Columns, Build.Tight, ItemSize));
        return Build.Column(Build.Near, heading, items.Wide((Columns * (ItemSize + Build.Tight)) - Build.Tight).ToStart())
            .Object.Add(new ChestTally { Items = items, Heading = heading.Object });
    }

    public void Clear()
    {
        _used = 0;
        Heading.IsActive = false;
        foreach (var item in _items)
            item.Object.IsActive = false;
    }

    public void Add(RewardItemData data)
    {
        if (_used == _items.Count)
        {
            _items.Add(Build.Reward(size: ItemSize));
            _items[^1].Object.SetParent(Items.Object);
        }
        var item = _items[_used++];
        Heading.IsActive = item.Object.IsActive = true;
        item.Picture!.Sprite = data.Sprite;
        item.Words!.LocalizedString = data.Amount;
    }
}
