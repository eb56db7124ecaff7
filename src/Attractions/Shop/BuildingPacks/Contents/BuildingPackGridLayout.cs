using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Shop;

/// <summary>Everything in a pack of buildings, standing close together: the larger a thing is, the more room it gets.</summary>
public sealed class BuildingPackGridLayout : LayoutGroup
{
    private const int MostColumns = 7;
    private const float Spacing = 8, MaxScaleFactor = 1.5f;

    private static readonly Vector2 CellSize = new(194, 166);

    private readonly List<(GridIndex Place, int Cells)> _places = [];
    private readonly DynamicLayoutGrid _grid = new(MostColumns);

    public BuildingPackGridLayout(IReadOnlyList<BuildingPackBaseElement> elements, BuildingPackPlace place, PopupManager popupManager)
    {
        var (contents, style) = (Build.New("Contents"), TextStyleAssetCollection.GetAsset(place.TitleStyle));
        foreach (var element in elements)
        {
            var cells = element.Size + 1;
            _places.Add((_grid.InsertElement((int)cells, (int)cells), (int)cells));
            CreateView(element, style, popupManager).Object.SetParent(contents);
        }
        contents.Add(this);
    }

    private float UsedWidth => Length(_grid.CurrentSize.Columns, CellSize.X);

    // Few things are drawn larger, and all of them smaller in a narrow window.
    private float Scale => Math.Min(
        Math.Clamp(Length(MostColumns, CellSize.X) / UsedWidth, 1, MaxScaleFactor), GetRoom(Axis.Horizontal) / UsedWidth);

    protected override LayoutSize Measure(Axis axis)
    {
        if (axis == Axis.Horizontal)
            return new LayoutSize(0, Length(MostColumns, CellSize.X), -1);
        var height = Length(_grid.CurrentSize.Rows, CellSize.Y) * Scale;
        return new LayoutSize(height, height, -1);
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

    private static float Length(int cells, float cell) => (cells * (cell + Spacing)) - Spacing;

    private static Component CreateView(BuildingPackBaseElement element, TextStyleSettings style, PopupManager popupManager)
    {
        switch (element)
        {
            case BuildingPackBuildingElement { Building: var reward, Amount: var amount }:
                var (house, info) = (Build.House(), Build.Tool("info", size: 52));
                house.Show(reward.BuildingProperties, reward.BuildingImageData);
                info.Clicked += () => popupManager.RequestInActiveSequence(new InfoBuildingPopupRequest(reward, BuildingObtainSource.BuildingPack));
                if (amount > 1)
                    house.With(Styled(Localization.Integer(amount, NumberFormatting.XTimes), TextSize.Heading), 0.14f, 0.2f);
                if (reward.BuildingProperties is ILandmarkBuildingProperties landmark)
                {
                    var boost = Localization.Format("+{0}", Localization.Percentage(landmark.BoostPercentagePerLevel[^1]));
                    house.IsAlive = true;
                    FlutteringImageSystem.Behind(house).PlayBoost();
                    house.With(Build.Flag("rarity_legendary"), 0.2f, 0.1f).With(Build.Chip("up", new UIText(boost)), 0.5f, 0.84f);
                }
                return house.With(info, 0.86f, 0.16f).With(Build.Tag(new UIText(reward.BuildingProperties.LocalizedName)), 0.5f, 0.96f);
            case BuildingPackCurrencyElement { Currency: var currency }:
                var item = new RewardView();
                item.Initialize(currency);
                FlutteringImageSystem.Behind(item).PlayCurrency(currency.ToCurrencyType());
                return item;
            case BuildingPackRoadElement { Road: var road }:
                var street = RoadTileAssetCollection.GetAsset(road);
                return Build.Picture(Resources.Pictures[street.IconPicture], 120, 120).With(Styled(street.LocalizedName, TextSize.Small), 0.5f, 0.94f);
            case BuildingPackWalkerElement { Walker: var walker }:
                return WalkerImage.Create(walker, 90, 120).With(Styled(walker.LocalizedName, TextSize.Small), 0.5f, 0.94f);
            default:
                throw new ArgumentException($"Unknown element type: {element.GetType().Name}", nameof(element));
        }

        QVBText Styled(ILocalizedString words, TextSize size) => Build.Words(new UIText(words), size).Painted(style).Middle();
    }
}
