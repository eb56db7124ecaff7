using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.Tests.Buildings;

public sealed class CommercialBuildingTests : IDisposable
{
    private readonly TestCity _city = new();
    private readonly CommercialBuilding _cafe;
    private readonly CommercialBuildingProperties _properties;

    public CommercialBuildingTests()
    {
        _city.Build<ResidentialBuilding>("cottage", 0, 4);
        _cafe = _city.Build<CommercialBuilding>("cornerCafe", 1, 4);
        _properties = (CommercialBuildingProperties)_cafe.BuildingProperties;
        // Collects the first profit once all employees are there, so that the next cycle begins with all of them.
        _city.PassUntil(() => _cafe.Employees == _cafe.MaxEmployees && _cafe.ProfitCollectBehaviour != null);
        _cafe.OnPressed();
    }

    public void Dispose()
    {
        Assert.Empty(_city.World.Economy.Log.Take());
        _city.Dispose();
    }

    [Fact]
    public void Next_profit_cycle_begins_when_the_player_collects_the_profit()
    {
        var available = new List<bool>();
        _cafe.AvailableProfitChangedEvent += profit => available.Add(profit != null);
        PassCycle();
        Assert.Equal([true], available);
        Assert.Null(_cafe.ProfitTimingProcess);
        PassCycle();

        var (cash, experience) = (_city.Get(CurrencyType.Cash), _city.Get(CurrencyType.XP));
        _cafe.OnPressed();
        Assert.Equal(cash + _cafe.CurrentProfit.GetValue(CurrencyType.Cash), _city.Get(CurrencyType.Cash));
        Assert.Equal(experience + _cafe.CurrentProfit.GetValue(CurrencyType.XP), _city.Get(CurrencyType.XP));
        Assert.Equal([true, false], available);
        Assert.Equal(_properties.ProfitDurationSeconds, _cafe.ProfitTimingProcess!.TimeLeft, tolerance: 0.001);

        _cafe.OnPressed();
        Assert.Same(_cafe, _city.TakePopup<UpgradeBuildingPopupRequest>().Building);
    }

    [Fact]
    public void Profit_brings_more_experience_during_an_event()
    {
        PassCycle();
        _city.World.Sales.XPMultiplier = 3;
        var experience = _city.Get(CurrencyType.XP);
        _cafe.OnPressed();
        Assert.Equal(experience + (3 * _cafe.CurrentProfit.GetValue(CurrencyType.XP)), _city.Get(CurrencyType.XP));
    }

    [Fact]
    public void Shop_earns_again_even_if_listeners_fail()
    {
        PassCycle();
        _city.World.Economy.Balance.CurrenciesEarnedEvent += static (_, _) => throw new InvalidOperationException("No sound");
        _cafe.ProfitCollectedEvent += static (_, _) => throw new InvalidOperationException("No picture");
        _cafe.OnPressed();
        Assert.NotEmpty(_city.World.Economy.Log.Take());
        PassCycle();
        Assert.NotNull(_cafe.ProfitCollectBehaviour);
    }

    [Fact]
    public void Remaining_time_is_zero_while_profit_waits()
    {
        PassCycle();
        Assert.Equal(("Pays in", "0 s"), (Describe().NameText.Translate(), Describe().AmountText!.Translate()));
        _city.World.Economy.Log.Take(); // Looking up texts writes to the log.

        BuildingPropertyLine Describe() =>
            BuildingPropertyLines.GetPropertyLine(BuildingProperty.TimeUntilProfit, _properties, _cafe, _cafe.BuildingObtainSource)!;
    }

    [Fact]
    public void Profit_timer_stops_without_a_road()
    {
        _city.Pass(30);
        _city.Island.Roads.ToList().ForEach(road => road.Destroy());
        var timeLeft = _cafe.ProfitTimingProcess!.TimeLeft;
        PassCycle();
        Assert.Null(_cafe.ProfitCollectBehaviour);
        Assert.Equal(timeLeft, _cafe.ProfitTimingProcess.TimeLeft);
    }

    [Fact]
    public void Profit_that_waits_is_saved()
    {
        PassCycle();
        _city.World.Reload();
        var cafe = _city.Find<CommercialBuilding>(1, 4);
        Assert.True(Assert.IsType<FullProfitCollectBehaviour>(cafe.ProfitCollectBehaviour).Maxed);
        cafe.OnPressed();
        Assert.Null(cafe.ProfitCollectBehaviour);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Storing_or_demolishing_a_building_pays_out_the_profit_that_waits(bool isStored)
    {
        PassCycle();
        var (cash, profit) = (_city.Get(CurrencyType.Cash), _cafe.ProfitCollectBehaviour!.Profit.GetValue(CurrencyType.Cash));
        Assert.True(isStored ? _cafe.MoveToWarehouse() : _cafe.StartDemolishing(instant: false));
        Assert.Equal(cash + profit, _city.Get(CurrencyType.Cash));
    }

    [Fact]
    public void Profit_is_proportional_to_the_number_of_employees()
    {
        // Three people live in the cottage, but the bakery has more jobs.
        var bakery = _city.Build<CommercialBuilding>("bakery", 4, 4);
        _cafe.StartDemolishing(instant: true);
        _city.Pass(((CommercialBuildingProperties)bakery.BuildingProperties).ProfitDurationSeconds + 60);
        var profit = Assert.IsType<FullProfitCollectBehaviour>(bakery.ProfitCollectBehaviour);
        Assert.False(profit.Maxed);
        Assert.Equal(bakery.CurrentProfit * ((decimal)bakery.Employees / bakery.MaxEmployees), profit.Profit);
    }

    [Fact]
    public void Profit_is_ready_if_an_upgrade_ended_long_ago()
    {
        _city.Pass(30);
        _cafe.StartUpgrade(_cafe.TimedUpgradePrice, instant: false);
        Assert.Null(_cafe.ProfitCollectBehaviour);
        _city.World.Economy.Time.Minimise(TimeSpan.FromHours(2));
        _city.Pass(2);
        Assert.Equal((1, true), (_cafe.CurrentLevel, _cafe.ProfitCollectBehaviour is { CanCollect: true }));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Shop_that_has_lost_its_employees_begins_a_new_profit_cycle_after_a_long_absence(bool isUpgraded)
    {
        _city.Find<ResidentialBuilding>(0, 4).StartDemolishing(instant: true);
        _city.Pass(1);
        if (isUpgraded)
        {
            _city.PassUntil(() => _cafe.Employees == 0);
            _cafe.StartUpgrade(_cafe.TimedUpgradePrice, instant: false);
        }
        _city.World.Economy.Time.Minimise(TimeSpan.FromHours(2));
        _city.Pass(2);
        Assert.Equal((false, 0, _properties.ProfitDurationSeconds), (_cafe.IsUpgrading, _cafe.Employees, _cafe.ProfitTimingProcess?.TimeLeft));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Shop_earns_nothing_during_its_upgrade(bool isRoadReplaced)
    {
        _city.Pass(_properties.ProfitDurationSeconds - 5);
        _cafe.StartUpgrade(_cafe.TimedUpgradePrice, instant: false);
        if (isRoadReplaced)
        {
            _city.Island.Roads.ToList().ForEach(road => road.Destroy());
            _city.PlaceStreet();
        }
        _city.Pass(10);
        Assert.Equal((true, null), (_cafe.IsUpgrading, _cafe.ProfitCollectBehaviour));
    }

    [Fact]
    public void Shop_earns_again_after_its_upgrade_was_cancelled()
    {
        _cafe.StartUpgrade(_cafe.TimedUpgradePrice, instant: false);
        _cafe.UpgradeUpspeedableProcess!.Cancel();
        _city.Pass(120);
        Assert.Equal((0, false, 0), (_cafe.CurrentLevel, _cafe.IsUpgrading, _city.World.Cranes.OccupiedCraneCount));
        Assert.Equal(CommercialBuilding.ProfitRoutineStateType.WaitForCollect, _cafe.ProfitRoutineState);
    }

    [Fact]
    public void Instant_upgrade_restarts_the_profit_timer()
    {
        _city.Pass(40);
        _cafe.StartUpgrade(_cafe.InstantUpgradePrice, instant: true);
        Assert.Equal(1, _cafe.CurrentLevel);
        Assert.Equal(60, _cafe.ProfitTimingProcess!.TimeLeft);
    }

    [Fact]
    public void Profit_from_before_an_upgrade_is_paid_as_well_as_the_next_one()
    {
        PassCycle();
        var profit = _cafe.ProfitCollectBehaviour;
        _cafe.StartUpgrade(_cafe.InstantUpgradePrice, instant: true);
        var employees = _cafe.Employees;
        _city.Build<ResidentialBuilding>("cottage", 4, 4);
        PassCycle();
        Assert.True(_cafe.Employees > employees);
        Assert.Same(profit, _cafe.ProfitCollectBehaviour);
        _cafe.OnPressed();
        _city.Pass(1);
        Assert.NotNull(_cafe.ProfitCollectBehaviour);
    }

    [Fact]
    public void Currency_conversion_pays_out_the_profit_that_waits_and_is_collected_in_ten_parts()
    {
        var bank = _city.Build<CommercialBuilding>("piggyBank", 4, 4);
        _city.PassUntil(() => bank.Employees > 0);
        _city.World.Economy.Time.Pass(TimeSpan.FromHours(5));
        Assert.NotNull(bank.ProfitCollectBehaviour);
        var conversion = _city.World.Properties.CurrencyConversionsProperties.AllCurrencyConversionProperties
            .Single(conversion => conversion.ToCurrency.IsMatchingName(CurrencyType.XP));
        var (cash, profit) = (_city.Get(CurrencyType.Cash), bank.ProfitCollectBehaviour!.Profit.GetValue(CurrencyType.Cash));
        bank.StartCurrencyConversion(conversion);
        Assert.Equal(cash + profit - conversion.FromCurrency.Value, _city.Get(CurrencyType.Cash));
        Assert.Equal((true, false, false), (bank.IsConverting, bank.CanUpgrade, bank.Destructible));

        _city.World.Economy.Time.Pass(conversion.Duration + 1);
        _city.Pass(1);
        var experience = _city.Get(CurrencyType.XP);
        bank.OnPressDown(Vector2.Zero);
        Assert.Equal(experience + (conversion.ToCurrency.Value / 10), _city.Get(CurrencyType.XP));
        bank.OnDrag(new Vector2(59, 0));
        _city.World.Economy.Time.Pass(0.14);
        _city.World.Economy.Time.Pass(0.14);
        bank.OnDrag(new Vector2(60, 0));
        _city.World.Economy.Time.Pass(1);
        Assert.Equal(experience + (3 * conversion.ToCurrency.Value / 10), _city.Get(CurrencyType.XP));

        // Holding the button collects all remaining parts.
        bank.OnPressDown(Vector2.Zero);
        _city.PassUntil(() => !bank.IsCollecting);
        bank.OnPressUp();
        Assert.Equal(experience + conversion.ToCurrency.Value, _city.Get(CurrencyType.XP));
    }

    [Fact]
    public void Remainder_of_the_division_becomes_one_more_part()
    {
        var profit = new MultiTapProfitCollectBehaviour(
            new Currencies(Currency.CashCurrency(95)), CurrenciesEarnedReason.CurrencyConversion, 10);
        var parts = new List<long>();
        while (profit.CanCollect)
        {
            parts.Add(profit.Collect().GetValue(CurrencyType.Cash));
            profit = new MultiTapProfitCollectBehaviour(profit.Serialize());
        }
        Assert.Equal([9, 9, 9, 9, 9, 9, 9, 9, 9, 9, 5], parts);
        var fortune = new MultiTapProfitCollectBehaviour(
            new Currencies(Currency.CashCurrency(100_000_000_000)), CurrenciesEarnedReason.CurrencyConversion, 10);
        Assert.Equal(int.MaxValue, fortune.Collect().GetValue(CurrencyType.Cash));
    }

    private void PassCycle() => _city.Pass(_properties.ProfitDurationSeconds + 1);
}
