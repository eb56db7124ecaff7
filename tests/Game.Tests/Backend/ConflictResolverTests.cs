using Harborside.Game.Backend;
using Harborside.Protocol;
using static Harborside.Game.Backend.ConflictResolver;

namespace Harborside.Game.Tests.Backend;

public sealed class ConflictResolverTests
{
    private static readonly DateTimeOffset Time = new(2026, 1, 5, 8, 0, 0, TimeSpan.Zero);

    private static readonly LocalGameState Local = new("wilma", "town", "local", "desktop", "1.1.1", Time, HasOwnServer: false);

    [Theory]
    [InlineData("1.2.0", ConflictSolution.InvalidGameVersion)]
    [InlineData("2.0.0", ConflictSolution.InvalidGameVersion)]
    [InlineData("1.1.7", ConflictSolution.PickLocal)]
    [InlineData("1.0.9", ConflictSolution.PickLocal)]
    [InlineData("0.9.9", ConflictSolution.PickLocal)]
    public void Cloud_save_of_a_newer_game_is_not_compared(string version, ConflictSolution result) =>
        Assert.Equal(result, Resolve(Local, CreateCloud(gameVersion: version)));

    [Theory]
    [InlineData("a town", "a town")]
    [InlineData("""{"SaveGame":"an older town"}""", "an older town")]
    [InlineData("{ no town", "{ no town")]
    [InlineData(" ", null)]
    public void Cloud_saves_of_older_games_can_be_read(string saved, string? town)
    {
        Assert.Equal(town != null, TavrinCloudSavingExtensions.TryDecompressSaveData(TavrinStringCompression.Pack(saved), out var read));
        Assert.Equal(town ?? saved, read);
    }

    [Theory]
    [InlineData("theo", "town", ConflictSolution.AskPlayer)]
    [InlineData("wilma", "other town", ConflictSolution.AskPlayer)]
    [InlineData("wilma", "town", ConflictSolution.PickLocal)]
    public void Player_chooses_if_account_or_town_are_different(string userId, string saveGuid, ConflictSolution result) =>
        Assert.Equal(result, Resolve(Local, CreateCloud(userId, saveGuid)));

    [Theory]
    [InlineData(60, "desktop", ConflictSolution.PickLocal)]
    [InlineData(61, "desktop", ConflictSolution.AskPlayer)]
    [InlineData(60, "laptop", ConflictSolution.Unknown)]
    [InlineData(61, "laptop", ConflictSolution.AskPlayer)]
    public void Player_chooses_if_the_cloud_save_is_later_or_from_another_device(int seconds, string deviceId, ConflictSolution result) =>
        Assert.Equal(result, Resolve(Local, CreateCloud(deviceId: deviceId, seconds: seconds)));

    [Theory]
    [InlineData("town", "local", false, ConflictSolution.PickLocal)]
    [InlineData("town", "cloud", true, ConflictSolution.PickLocal)]
    [InlineData("other town", "cloud", true, ConflictSolution.AskPlayer)]
    public void Same_save_or_an_older_one_of_this_device_is_replaced_whatever_account_and_clock_say(
        string saveGuid, string saveStateGuid, bool hasOwnServer, ConflictSolution result) =>
        Assert.Equal(result, Resolve(Local with { HasOwnServer = hasOwnServer }, CreateCloud("theo", saveGuid, saveStateGuid, seconds: 100_000)));

    [Fact]
    public void Empty_cloud_save_is_replaced() => Assert.Equal(ConflictSolution.PickLocal, Resolve(Local, CreateCloud("theo") with { SaveGameBlob = "" }));

    private static CloudGameState CreateCloud(
        string userId = "wilma", string saveGuid = "town", string saveStateGuid = "cloud", string deviceId = "desktop", string gameVersion = "1.1.1",
        int seconds = 0) =>
        new(userId, "", 1, gameVersion, saveGuid, saveStateGuid, deviceId, Time.AddSeconds(seconds), "a save");
}
