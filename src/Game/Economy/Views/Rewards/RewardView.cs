using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>Shows one item of a reward: a building, a type of road or a currency.</summary>
public sealed class RewardView : Component
{
    // As shares of the picture's size. Names are smaller because they are longer than amounts.
    private const float AmountSize = 0.28f, NameSize = 0.17f;

    // Above this size, the usual pictures of currencies are blurred on large screens.
    private const float LargestIcon = 200;

    private readonly QVBText _buildingAmount, _roadName;

    public RewardView(float size = 132)
    {
        _buildingAmount = Words(AmountSize);
        _roadName = Words(NameSize);
        var amount = Words(AmountSize);
        BuildingImage = Build.Building(size, size).With(_buildingAmount, 0.5f, 0.90f);
        RoadIcon = Build.Icon("", size).With(_roadName, 0.5f, 0.90f);
        var icon = Build.Icon("", size).With(amount, 0.5f, 0.90f);
        var picture = size > LargestIcon ? CurrencySpriteType.Special : CurrencySpriteType.Default;
        CurrencyView = icon.Object.Add(
            new CurrencyView(new CurrencyAmountView(amount), new CurrencyIconView(icon) { CurrencySpriteType = picture }));
        Build.Row(0, BuildingImage, RoadIcon, icon).Object.Add(this);

        QVBText Words(float share) =>
            Build.Text(default, new TextSize(MathF.Max(TextSize.Small.Units, size * share), true)).White().Middle();
    }

    public enum ContentType
    {
        Building = 0,
        Road = 1,
        Currency = 2,
    }

    public BuildingPicture BuildingImage { get; }

    public Image RoadIcon { get; }

    public CurrencyView CurrencyView { get; }

    /// <param name="reward">Its items are numbered in this order: buildings, roads, currencies.</param>
    /// <param name="index">The number of the item to show.</param>
    public void Initialize(Reward reward, int index)
    {
        var (road, currency) = (index - reward.Buildings.Count, index - reward.Buildings.Count - reward.Roads.Count);
        if (road < 0)
            Initialize(reward.Buildings[index], 1);
        else if (currency < 0)
            Initialize(reward.Roads[road]);
        else
            Initialize(reward.Currencies.GetCurrency(currency));
    }

    public void Initialize(BuildingReward reward, int amount) => Initialize(reward.BuildingProperties, reward.BuildingImageData, amount);

    public void Initialize(IBuildingProperties properties, IBuildingImageData imageData, int amount)
    {
        ToggleContent(ContentType.Building);
        BuildingImage.Show(properties, imageData);
        _buildingAmount.Object.IsActive = amount > 1;
        _buildingAmount.LocalizedString = Localization.Integer(amount, NumberFormatting.XTimes);
    }

    public void Initialize(RoadType road)
    {
        var settings = RoadTileAssetCollection.GetAsset(road);
        ToggleContent(ContentType.Road);
        RoadIcon.Sprite = settings.IconSprite;
        _roadName.LocalizedString = settings.LocalizedName;
    }

    public void Initialize(Currency currency)
    {
        ToggleContent(ContentType.Currency);
        CurrencyView.Initialize(currency);
    }

    /// <summary>Shows only the views for this kind of content.</summary>
    public void ToggleContent(ContentType type)
    {
        BuildingImage.Object.IsActive = type is ContentType.Building;
        RoadIcon.Object.IsActive = type is ContentType.Road;
        CurrencyView.Object.IsActive = type is ContentType.Currency;
    }
}
