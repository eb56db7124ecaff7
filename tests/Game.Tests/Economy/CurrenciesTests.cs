using Harborside.Game.Economy;

namespace Harborside.Game.Tests.Economy;

public sealed class CurrenciesTests : IDisposable
{
    private readonly LogCapture _log = new();

    public void Dispose() => _log.Dispose();

    [Theory]
    [InlineData(5, 0.5, RoundingMethod.Nearest, 2)]
    [InlineData(7, 0.5, RoundingMethod.Nearest, 4)]
    [InlineData(-5, 0.5, RoundingMethod.Floor, -3)]
    [InlineData(5, 0.5, RoundingMethod.Ceiling, 3)]
    [InlineData(-5, 0.5, RoundingMethod.None, -2)]
    [InlineData(long.MaxValue, 2, RoundingMethod.Nearest, long.MaxValue)]
    [InlineData(long.MinValue, 2, RoundingMethod.Nearest, long.MinValue)]
    public void Product_is_rounded_with_the_given_method_and_never_overflows(long value, decimal factor, RoundingMethod method, long expected) =>
        Assert.Equal(expected, Currency.Multiply(value, factor, method));

    [Fact]
    public void Division_rounds_down()
    {
        Assert.Equal(3, (Currency.CashCurrency(7) / 2).Value);
        Assert.Equal(-4, (Currency.CashCurrency(-7) / 2).Value);
    }

    [Fact]
    public void Discounted_price_is_at_least_1()
    {
        Assert.Equal(Currency.GoldCurrency(1), Currency.GoldCurrency(1).ApplyDiscount(0.2m));
        Assert.Equal(Currency.CashCurrency(0), Currency.CashCurrency(0).ApplyDiscount(null));
    }

    [Fact]
    public void Currency_is_recognized_only_by_its_exact_name()
    {
        Assert.Equal(Currency.Invalid, Currency.Parse("empty"));
        Assert.Equal(new Currency(" Gold", -5), Currency.Parse(" Gold, -5"));
        AssertFails("Gold,1,2", "currencyString does not contain two entries.");
        AssertFails("Gold,x", "x could not be parsed to long.");
        Assert.Equal(CurrencyType.Gold, Currency.GoldCurrency(1).ToCurrencyType());
        Assert.Equal(CurrencyType.Unknown, Currency.Invalid.ToCurrencyType());
        Assert.Empty(_log.Take());
        Assert.Equal(CurrencyType.Unknown, new Currency("gold", 1).ToCurrencyType());
        Assert.Equal(["Failed to parse string to CurrencyType: gold"], _log.Take());

        static void AssertFails(string text, string message) =>
            Assert.Equal(message, Assert.Throws<FormatException>(() => Currency.Parse(text)).Message);
    }

    [Theory]
    [InlineData("[[Cash, 5 ,Gold,1]]", "{[Cash, 5],[Gold, 1]}")]
    [InlineData("Cash,5,Cash,7", "{[Cash, 7]}")]
    [InlineData("[]", "{}")]
    [InlineData("Cash,5,Gold", "Input string 'Cash,5,Gold' does not contain an even amount of entries.")]
    [InlineData("Cash,90.000,Gold,5-", "{[Cash, 90],[Gold, -5]}")]
    [InlineData("Cash,90.5", "The second value of an entry could not be parsed to long: 90.5.")]
    [InlineData("Cash,five", "The second value of an entry could not be parsed to long: five.")]
    public void Currencies_are_parsed_from_the_game_data(string text, string expected)
    {
        try
        {
            Assert.Equal(expected, Currencies.Parse(text).ToString());
        }
        catch (FormatException exception)
        {
            Assert.Equal(expected, exception.Message);
        }
    }

    [Fact]
    public void Currencies_are_parsed_from_products_of_the_store()
    {
        Assert.True(Currencies.TryParseStoreProductString("Gold=100&Cash=5", out var currencies));
        Assert.Equal("{[Gold, 100],[Cash, 5]}", currencies.ToString());
        Assert.False(Currencies.TryParseStoreProductString("Gold=100&", out currencies));
        Assert.Null(currencies);
        Assert.Equal(["Failed to parse Gold=100& to Currencies!"], _log.Take());
    }

    [Fact]
    public void Null_is_added_and_subtracted_like_empty_currencies()
    {
        var (missing, gold) = ((Currencies?)null, new Currencies("Gold", 5));
        Assert.Same(gold, missing + gold);
        Assert.Same(gold, gold - missing);
        Assert.Equal("{[Gold, -5]}", $"{missing - gold}");
        Assert.Null(-missing * 2);
        Assert.False(missing == new Currencies());
    }

    [Fact]
    public void Listed_currencies_are_added_up_or_picked_in_their_order()
    {
        var currencies = Currencies.Parse("Cash,5,Gold,3,Token,1");
        Assert.Equal(11, currencies.SumValuesOfTypes("Cash", "Cash", "Token", "XP"));
        Assert.Equal("{[Token, 1],[Cash, 5]}", $"{currencies.InverseFilter("Token", "XP", "Cash")}");
        Assert.Throws<ArgumentException>(() => currencies.InverseFilter("Cash", "Cash"));
    }

    [Fact]
    public void Missing_currencies_count_as_0()
    {
        var cash = new Currencies("Cash", 5);
        var sum = cash + Currency.GoldCurrency(3) - Currency.CashCurrency(5);
        Assert.Equal("{[Cash, 0],[Gold, 3]}", sum.ToString());
        Assert.Equal(new Currencies("Gold", 3), sum);
        Assert.Equal("{[Cash, 5]}", cash.ToString());
        Assert.Equal("{[Cash, 5],[Gold, -3]}", (cash - new Currencies("Gold", 3)).ToString());
        Assert.Equal("{[Cash, 50]}", new Currencies("Cash", 100).MissingCurrencies(Currencies.Parse("Cash,150,Gold,0")).ToString());
        Assert.Equal(Currency.Invalid, sum[5]);
    }

    [Fact]
    public void Calculations_keep_the_order_of_the_currencies()
    {
        var set = Currencies.Parse("Cash,10,XP,3,Gold,-1");
        Assert.Same(set, set.Multiply(CurrencyType.Token, 2));
        Assert.Equal("{[Cash, 10],[XP, 4],[Gold, -1]}", set.Multiply(CurrencyType.XP, 1.5m).ToString());
        Assert.Equal("{[Cash, 10],[XP, 3]}", set.OnlyPositive().ToString());
        Assert.Equal("{[XP, 3]}", set.Filter(CurrencyType.Cash, CurrencyType.Gold).ToString());
        Assert.Equal("{[Gold, 8],[Cash, 4]}", set.Cap(Currencies.Parse("Gold,8,Cash,4"), capUnknownWithZero: false).ToString());
        Assert.Equal("{[Cash, 10],[Gold, 0]}", set.Cap(Currencies.Parse("Cash,40,Gold,8"), capUnknownWithZero: true).ToString());
        Assert.Equal(set.ToString(), new Currencies(set.Serialize()).ToString());
    }
}
