namespace Harborside.Game.UI;

public enum UISpriteType
{
    GameIcon = 0,
    Alert = 1,
    Support = 2,
    WorldMap = 3,
    Demolish = 4,
    Wait = 5,
    Upgrade = 6,
    Video = 7,
    ExclamationMark = 8,
    WarehouseSlot = 9,
}

/// <summary>Icons that popups and overlays share.</summary>
public sealed class UISpriteAssetCollection : AssetCollection<UISpriteAssetCollection, UISpriteType, Sprite>
{
    protected override Sprite FindAsset(UISpriteType type) => Resources.Pictures[type switch
    {
        UISpriteType.GameIcon => "ui-gameIcon",
        UISpriteType.Support => "icon-support",
        UISpriteType.WorldMap => "icon-map",
        UISpriteType.Demolish => "icon-bin",
        UISpriteType.Wait => "icon-clock",
        UISpriteType.Upgrade => "icon-up",
        UISpriteType.Video => "icon-video",
        UISpriteType.ExclamationMark => "icon-exclamation",
        UISpriteType.WarehouseSlot => "icon-warehouse",
        _ => "icon-warning",
    }];
}
