using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The look of buildings of one rarity in the interface.</summary>
/// <param name="NormalFrameSettings">The style of their cards; null if it depends on the surface that they need.</param>
public sealed record BuildingRarityStyleSettings(
    ILocalizedString LocalizedName, PopupHeaderStyleType PopupHeaderStyleSettings, FrameStyleType? NormalFrameSettings)
{
    public FrameStyleType LockedFrameSettings => FrameStyleType.Locked_Square;
}

public static class BuildingRarityStyleSettingsAssetCollection
{
    private static readonly BuildingRarityStyleSettings Common = Create("rarity_common", PopupHeaderStyleType.Rounded_Blue, null);
    private static readonly BuildingRarityStyleSettings Rare = Create("rarity_rare", PopupHeaderStyleType.Rounded_Purple, FrameStyleType.Rarity_Rare);

    private static readonly BuildingRarityStyleSettings Legendary =
        Create("rarity_legendary", PopupHeaderStyleType.Rounded_Gold, FrameStyleType.Rarity_Legendary);

    public static BuildingRarityStyleSettings GetAsset(IBuildingProperties building) => building.BuildingRarity switch
    {
        BuildingRarity.Rare => Rare,
        BuildingRarity.Legendary => Legendary,
        _ => Common,
    };

    private static BuildingRarityStyleSettings Create(string name, PopupHeaderStyleType header, FrameStyleType? frame) =>
        new(Localization.Key(name), header, frame);
}
