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
    [InlineData("X99,SK1", "[Currencies: {[SilverKey, 1]}]")]
    [InlineData("C-5,G5", "[Currencies: {[Gold, 5]}]")]
    [InlineData("C100, G5", "[Currencies: {[Cash, 100]}]", "Unrecognized currency type: ' G5'. This value was passed on from the server.")]
    [InlineData("Cabc,G5", "[Currencies: {[Gold, 5]}]",
        "Parse error: `abc` is not a long. This value was passed on from the server for type `Cash`.")]
    [InlineData("RNone,G5", "[Currencies: {[Gold, 5]}]",
        "Parse error: Couldn't find road with name: None. This value was passed on from the server.")]
    [InlineData("Bhut", "", "Parse error: Couldn't find building with name: hut. This value was passed on from the server.")]
    public void Gift_of_the_server_is_read_without_wrong_entries(string text, string expected, params string[] errors)
    {
        Assert.Equal(expected, $"{RewardParser.ParseFromServer(text, Buildings)}");
        Assert.Equal(errors, _log.Take());
    }

    [Theory]
    [InlineData("[Gold,5,Gold,5,Road,3,Road,1]", "[Currencies: {[Gold, 10]}], [Roads: Road]")]
    [InlineData("house,2", "[Buildings: house,house]")]
    [InlineData("[Gold,5,Nothing,1]", "Unknown Reward 'Nothing' found.")]
    public void Reward_in_the_game_data_is_read_or_rejected(string text, string expected)
    {
        string? result = null;
        var error = Record.Exception(() => result = $"{RewardParser.ParseFromBalance(text, Buildings)}");
        Assert.Equal(expected, error is FormatException ? error.Message : result);
    }
}
