using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Picture of a chest, which changes to buildings that the chest can contain and back.</summary>
public sealed class TreasureChestIconView : Component
{
    private const float Size = 300;

    private readonly Image _picture;
    private readonly Sprite _chest;
    private readonly IReadOnlyList<BuildingProperties> _buildings;
    private int _next;
    private bool _showsChest = true;

    /// <param name="buildings">The buildings to show. If there are none, the picture doesn't change.</param>
    public TreasureChestIconView(TreasureChestType type, IReadOnlyList<BuildingProperties> buildings)
    {
        _chest = CurrencySpriteAssetCollection.GetCurrencySprite(type, CurrencySpriteType.Special)!;
        (_picture, _buildings) = (Build.Picture(_chest, Size, Size), buildings);
        if (buildings.Count > 0)
            SwappingContent.On(_picture).Play(ToggleIcons);
        _picture.Object.Add(this);
    }

    /// <summary>Whether the picture is grey, because the chest can't be opened now.</summary>
    public bool IsGrey
    {
        set => _picture.ApplyMaterial(value ? MaterialType.UI_ClipGreyscale : MaterialType.UI_Clip);
    }

    private void ToggleIcons()
    {
        _showsChest = !_showsChest;
        _picture.Sprite = _showsChest ? _chest : BuildingPicture.GetPicture(_buildings[_next++ % _buildings.Count], imageData: null);
    }
}
