using Harborside.Game.Buildings;

namespace Harborside.Game.Tests.Buildings;

public sealed class BuildingPropertyLinesTests
{
    [Fact]
    public void Profit_of_a_building_is_shown_with_the_gains_from_its_next_level_and_from_landmarks()
    {
        using var city = new TestCity();
        var bakery = city.Build<CommercialBuilding>("bakery", 3, 4);
        city.Build<LandmarkBuilding>("lighthouse", 5, 4);
        var properties = (CommercialBuildingProperties)bakery.BuildingProperties;
        var profits = properties.ProfitPerLevel.Select(profit => profit.GetValue(bakery.ProfitCurrencyType)).ToArray();
        var boost = bakery.CurrentProfit.GetValue(bakery.ProfitCurrencyType) - profits[0];
        Assert.True(boost > 0);

        var line = BuildingPropertyLines.GetPropertyLine(BuildingProperty.Profit, properties, bakery, bakery.BuildingObtainSource)!;
        Assert.Equal(
            ($"{profits[0]}", $"+{profits[1] - profits[0]}", $"+{boost}"),
            (line.AmountText!.Translate(), line.UpgradeAmountText!.Translate(), line.BoostAmountText!.Translate()));

        var offer = BuildingPropertyLines.CollectBuildingPropertyLines(properties, building: null, BuildingObtainSource.ShopCash);
        Assert.All(offer, figure => Assert.Null(figure.UpgradeAmountText ?? figure.BoostAmountText));
    }
}
