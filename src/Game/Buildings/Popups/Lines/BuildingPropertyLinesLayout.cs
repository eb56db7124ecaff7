using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The figures of one building below each other, always up to date.</summary>
public sealed class BuildingPropertyLinesLayout : Component
{
    // No building has more to tell.
    private const int Rows = 6;

    private ISales _sales = null!;
    private IBuildingProperties? _properties;
    private IBuilding? _building;
    private BuildingObtainSource _source;

    public required IReadOnlyList<PropertyRow> Lines { get; init; }

    public required IReadOnlyList<TimingTimerView> Timers { get; init; }

    /// <summary>How many times more experience there is while an event lasts.</summary>
    public required IReadOnlyList<TextBadge> ExtraXpBadges { get; init; }

    public static BuildingPropertyLinesLayout Create()
    {
        PropertyRow[] rows = [.. Enumerable.Range(0, Rows).Select(_ => Build.Property("", default))];
        TextBadge[] badges = [.. rows.Select(_ => Build.Burst(size: 62))];
        foreach (var (row, badge) in rows.Zip(badges))
            row.Value.With(badge, 0, 0.5f, right: -40);
        return Build.Column(Build.Tight, rows).Object.Add(new BuildingPropertyLinesLayout
        {
            Lines = rows,
            Timers = [.. rows.Select(row => row.Object.Add(new TimingTimerView { TimerLabel = row.Value }))],
            ExtraXpBadges = badges,
        });
    }

    public void Initialize(ISales sales) => _sales = sales;

    public void Show(IBuildingProperties properties, IBuilding? building, BuildingObtainSource source)
    {
        Hide();
        (_properties, _building, _source) = (properties, building, source);
        if (building != null)
            building.StatsChangedEvent += OnStatsChanged;
        Refresh();
    }

    public void Hide()
    {
        if (_building != null)
            _building.StatsChangedEvent -= OnStatsChanged;
        (_properties, _building) = (null, null);
        foreach (var timer in Timers)
            timer.StopTimer();
    }

    protected override void OnDestroyed() => Hide();

    private void OnStatsChanged(BuildingProperty property) => Refresh();

    private void Refresh()
    {
        var lines = BuildingPropertyLines.CollectBuildingPropertyLines(_properties!, _building, _source);
        var hasGain = lines.Any(line => line.UpgradeAmountText != null);
        var hasBoost = lines.Any(line => line.BoostAmountText != null);
        var multiplier = _sales.GetXPMultiplier();
        for (var index = 0; index < Lines.Count; index++)
        {
            Lines[index].Object.IsActive = index < lines.Count;
            Timers[index].StopTimer();
            if (index >= lines.Count)
                continue;
            Show(lines[index], Lines[index], Timers[index]);
            if (multiplier > 1 && lines[index].AllowExtraXpIcon)
                ExtraXpBadges[index].ShowMultiplier(multiplier, animated: false);
            else
                ExtraXpBadges[index].Hide();
            Lines[index].Gain.Show(lines[index].UpgradeAmountText, hasGain);
            Lines[index].Boost.Show(lines[index].BoostAmountText, hasBoost);
        }
    }

    private static void Show(BuildingPropertyLine line, PropertyRow row, TimingTimerView timer)
    {
        row.Icon.Sprite = line.Icon;
        row.Name.LocalizedString = line.NameText;
        row.Value.Ink(line.ShowAmountWarning ? Tints.Warning : Tints.Brown);
        if (line.AmountTimingProcess != null)
            timer.StartTimer(line.AmountTimingProcess);
        else
            row.Value.LocalizedString = line.AmountText;
    }
}
