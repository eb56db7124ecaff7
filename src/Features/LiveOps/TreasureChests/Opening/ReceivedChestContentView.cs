using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Lists what has come out of a chest so far.</summary>
public sealed class ReceivedChestContentView : Component
{
    private const int Columns = 3;
    private const float ItemSize = 92;

    private readonly List<IconLabel> _items = [];
    private readonly EqualCellGrid _grid = Build.Grid(Columns, Build.Tight, ItemSize);
    private readonly QVBText _heading = Build.Strong("chest_already_yours").White();
    private int _shownCount;

    public ReceivedChestContentView() =>
        Build.Column(Build.Near, _heading, _grid.Wide((Columns * (ItemSize + Build.Tight)) - Build.Tight).ToStart()).Object.Add(this);

    public void Clear()
    {
        _shownCount = 0;
        _heading.Object.IsActive = false;
        _items.SetAllActive(false);
    }

    public void Add(RewardItemData data)
    {
        if (_shownCount == _items.Count)
        {
            _items.Add(Build.Reward(size: ItemSize));
            _items[^1].Object.SetParent(_grid.Object);
        }
        var item = _items[_shownCount++];
        _heading.Object.IsActive = item.Object.IsActive = true;
        item.Picture!.Sprite = data.Sprite;
        item.Words!.LocalizedString = data.Amount;
    }
}
