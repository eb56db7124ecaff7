using Harborside.Game.Economy;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>A card with a building for the interface: its name, its picture, and signs with more information.</summary>
public sealed class BuildingImage : Component
{
    // In degrees per second.
    private const float RaysSpeed = 5;

    private readonly bool _showsRarity;
    private readonly QVBText _ground = Build.Text(default, new TextSize(20, true)).Ink(Palette.Navy).Middle().Wrapped();
    private readonly Component _groundSign;
    private bool _isAlone;

    private BuildingImage(Component? chips, Component? action, bool showsRarity, IReadOnlyList<(BuildingImageSign, IconLabel)> signs)
    {
        (Signs, _showsRarity) = (signs, showsRarity);
        _groundSign = Build.Framed(Surfaces.Chip, _ground, new Insets(8, 4, 8, 4)).Centred();
        Card = Build.Card(default, Tone.Gray, Picture, Build.Column(4, _groundSign, chips), action);
        Card.Object.Add(this);
    }

    public FrameViewWithHeader Card { get; }

    public BuildingPicture Picture { get; } = Build.Picture();

    public IReadOnlyList<(BuildingImageSign Type, IconLabel Label)> Signs { get; }

    /// <param name="action">The button at the bottom of the card, if there is one.</param>
    /// <param name="showsRarity">Whether the title is the rarity of the building, because its name is shown elsewhere.</param>
    public static BuildingImage Create(Component? action, bool showsRarity, params ReadOnlySpan<BuildingImageSign> signs)
    {
        List<(BuildingImageSign, IconLabel)> chips = [];
        foreach (var sign in signs)
            chips.Add((sign, Build.Chip()));
        return new(chips.Count == 0 ? null : Build.Row(Build.Tight, [.. chips.Select(chip => chip.Item2)]), action, showsRarity, chips);
    }

    /// <param name="chips">Signs that the caller fills with the properties of the building.</param>
    /// <param name="action">The button at the bottom of the card, if there is one.</param>
    public static BuildingImage Create(Component chips, Component? action) => new(chips, action, showsRarity: false, []);

    /// <summary>
    /// Makes the rays behind a landmark turn all the time. For popups with a single building: among several cards, only the rays of the one
    /// under the mouse turn.
    /// </summary>
    /// <param name="isPrize">Whether the building floats above its lawn.</param>
    public BuildingImage Alone(bool isPrize = false)
    {
        _isAlone = true;
        if (isPrize)
            Picture.Picture.Float();
        return this;
    }

    public void Initialize(BuildingReward buildingReward) => Initialize(buildingReward.BuildingProperties, buildingReward.BuildingImageData);

    /// <param name="isLocked">Whether the player can't get the building yet.</param>
    public void Initialize(IGridTileProperties properties, IBuildingImageData data, bool isLocked = false)
    {
        _groundSign.Object.IsActive = false;
        Card.Rays = properties is ILandmarkBuildingProperties ? 0 : null;
        Picture.Show(properties, data);
        Card.Name.LocalizedString = properties is not IBuildingProperties building
            ? null
            : _showsRarity ? BuildingRarityStyleSettingsAssetCollection.GetAsset(building).LocalizedName : building.LocalizedName;
        Card.ApplyStyle(properties, isLocked);
        SetMaterial(isLocked ? MaterialType.UI_ClipGreyscale : MaterialType.UI_Clip);
        foreach (var (type, label) in Signs)
            Show(label, type.Find(properties, data));
    }

    /// <summary>Removes the building from the card.</summary>
    public void Deinitialize()
    {
        Picture.Show(picture: null, shadow: null);
        _groundSign.Object.IsActive = false;
        (Card.Name.LocalizedString, Card.Rays) = (null, null);
        foreach (var (_, label) in Signs)
            Show(label, content: null);
    }

    public void SetMaterial(MaterialType materialType)
    {
        foreach (var part in Picture.Picture.Object.GetInChildren<Graphic>())
            part.ApplyMaterial(materialType);
    }

    /// <summary>
    /// Names the ground that the building needs, if no island of the player has it. The player sees this before paying for the building.
    /// </summary>
    public void WarnAboutSurface(IBuildingProperties building, IslandsManager islands)
    {
        _groundSign.Object.IsActive = !islands.HasGround(building) && islands.CurrentIsland?.IsometricGrid.HasSurfaceType(building.SurfaceType) != true;
        _ground.LocalizedString = Localization.Format(
            Localization.Key("has_to_be_built_on_x"), SurfaceTypeStyleSettingsAssetCollection.GetAsset(building).LocalizedName);
    }

    protected override void OnUpdate()
    {
        if ((_isAlone || Card.IsHighlighted) && Card.Rays is { } turn)
            Card.Rays = (turn + (RaysSpeed * Application.Current.Clock.Delta)) % 360;
    }

    private static void Show(IconLabel label, (Sprite Icon, ILocalizedString? Text)? content)
    {
        label.Object.IsActive = content != null;
        if (content is not { } shown)
            return;
        label.Picture!.Sprite = shown.Icon;
        label.Words!.LocalizedString = shown.Text;
        label.Words.Object.IsActive = shown.Text != null;
    }
}
