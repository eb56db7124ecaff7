using Harborside.Game.Economy;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.EventIsland;

/// <summary>The way across the island to the great prize, block by block, with the prizes beside it.</summary>
public sealed class EventIslandWay : Component
{
    private const float Length = 660, Height = 44;

    private EventIsland _island = null!;
    private int _steps;

    public required BarFill Fill { get; init; }

    public required QVBText Label { get; init; }

    /// <summary>A tick at each prize, with the number of blocks to it.</summary>
    public required IReadOnlyList<(int Steps, Component Tick)> Prizes { get; init; }

    public static Component Create(EventIslandEvent islandEvent)
    {
        var island = islandEvent.EventIsland!;
        var steps = MeasureWay(island.ExpansionManager);
        var blocks = island.ExpansionManager.AllExpansionBlocks;
        var end = blocks.Where(block => block.IslandSetupExpansion.ExpansionChestType is ExpansionChestType.EndReward)
            .Select(block => steps[block.ExpansionIndex]).DefaultIfEmpty(steps.Values.Max()).Max();
        var fill = new BarFill { Tone = Colour.Hex(0xFF8468) };
        var way = new SceneObject("Way", new UIRect()).Add(new Surface { Style = Surfaces.Glass }).Wide(Length).High(Height);
        way.Lay(new SceneObject("Fill", new UIRect()).Add(fill), Insets.All(5));
        List<(int, Component)> prizes = [];
        foreach (var block in blocks)
        {
            var (icon, size) = block.IslandSetupExpansion.ExpansionChestType switch
            {
                ExpansionChestType.EarlyReward => ("silverChest", 76f),
                ExpansionChestType.MidReward => ("goldChest", 76f),
                _ => ("", 0f),
            };
            if (icon == "")
                continue;
            var tick = Build.Icon("done", 40);
            way.With(Build.Icon(icon, size).With(tick, 0.85f, 0.8f), steps[block.ExpansionIndex] / (float)end, 0.5f, 0, -6);
            prizes.Add((steps[block.ExpansionIndex], tick));
        }
        var prize = new SceneObject("Prize", new UIRect()).Add(new Plate { Face = Tints.Of(Tone.Purple), Radius = 62 }).Wide(124).High(124);
        var label = Build.Strong().White().Middle();
        way.With(prize.With(Build.House(islandEvent.Properties.HelpPanelRewardBuilding.ViewAssetName).Wide(112).High(100), 0.5f, 0.46f), 1, 0.5f, 0, -20)
            .With(label, 0.5f, 0, 0, -30);
        return way.Object.Add(new EventIslandWay { _island = island, _steps = end, Fill = fill, Label = label, Prizes = prizes });
    }

    protected override void OnCreated()
    {
        _island.ExpansionManager.ExpansionUnlockedEvent += OnExpansionUnlocked;
        Show();
    }

    protected override void OnDestroyed() => _island.ExpansionManager.ExpansionUnlockedEvent -= OnExpansionUnlocked;

    /// <summary>How many blocks one has to buy to get to each.</summary>
    private static Dictionary<GridIndex, int> MeasureWay(EventIslandExpansionManager land)
    {
        var steps = land.AllExpansionBlocks.Where(block => block.IslandSetupExpansion.InitiallyUnlocked)
            .ToDictionary(block => block.ExpansionIndex, _ => 0);
        var next = new Queue<GridIndex>(steps.Keys);
        while (next.TryDequeue(out var index))
        {
            foreach (var neighbour in ExpansionUtilities.GetNeighbours(index))
            {
                if (land.GetBlockForExpansionIndex(neighbour) != null && steps.TryAdd(neighbour, steps[index] + 1))
                    next.Enqueue(neighbour);
            }
        }
        return steps;
    }

    private void OnExpansionUnlocked(IExpansionBlock block, Currency spent) => Show();

    private void Show()
    {
        var done = Math.Min(_steps, _island.ExpansionManager.NumberOfUnlockedExpansions - 1);
        Fill.Amount = done / (float)_steps;
        foreach (var (steps, tick) in Prizes)
            tick.Object.IsActive = steps <= done;
        Label.LocalizedString = done < _steps
            ? Localization.Format(Localization.PluralKey("event_island_steps", _steps - done), Localization.Integer(_steps - done))
            : Localization.Key("event_island_arrived");
    }
}
