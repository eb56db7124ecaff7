using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>A building on a card, wherever the interface shows one: its name, its picture, and signs that tell more about it.</summary>
public sealed class BuildingImage : Component
{
    public required Card Card { get; init; }

    public required House House { get; init; }

    public required IReadOnlyList<(BuildingImageSign Type, Sign Sign)> Signs { get; init; }

    /// <summary>Whether the card is headed by how rare the building is, because its name stands elsewhere.</summary>
    public bool ShowsRarity { get; init; }

    /// <param name="action">What can be done with it.</param>
    public static BuildingImage Create(Component? action, bool showsRarity, params ReadOnlySpan<BuildingImageSign> signs)
    {
        List<(BuildingImageSign, Sign)> chips = [];
        foreach (var sign in signs)
            chips.Add((sign, Build.Chip()));
        return Create(chips.Count == 0 ? null : Build.Row(Build.Tight, [.. chips.Select(chip => chip.Item2)]), action, showsRarity, chips);
    }

    /// <param name="chips">What it gives; whoever shows the building fills them.</param>
    /// <param name="action">What can be done with it.</param>
    public static BuildingImage Create(Component chips, Component? action) => Create(chips, action, showsRarity: false, []);

    /// <param name="isLocked">Whether the player can't have it yet.</param>
    public void Initialize(IGridTileProperties properties, IBuildingImageData data, bool isLocked = false)
    {
        House.Show(properties, data);
        Card.Name.LocalizedString = properties is not IBuildingProperties building
            ? null
            : ShowsRarity ? BuildingRarityStyleSettingsAssetCollection.GetAsset(building).LocalizedName : building.LocalizedName;
        Card.ApplyStyle(properties, isLocked);
        House.Picture.Material = MaterialAssetCollection.GetAsset(isLocked ? MaterialType.UI_ClipGreyscale : MaterialType.UI_Clip).Material;
        foreach (var (type, sign) in Signs)
            Show(sign, type.Find(properties, data));
    }

    private static BuildingImage Create(
        Component? chips, Component? action, bool showsRarity, IReadOnlyList<(BuildingImageSign, Sign)> signs)
    {
        var house = Build.House();
        var card = Build.Card(default, Tone.Gray, house, chips, action);
        return card.Object.Add(new BuildingImage { Card = card, House = house, Signs = signs, ShowsRarity = showsRarity });
    }

    private static void Show(Sign sign, (Sprite Icon, ILocalizedString? Text)? content)
    {
        sign.Object.IsActive = content != null;
        if (content is not { } shown)
            return;
        sign.Picture!.Sprite = shown.Icon;
        sign.Words!.LocalizedString = shown.Text;
        sign.Words.Object.IsActive = shown.Text != null;
    }
}
