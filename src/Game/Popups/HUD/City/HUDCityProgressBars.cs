using Harborside.Game.Buildings;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Popups;

/// <summary>
/// Happiness, people and jobs, and one warning at a time of what the city lacks. When a warning has gone, the next one lets the player
/// breathe.
/// </summary>
public abstract class HUDCityProgressBars : Component
{
    private const float LowHappiness = 0.75f;

    private HUDProperties _hudProperties = null!;
    private PopupManager _popupManager = null!;
    private TutorialIntermediary _tutorialIntermediary = null!;
    private WarningState _currentWarningState;
    private double? _cooldownEnd;

    public required HUDProgressBar HappinessProgressBar { get; init; }

    public required HUDProgressBar PopulationProgressBar { get; init; }

    public required HUDProgressBar JobsProgressBar { get; init; }

    /// <summary>Where the player is, if he can build there.</summary>
    protected abstract TownIsland? Town { get; }

    protected abstract int Happiness { get; }

    protected abstract int Population { get; }

    protected abstract int Housing { get; }

    protected abstract int Employees { get; }

    protected abstract int Jobs { get; }

    public WarningState DetermineWarningState()
    {
        if (Happiness < Housing)
            return WarningState.NotEnoughHappiness;
        if (Jobs > Housing)
            return WarningState.NotEnoughCitizens;
        if (Jobs < Housing)
            return WarningState.RoomForJobs;
        return Housing < Happiness ? WarningState.RoomForHousing : WarningState.None;
    }

    protected static T Compose<T>(Func<HUDProgressBar, HUDProgressBar, HUDProgressBar, T> create)
        where T : HUDCityProgressBars
    {
        var happiness = HUDProgressBar.Create("happiness", Tone.Gold, "city_happiness", WarningState.NotEnoughHappiness);
        var people = HUDProgressBar.Create(
            "people", Tone.Blue, "city_people", WarningState.NotEnoughCitizens, WarningState.RoomForHousing);
        var jobs = HUDProgressBar.Create("jobs", Tone.Green, "city_jobs", WarningState.RoomForJobs);

        // A share of a hundred is short. Where the window is narrow, longer numbers take its room.
        happiness.AtLeast(118);
        return Build.Row(Build.Near, happiness, people, jobs).Object.Add(create(happiness, people, jobs));
    }

    protected void Initialize(HUDProperties hudProperties, PopupManager popupManager, TutorialIntermediary tutorialIntermediary)
    {
        (_hudProperties, _popupManager, _tutorialIntermediary) = (hudProperties, popupManager, tutorialIntermediary);
        foreach (var bar in (ReadOnlySpan<HUDProgressBar>)[HappinessProgressBar, PopulationProgressBar, JobsProgressBar])
            bar.Initialize(popupManager, OnShopClicked, GetLevelOfHelp, type => Town?.FindCutOffBuilding(type), hudProperties.HudBarsEnableTooltips, hudProperties.HudBarsCompactView);
        UpdateAll(instant: true);
    }

    /// <summary>What helps against a warning.</summary>
    protected abstract PopupRequest GetPopupRequest(BuildingType buildingType);

    /// <summary>The level that brings help against a warning, when nothing can be done about it before.</summary>
    protected virtual int? GetLevelOfHelp(BuildingType buildingType) => null;

    protected void UpdateAll(bool instant)
    {
        var happiness = Housing == 0 ? 1 : Math.Min(1, Happiness / (float)Housing);
        HappinessProgressBar.UpdateProgress(happiness, Localization.Percentage((int)MathF.Round(happiness * 100)), instant);
        HappinessProgressBar.Gauge.Picture.Sprite = Resources.Pictures[
            happiness < LowHappiness ? "icon-sadness" : happiness < 1 ? "icon-calm" : "icon-happiness"];
        PopulationProgressBar.UpdateProgress(GetShare(Population, Housing), GetText(Population, Housing), instant);
        JobsProgressBar.UpdateProgress(GetShare(Employees, Jobs), GetText(Employees, Jobs), instant);
        UpdateWarningState();

        static float GetShare(int taken, int all) => all == 0 ? 0 : taken / (float)all;

        static ILocalizedString GetText(int taken, int all) =>
            Localization.Format("{0}/{1}", Localization.Integer(taken), Localization.Integer(all));
    }

    protected override void OnUpdate()
    {
        if (_cooldownEnd is not { } end || Application.Current.Clock.Time < end)
            return;
        _cooldownEnd = null;
        UpdateWarningState();
    }

    private void UpdateWarningState()
    {
        if (!_tutorialIntermediary.InitialTutorialFinished)
            return;
        var wanted = DetermineWarningState();
        if (wanted == _currentWarningState)
            return;
        if (_currentWarningState != WarningState.None)
        {
            _cooldownEnd ??= Application.Current.Clock.Time + (_hudProperties.CityStatsWarningCooldownMinutes * 60);
            wanted = WarningState.None;
        }
        _currentWarningState = _cooldownEnd == null ? wanted : WarningState.None;
        foreach (var bar in (ReadOnlySpan<HUDProgressBar>)[HappinessProgressBar, PopulationProgressBar, JobsProgressBar])
            bar.UpdateWarningState(_currentWarningState);
    }

    private void OnShopClicked(BuildingType buildingType)
    {
        if (Town is { } town && town.FindCutOffBuilding(buildingType) is { } building)
            town.DrawRoadTo(building);
        else
            _popupManager.RequestSinglePopup(GetPopupRequest(buildingType));
    }
}
