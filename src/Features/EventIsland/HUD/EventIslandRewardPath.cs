using Harborside.Game.Economy;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.EventIsland;

/// <summary>Progress bar from the first expansion to the main reward of the event island, with the other rewards on the bar.</summary>
public sealed class EventIslandRewardPath : Component
{
    private const float Length = 660, Height = 44;

    private readonly EventIslandExpansionManager _expansions;
    private readonly int _steps;
    private readonly BarFill _fill = new() { Tone = Colour.Hex(0xFF8468) };
    private readonly QVBText _label = Build.Strong().White().Middle();

    // The check mark of each reward, with the number of expansions that lead to it.
    private readonly List<(int Steps, Component Tick)> _rewards = [];

    public EventIslandRewardPath(EventIslandEvent islandEvent)
    {
        _expansions = islandEvent.EventIsland!.ExpansionManager;
        var steps = CountSteps(_expansions);
        var blocks = _expansions.AllExpansionBlocks;
        _steps = blocks.Where(block => block.IslandSetupExpansion.ExpansionChestType is ExpansionChestType.EndReward)
            .Select(block => steps[block.ExpansionIndex]).DefaultIfEmpty(steps.Values.Max()).Max();
        var bar = Build.New("Way").Add(new Surface(Surfaces.Glass)).Wide(Length).High(Height)
            .Lay(Build.New("Fill").Add(_fill), Insets.All(5));
        foreach (var block in blocks)
        {
            var icon = block.IslandSetupExpansion.ExpansionChestType switch
            {
                ExpansionChestType.EarlyReward => "silverChest",
                ExpansionChestType.MidReward => "goldChest",
                _ => null,
            };
            if (icon == null)
                continue;
            var tick = Build.Icon("done", 40);
            bar.With(Build.Icon(icon, 76).With(tick, 0.85f, 0.8f), steps[block.ExpansionIndex] / (float)_steps, 0.5f, 0, -6);
            _rewards.Add((steps[block.ExpansionIndex], tick));
        }
        var mainReward = Build.New("Prize").Add(new Plate { Face = Palette.Of(Tone.Purple), Radius = 62 }).Wide(124).High(124);
        var building = Build.Picture(islandEvent.Properties.HelpPanelRewardBuilding.ViewAssetName).Wide(112).High(100);
        bar.With(mainReward.With(building, 0.5f, 0.46f), 1, 0.5f, 0, -20)
            .With(_label, 0.5f, 0, 0, -30);
        Listen<Action<IExpansionBlock, Currency>>(
            OnExpansionUnlocked, on => _expansions.ExpansionUnlockedEvent += on, on => _expansions.ExpansionUnlockedEvent -= on);
        Show();
        bar.Object.Add(this);
    }

    /// <summary>Gets the number of expansions that the player must buy to reach each expansion.</summary>
    private static Dictionary<GridIndex, int> CountSteps(EventIslandExpansionManager expansions)
    {
        var steps = expansions.AllExpansionBlocks.Where(block => block.IslandSetupExpansion.InitiallyUnlocked)
            .ToDictionary(block => block.ExpansionIndex, _ => 0);
        var next = new Queue<GridIndex>(steps.Keys);
        while (next.TryDequeue(out var index))
        {
            foreach (var neighbour in ExpansionUtilities.GetNeighbours(index))
            {
                if (expansions.GetBlockForExpansionIndex(neighbour) != null && steps.TryAdd(neighbour, steps[index] + 1))
                    next.Enqueue(neighbour);
            }
        }
        return steps;
    }

    private void OnExpansionUnlocked(IExpansionBlock block, Currency spent) => Show();

    private void Show()
    {
        var done = Math.Min(_steps, _expansions.NumberOfUnlockedExpansions - 1);
        _fill.Amount = done / (float)_steps;
        foreach (var (steps, tick) in _rewards)
            tick.Object.IsActive = steps <= done;
        _label.LocalizedString = done < _steps
            ? Localization.Format(Localization.PluralKey("event_island_steps", _steps - done), Localization.Integer(_steps - done))
            : Localization.Key("event_island_arrived");
    }
}
