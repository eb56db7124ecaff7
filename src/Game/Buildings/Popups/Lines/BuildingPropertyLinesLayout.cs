using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>Shows the properties of one building below each other, and keeps them up to date.</summary>
public sealed class BuildingPropertyLinesLayout : Component
{
    // The highest number of lines that a building has.
    private const int Rows = 6;

    private readonly ISales _sales;
    private readonly TimingTimerView[] _timers;
    private IBuildingProperties? _properties;
    private IBuilding? _building;
    private BuildingObtainSource _source;

    public BuildingPropertyLinesLayout(ISales sales)
    {
        _sales = sales;
        Lines = [.. Enumerable.Range(0, Rows).Select(_ => Build.Property("", default))];
        ExtraXpBadges = [.. Lines.Select(_ => Build.Burst(size: 62))];
        foreach (var (row, badge) in Lines.Zip(ExtraXpBadges))
            row.Value.With(badge, 1, 0.5f);
        _timers = [.. Lines.Select(row => row.Object.Add(new TimingTimerView(row.Value)))];
        Build.Table([.. Lines]).Object.Add(this);
    }

    public IReadOnlyList<PropertyRow> Lines { get; }

    /// <summary>Show the multiplier for experience during an event.</summary>
    public IReadOnlyList<TextBadge> ExtraXpBadges { get; }

    public void Show(IBuildingProperties properties, IBuilding? building, BuildingObtainSource source)
    {
        Hide();
        _properties = properties;
        _building = building;
        _source = source;
        if (building != null)
            Listen<Action<BuildingProperty>>(_ => Refresh(), on => building.StatsChangedEvent += on, on => building.StatsChangedEvent -= on);
        Refresh();
    }

    public void Hide()
    {
        StopListening();
        (_properties, _building) = (null, null);
        foreach (var timer in _timers)
            timer.StopTimer();
    }

    private void Refresh()
    {
        var lines = BuildingPropertyLines.CollectBuildingPropertyLines(_properties!, _building, _source);
        var multiplier = _sales.GetXPMultiplier();
        for (var index = 0; index < Lines.Count; index++)
        {
            Lines[index].Object.IsActive = index < lines.Count;
            _timers[index].StopTimer();
            if (index >= lines.Count)
                continue;
            Show(lines[index], Lines[index], _timers[index]);
            if (multiplier > 1 && lines[index].AllowExtraXpIcon)
                ShowMultiplier(ExtraXpBadges[index], multiplier, Lines[index].Value);
            else
                ExtraXpBadges[index].Hide();
            Lines[index].Gain.Show(lines[index].UpgradeAmountText);
            Lines[index].Boost.Show(lines[index].BoostAmountText);
        }
    }

    // The column may be much wider than this value.
    private static void ShowMultiplier(TextBadge badge, decimal multiplier, QVBText value)
    {
        badge.Object.Get<Pin>()!.Offset = new Vector2(-value.Object.GetLayoutSize(Axis.Horizontal).Preferred - 40, 0);
        badge.ShowMultiplier(multiplier, animated: false);
    }

    private static void Show(BuildingPropertyLine line, PropertyRow row, TimingTimerView timer)
    {
        row.Icon.Sprite = line.Icon;
        row.Name.LocalizedString = line.NameText;
        row.Value.Ink(line.ShowAmountWarning ? Palette.Warning : Palette.Brown);
        if (line.AmountTimingProcess != null)
            timer.StartTimer(line.AmountTimingProcess);
        else
            row.Value.LocalizedString = line.AmountText;
    }
}
