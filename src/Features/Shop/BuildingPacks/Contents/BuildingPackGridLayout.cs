using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Shop;

/// <summary>Arranges the items of a building pack in a grid. Large items take more cells.</summary>
public sealed class BuildingPackGridLayout : LayoutGroup
{
    private const int MaxColumns = 4;
    private const float Spacing = 8, MaxScaleFactor = 1.5f;

    private static readonly Vector2 CellSize = new(344, 264);

    private readonly List<(GridIndex Place, int Cells)> _places = [];
    private readonly DynamicLayoutGrid _grid = new(MaxColumns);

    public BuildingPackGridLayout(IReadOnlyList<BuildingPackBaseElement> elements, BuildingPackColorSchemeSettings place, PopupManager popupManager)
    {
        var (contents, style) = (Build.New("Contents"), TextStyleAssetCollection.GetAsset(place.TitleStyle));
        foreach (var element in elements)
        {
            var cells = element.Size is BuildingPackBaseElement.SizeType.Large ? 2 : 1;
            _places.Add((_grid.InsertElement(cells, cells), cells));
            CreateView(element, style, popupManager).Object.SetParent(contents);
        }
        StandOnGround();
        contents.Add(this);
    }

    private float UsedWidth => Length(_grid.CurrentSize.Columns, CellSize.X);

    // A few items are enlarged to fill the width. In a narrow window all of them are smaller.
    private float Scale => Math.Min(
        Math.Clamp(Length(MaxColumns, CellSize.X) / UsedWidth, 1, MaxScaleFactor), GetRoom(Axis.Horizontal) / UsedWidth);

    /// <returns>All items of a reward and the walkers that its buildings attract, the largest items first.</returns>
    public static List<BuildingPackBaseElement> CalculateElements(Reward reward, WalkerPropertiesList walkers)
    {
        var buildings = reward.GroupBuildingsOnBaseKey();
        var attractedWalkers = walkers.GetWalkerPropertiesList(walker =>
            walker.Availability is WalkerAvailability.Island
            && walker.UnlockBuildings.Any(unlocking => buildings.Contains(unlocking.BaseKey)));
        IEnumerable<BuildingPackBaseElement> elements =
        [
            .. buildings.Select(building => new BuildingPackBuildingElement(building.First(), building.Count())),
            .. reward.Roads.Select(road => new BuildingPackRoadElement(road)),
            .. reward.Currencies.Select(currency => new BuildingPackCurrencyElement(currency)),
            .. attractedWalkers.Select(walker => new BuildingPackWalkerElement(walker)),
        ];
        return [.. elements.OrderByDescending(element => element.Size)];
    }

    protected override LayoutSize Measure(Axis axis)
    {
        if (axis == Axis.Horizontal)
            return new LayoutSize(0, Length(MaxColumns, CellSize.X));
        var height = Length(_grid.CurrentSize.Rows, CellSize.Y) * Scale;
        return new LayoutSize(height, height);
    }

    protected override void Place(Axis axis)
    {
        var (isAcross, scale) = (axis == Axis.Horizontal, Scale);
        var (cell, start) = (isAcross ? CellSize.X : CellSize.Y, isAcross ? (GetRoom(axis) - (UsedWidth * scale)) / 2 : 0);
        for (var index = 0; index < LaidOut.Count; index++)
        {
            var (place, cells) = _places[index];
            PlaceChild(LaidOut[index], axis, start + ((isAcross ? place.U : place.V) * (cell + Spacing) * scale), Length(cells, cell) * scale);
        }
    }

    // An item with nothing below it moves down to the last row, so that its bottom is level with that of the large items.
    private void StandOnGround()
    {
        for (var index = 0; index < _places.Count; index++)
        {
            var (place, cells) = _places[index];
            var isCovered = _places.Exists(
                other => other.Place.V > place.V && other.Place.U < place.U + cells && place.U < other.Place.U + other.Cells);
            if (!isCovered)
                _places[index] = (new GridIndex(place.U, _grid.CurrentSize.Rows - cells), cells);
        }
    }

    // The picture of a straight piece that leads from the north-west to the south-east.
    private static string GetWay(WalkerType type) => RoadTileAssetCollection.GetAsset(type switch
    {
        WalkerType.Car => RoadType.Road,
        WalkerType.Boat => RoadType.River,
        _ => RoadType.Path,
    }).Picture + "-nw-se";

    private static float Length(int cells, float cell) => (cells * (cell + Spacing)) - Spacing;

    private static Component CreateView(BuildingPackBaseElement element, TextStyleSettings style, PopupManager popupManager)
    {
        switch (element)
        {
            case BuildingPackBuildingElement { BuildingReward: var reward, Amount: var amount }:
                var picture = Build.Picture().Explained(() => popupManager.RequestInActiveSequence(
                    new InfoBuildingPopupRequest(reward, BuildingObtainSource.BuildingPack)));
                picture.Show(reward.BuildingProperties, reward.BuildingImageData);
                if (amount > 1)
                    picture.With(Styled(Localization.Integer(amount, NumberFormatting.XTimes), TextSize.Heading), 0.14f, 0.2f);
                if (reward.BuildingProperties.BuildingRarity is BuildingRarity.Legendary)
                {
                    FlutteringImageSystem.Behind(picture).PlayBoost();
                    picture.With(Build.Flag("rarity_legendary"), 0.2f, 0.1f);
                }
                if (reward.BuildingProperties is ILandmarkBuildingProperties landmark)
                {
                    var boost = Localization.Integer(landmark.BoostPercentagePerLevel[^1], NumberFormatting.PlusPercentage);
                    picture.With(Build.Chip("up", new UIText(boost)), 0.5f, 0.84f);
                }
                return Named(picture, reward.BuildingProperties.LocalizedName);
            case BuildingPackCurrencyElement { Currency: var currency }:
                var item = new RewardView();
                item.Initialize(currency);
                return item;
            case BuildingPackRoadElement { RoadType: var road }:
                var street = RoadTileAssetCollection.GetAsset(road);
                return Named(Build.Picture(street.IconSprite, 150, 150), street.LocalizedName);
            case BuildingPackWalkerElement { WalkerProperties: var walker }:
                var person = WalkerImage.Create(walker, 90, 120, new Insets(0, 56, 0, 58));
                var way = Build.Picture(Resources.Pictures[GetWay(walker.WalkerType)], 210, 210);
                person.With(way, 0.5f, 0.8f);
                way.Object.SiblingIndex = 0;
                return Named(person, walker.LocalizedName);
            default:
                throw new ArgumentException($"Unknown element type: {element.GetType().Name}", nameof(element));
        }

        static T Named<T>(T view, ILocalizedString name)
            where T : Component => view.With(Build.Tag(new UIText(name)), 0.5f, 0.96f);

        QVBText Styled(ILocalizedString words, TextSize size) => Build.Text(new UIText(words), size).Painted(style).Middle();
    }
}
