using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>The picture of a chest, in turn with what can be in it.</summary>
public sealed class TreasureChestIconView : Component
{
    private const float Size = 300, Seconds = 2.6f;

    private readonly Image _picture;
    private readonly Sprite _chest;
    private readonly IReadOnlyList<BuildingProperties> _buildings;
    private readonly Tweener _swapTweener;
    private float _left = Seconds;
    private int _next;
    private bool _showsChest = true;

    /// <param name="buildings">Without any the chest is always seen itself.</param>
    public TreasureChestIconView(TreasureChestType type, IReadOnlyList<BuildingProperties> buildings)
    {
        _chest = CurrencySpriteAssetCollection.GetCurrencySprite(type, CurrencySpriteType.Special)!;
        (_picture, _buildings) = (Build.Picture(_chest, Size, Size), buildings);
        _swapTweener = _picture.Object.Add(new Tweener(Tween.Scale(0.7f, 1).Over(0.2f, Ease.BackOut)));
        _picture.Object.Add(this);
    }

    protected override void OnUpdate()
    {
        _left -= (float)Application.Current.Clock.RealDelta;
        if (_left > 0 || _buildings.Count == 0)
            return;
        (_left, _showsChest) = (Seconds, !_showsChest);
        _picture.Sprite = _showsChest ? _chest : House.GetPicture(_buildings[_next++ % _buildings.Count], imageData: null);
        _swapTweener.PlayFromStart();
    }
}
