using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>How rare buildings are told from common ones. Their frames are in <see cref="FrameStyleSettingsAssetCollection"/>.</summary>
public sealed record BuildingRarityStyleSettings(ILocalizedString LocalizedName, PopupHeaderStyleType PopupHeaderStyle);

public static class BuildingRarityStyleSettingsAssetCollection
{
    private static readonly BuildingRarityStyleSettings Common = new(Localization.Key("rarity_common"), PopupHeaderStyleType.Rounded_Blue);
    private static readonly BuildingRarityStyleSettings Rare = new(Localization.Key("rarity_rare"), PopupHeaderStyleType.Rounded_Purple);
    private static readonly BuildingRarityStyleSettings Legendary = new(Localization.Key("rarity_legendary"), PopupHeaderStyleType.Rounded_Gold);

    public static BuildingRarityStyleSettings GetAsset(IBuildingProperties building) => building.BuildingRarity switch
    {
        BuildingRarity.Rare => Rare,
        BuildingRarity.Legendary => Legendary,
        _ => Common,
    };
}
