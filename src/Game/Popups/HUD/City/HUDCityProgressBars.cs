using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>
/// Shows happiness, people and jobs, and a warning of what the town lacks. There is only one warning at a time. After it has disappeared,
/// the next one waits for a while.
/// </summary>
public abstract class HUDCityProgressBars : Component
{
    private const float LowHappiness = 0.75f;

    private readonly Game _game;
    private WarningState _currentWarningState;
    private double? _cooldownEnd;

    /// <summary>Derived classes must call <see cref="UpdateAll"/> at the end of their constructors, when the totals are known.</summary>
    protected HUDCityProgressBars(Game game)
    {
        _game = game;
        HappinessProgressBar = Create("happiness", Tone.Gold, "city_happiness", WarningState.NotEnoughHappiness);
        PopulationProgressBar = Create("people", Tone.Blue, "city_people", WarningState.NotEnoughCitizens, WarningState.RoomForHousing);
        JobsProgressBar = Create("jobs", Tone.Green, "city_jobs", WarningState.RoomForJobs);

        // A percentage is short. In a narrow window, the longer numbers of the other bars would take its space.
        HappinessProgressBar.AtLeast(118);
        Build.Row(Build.Near, Bars).Object.Add(this);

        HUDProgressBar Create(string icon, Tone tone, string nameKey, params IReadOnlyList<WarningState> warnings) =>
            new(game, GetAdvice, icon, tone, nameKey, warnings);
    }

    public HUDProgressBar HappinessProgressBar { get; }

    public HUDProgressBar PopulationProgressBar { get; }

    public HUDProgressBar JobsProgressBar { get; }

    protected abstract int Happiness { get; }

    protected abstract int Population { get; }

    protected abstract int Housing { get; }

    /// <summary>Housing that stays empty because there is too little happiness.</summary>
    protected virtual int EmptyHousing => Math.Max(0, Housing - Happiness);

    protected abstract int Employees { get; }

    protected abstract int Jobs { get; }

    private HUDProgressBar[] Bars => [HappinessProgressBar, PopulationProgressBar, JobsProgressBar];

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

    /// <summary>Returns the request for the popup in which the player can get buildings of this type.</summary>
    protected abstract PopupRequest GetPopupRequest(BuildingType buildingType);

    protected void UpdateAll(bool instant)
    {
        var happiness = Housing == 0 ? 1 : Math.Min(1, Happiness / (float)Housing);

        // Rounded down, so that 100 percent means that nothing is missing.
        var percentage = Housing == 0 ? 100 : (int)Math.Min(100, 100L * Happiness / Housing);
        HappinessProgressBar.UpdateProgress(happiness, Localization.Percentage(percentage), instant);
        HappinessProgressBar.Gauge.Picture.Sprite = Resources.Pictures[
            happiness < LowHappiness ? "icon-sadness" : happiness < 1 ? "icon-calm" : "icon-happiness"];
        HappinessProgressBar.Description = DescribeHappiness();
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
        if (!_game.TutorialIntermediary.InitialTutorialFinished)
            return;
        var wanted = DetermineWarningState();
        if (wanted == _currentWarningState)
            return;
        if (_currentWarningState != WarningState.None)
            _cooldownEnd ??= Application.Current.Clock.Time + (_game.Properties.HUDProperties.CityStatsWarningCooldownMinutes * 60);
        _currentWarningState = _cooldownEnd == null ? wanted : WarningState.None;
        foreach (var bar in Bars)
            bar.UpdateWarningState(_currentWarningState);
    }

    private ILocalizedString DescribeHappiness() => EmptyHousing > 0
        ? Localization.Format(Localization.Key("city_happiness_missing"), Localization.Integer(EmptyHousing), Localization.Integer(Housing))
        : Happiness < Housing
            ? Localization.Format(Localization.Key("city_happiness_missing_soon"), Localization.Integer(Housing - Happiness))
            : Localization.Format(Localization.Key("city_happiness_description"), Localization.Integer(Happiness), Localization.Integer(Housing));

    private CityAdvice GetAdvice()
    {
        var (key, type, icon, amount) = _currentWarningState switch
        {
            WarningState.NotEnoughHappiness => ("need_more_happiness", BuildingType.Community, "park", Housing - Happiness),
            WarningState.NotEnoughCitizens => ("need_more_citizens", BuildingType.Residential, "home", Jobs - Housing),
            WarningState.RoomForHousing => ("need_more_houses", BuildingType.Residential, "home", Happiness - Housing),
            _ => ("need_more_jobs", BuildingType.Commercial, "shop", Housing - Jobs),
        };
        var title = Localization.Key($"{key}_title");
        var description = Localization.Format(Localization.Key($"{key}_description"), Localization.Integer(amount));
        return new(icon, title, description, () => _game.PopupManager.RequestSinglePopup(GetPopupRequest(type)));
    }
}
