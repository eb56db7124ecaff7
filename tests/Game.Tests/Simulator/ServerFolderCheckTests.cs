using Harborside.Simulator;

namespace Harborside.Game.Tests.Simulator;

public sealed class ServerFolderCheckTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("harborside-check-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Unknown_lines_are_named_and_valid_ones_are_not()
    {
        string[] mistakes = ["gift june = G5", "Property.multipliers.XP = 2", "property.multipliers.XP 2"];
        string[] valid = ["# gift.april = X", "", "gift.summer = C500, G100", "property.multipliers.XP = 1.5", "saletype = cash"];
        File.WriteAllText(Path.Combine(_folder, "settings.properties"), string.Join("\r\n", [.. valid, .. mistakes]));
        using var game = new SimulatedGame(new DateTime(2026, 6, 1, 8, 0, 0, DateTimeKind.Utc), Path.Combine(_folder, "game"));
        using var log = new LogCapture();
        ServerFolderCheck.Run(game, _folder);
        Assert.Equal(
            mistakes.Select(line => $"This line is unknown: '{line}'"),
            log.Entries.Where(entry => entry.Type is not LogType.Log).Select(entry => entry.Text));
    }
}
