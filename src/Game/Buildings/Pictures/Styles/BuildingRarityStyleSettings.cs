using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The name and header style of a building rarity. The frames are in <see cref="FrameStyleSettingsAssetCollection"/>.</summary>
public sealed record BuildingRarityStyleSettings(ILocalizedString LocalizedName, PopupHeaderStyleType PopupHeaderStyle);

public static class BuildingRarityStyleSettingsAssetCollection
{
    private static readonly BuildingRarityStyleSettings Common = Create("rarity_common", PopupHeaderStyleType.Rounded_Blue);
    private static readonly BuildingRarityStyleSettings Rare = Create("rarity_rare", PopupHeaderStyleType.Rounded_Purple);
    private static readonly BuildingRarityStyleSettings Legendary = Create("rarity_legendary", PopupHeaderStyleType.Rounded_Gold);

    public static BuildingRarityStyleSettings GetAsset(IBuildingProperties building) => building.BuildingRarity switch
    {
        BuildingRarity.Rare => Rare,
        BuildingRarity.Legendary => Legendary,
        _ => Common,
    };

    private static BuildingRarityStyleSettings Create(string name, PopupHeaderStyleType header) => new(Localization.Key(name), header);
}
