using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>One item of a reward: a building, a kind of road or a currency.</summary>
public sealed class RewardView : Component
{
    private BuildingReward? _building;

    public required Image BuildingImage { get; init; }

    public required QVBText BuildingAmountText { get; init; }

    public required QVBButton InfoButton { get; init; }

    public required Image RoadIcon { get; init; }

    public required QVBText RoadNameText { get; init; }

    public required CurrencyView CurrencyView { get; init; }

    /// <summary>Tells more about a building. Nobody is offered that where nothing is set.</summary>
    public Action<BuildingReward>? ShowInfo { get; set; }

    /// <param name="reward">Its buildings are counted first, then its roads, then its currencies.</param>
    /// <param name="index">Which of them is shown.</param>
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

    public void Initialize(BuildingReward reward, int amount)
    {
        Initialize(reward.BuildingProperties, reward.BuildingImageData, amount);
        _building = reward;
        InfoButton.Object.IsActive = ShowInfo != null;
    }

    public void Initialize(IBuildingProperties properties, IBuildingImageData imageData, int amount)
    {
        ShowOnly(BuildingImage);
        BuildingImage.Sprite = House.GetPicture(properties, imageData);
        InfoButton.Object.IsActive = false;
        BuildingAmountText.Object.IsActive = amount > 1;
        BuildingAmountText.LocalizedString = Localization.Integer(amount, NumberFormatting.XTimes);
    }

    public void Initialize(RoadType road)
    {
        var settings = RoadTileAssetCollection.GetAsset(road);
        ShowOnly(RoadIcon);
        RoadIcon.Sprite = Resources.Pictures[settings.IconPicture];
        RoadNameText.LocalizedString = settings.LocalizedName;
    }

    public void Initialize(Currency currency)
    {
        ShowOnly(CurrencyView);
        CurrencyView.Initialize(currency);
    }

    public void OnInfoClicked()
    {
        if (_building != null)
            ShowInfo?.Invoke(_building);
    }

    private void ShowOnly(Component content)
    {
        foreach (var view in (ReadOnlySpan<Component>)[BuildingImage, RoadIcon, CurrencyView])
            view.Object.IsActive = view == content;
    }
}
