using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.Tests.Economy;

public sealed class RewardTests : IDisposable
{
    private static readonly TestBuilding House = new("house");
    private static readonly BuildingPropertiesList Buildings = new([House]);

    private readonly LogCapture _log = new();

    public void Dispose() => _log.Dispose();

    [Fact]
    public void Rewards_can_be_added_and_subtracted()
    {
        var house = new Reward(House);
        var reward = new Reward(Currencies.Parse("Cash,100,Gold,-5,XP,0")) + house + new Reward(House) + new Reward(RoadType.River);
        Assert.Equal("[Currencies: {[Cash, 100]}], [Buildings: house,house], [Roads: River]", $"{reward}");
        var rest = reward - house - new Reward(Currency.CashCurrency(30));
        Assert.Equal("[Currencies: {[Cash, 70]}], [Buildings: house], [Roads: River]", $"{rest}");
        Assert.Equal(2, (reward - new Reward(House)).Buildings.Count);
    }

    [Fact]
    public void Saved_reward_is_loaded_without_buildings_that_no_longer_exist()
    {
        var save = new Reward([Currency.GoldCurrency(5)], [House, new TestBuilding("gone")], [RoadType.Path]).Serialize();
        Assert.Equal("[Currencies: {[Gold, 5]}], [Buildings: house], [Roads: Path]", $"{new Reward(save, Buildings)}");
        Assert.Single(_log.Take());
    }

    [Theory]
    [InlineData("C100,C50,XP7,Bhouse,Rriver", "[Currencies: {[Cash, 150],[XP, 7]}], [Buildings: house], [Roads: River]")]
    [InlineData("C100, G5", "[Currencies: {[Cash, 100],[Gold, 5]}]")]
    [InlineData("X99,SK1", "[Currencies: {[SilverKey, 1]}]")]
    public void Gift_of_the_server_is_read(string text, string expected) =>
        Assert.Equal(expected, $"{RewardParser.ParseFromServer(text, Buildings)}");

    [Theory]
    [InlineData("C100,g5", "Unrecognized currency type: 'g5'")]
    [InlineData("C1.000", "'1.000' is not a positive whole number for 'Cash'")]
    [InlineData("C-5", "'-5' is not a positive whole number for 'Cash'")]
    [InlineData("R1", "There is no road '1'")]
    [InlineData("Bhut", "There is no building 'hut'")]
    [InlineData("X100", "'X100' contains nothing")]
    public void Gift_of_the_server_with_a_mistake_is_rejected(string text, string error) =>
        Assert.Equal(error, Assert.Throws<FormatException>(() => RewardParser.ParseFromServer(text, Buildings)).Message);
}
