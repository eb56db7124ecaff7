using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>
/// Shows the player's level and the progress towards the next one. The bar fills when the pictures of experience arrive. Each new level is
/// celebrated: the bar becomes full, its star jumps, and a popup pays the reward. The player can't use the town meanwhile.
/// </summary>
public sealed class LevelBarView : Component
{
    private readonly InputDisableRequest _inputDisableRequest = new(
        InputDisableRequestSource.HUDLevelUp, InputHandlerFlags.IslandAndWorldMap | InputHandlerFlags.HUD);

    private readonly XPLevel _xpLevel;
    private readonly PopupManager _popupManager;
    private readonly InputDisableRequestHandler _inputDisableRequestHandler;
    private readonly bool _celebratesLevels;
    private readonly XPNeededView _xpNeeded;
    private readonly NumberTweener _numberTweener;
    private readonly Tweener _starTweener;
    private PopupSequence? _levelUpPopupSequence;
    private LevelUpPopupRequest? _levelUpPopupRequest;
    private int _currentlyShowingLevel;
    private decimal _currentProgress;

    /// <param name="celebratesLevels">False for the bars in popups, which only show the level.</param>
    public LevelBarView(GameStage stage, bool celebratesLevels)
    {
        var (balance, popups) = (stage.Game.Balance, stage.Game.PopupManager);
        _xpLevel = stage.Game.XPLevel;
        _popupManager = popups;
        _celebratesLevels = celebratesLevels;
        _inputDisableRequestHandler = stage.InputDisableRequestHandler;
        _xpNeeded = new XPNeededView(Gauge, _xpLevel);
        _numberTweener = Gauge.Object.Add(new NumberTweener());
        _numberTweener.FinishedTweeningEvent += OnFilled;
        _starTweener = Gauge.Object.Add(new Tweener(Tween.Scale(1, 1.5f).On(Gauge.Picture).Over(0.4f, Ease.ThereAndBack)));
        _starTweener.FinishedPlaying += _ => RequestPopup();
        CurrencyAnimationTarget = CurrencyAnimationTarget.Create(Gauge, Gauge.Picture);
        CurrencyAnimationTarget.FlyingCurrencyStartedPlayingEvent += OnExperienceStarted;
        CurrencyAnimationTarget.FlyingCurrencyFinishedPlayingEvent += OnExperienceLanded;
        ShowLevel(_xpLevel.LastRewardedLevel);
        ShowProgress(_currentlyShowingLevel >= _xpLevel.Level ? (decimal)_xpLevel.LevelProgress : 0);
        UpdateAnimation();
        Listen(OnBalanceChanged, on => balance.BalanceChangedEvent += on, on => balance.BalanceChangedEvent -= on);
        var level = _xpLevel.LevelTracker;
        Listen(OnLevelReached, on => level.ValueChangedEvent += on, on => level.ValueChangedEvent -= on);
        Listen(OnPopupOpened, on => popups.PopupOpenedEvent += on, on => popups.PopupOpenedEvent -= on);
        Listen(OnPopupClosed, on => popups.PopupClosedEvent += on, on => popups.PopupClosedEvent -= on);
        Gauge.Object.Add(this);
    }

    public event Action<bool>? IsLevelingUpChangedEvent;

    public Gauge Gauge { get; } = Build.Level();

    public CurrencyAnimationTarget CurrencyAnimationTarget { get; }

    public bool IsLevelingUp { get; private set; }

    private bool CanUpdateTweening => !_numberTweener.IsTweening && !_starTweener.IsPlaying && _levelUpPopupRequest == null;

    /// <summary>Lets the pictures of experience on a screen fly to this bar.</summary>
    public void ReceiveExperience(CurrencyAnimatorTargetFinder targets)
    {
        foreach (var type in (ReadOnlySpan<CurrencyType>)[CurrencyType.XP, CurrencyType.LevelUp, CurrencyType.LevelPercentage])
            targets.CurrencyTargets[type] = CurrencyAnimationTarget;
    }

    protected override void OnEnabled()
    {
        if (_celebratesLevels)
        {
            UpdateInput();
            return;
        }
        _numberTweener.StopTweening();
        ShowLevel(_xpLevel.LastRewardedLevel);
        ShowProgress(_currentlyShowingLevel < _xpLevel.Level ? 1 : (decimal)_xpLevel.LevelProgress);
    }

    // While something else hides the bar, such as the HUD of a visit, the celebration pauses, and other popups may open. They still wait if
    // it is hidden by a popup, such as that of a level, or because the scene ends: a popup that opened then would be lost.
    protected override void OnDisabled()
    {
        UpdateInput();
        if (!Object.IsDestroyed && !_popupManager.IsShowingPopup)
            EndSequence();
    }

    protected override void OnDestroyed() => _inputDisableRequestHandler.RequestEnableInput(_inputDisableRequest);

    // Without flying pictures, there is no arrival that would update the bar.
    private void OnBalanceChanged(Currencies before, Currencies now, FlyingCurrenciesData flying)
    {
        if (flying.AmountOfFlyingCurrencies == 0 && now.GetValue(CurrencyType.XP) != before.GetValue(CurrencyType.XP))
            UpdateAnimation();
    }

    // The level changes only after the picture of the experience has started, so OnExperienceStarted comes too early to notice it.
    private void OnLevelReached(int before, int now)
    {
        if (CurrencyAnimationTarget.IsFlyingObjectPlaying)
            ToggleLevelUp(isLevelingUp: true);
    }

    private void OnExperienceStarted(FlyingObjectData data)
    {
        if (_currentlyShowingLevel < _xpLevel.Level)
            ToggleLevelUp(isLevelingUp: true);
    }

    private void OnExperienceLanded(FlyingObjectData data)
    {
        UpdateAnimation();
        _xpNeeded.UpdateText();
    }

    private void UpdateAnimation()
    {
        if (!CanUpdateTweening)
            return;
        var hasNewLevel = _currentlyShowingLevel < _xpLevel.Level;
        ToggleLevelUp(hasNewLevel);
        if (hasNewLevel || _currentProgress != (decimal)_xpLevel.LevelProgress)
            _numberTweener.StartTweening(_currentProgress, hasNewLevel ? 1 : (decimal)_xpLevel.LevelProgress, ShowProgress);
    }

    private void OnFilled()
    {
        if (!_celebratesLevels)
            return;
        if (_currentProgress >= 1 && _currentlyShowingLevel < _xpLevel.Level)
        {
            // Without flying pictures, the bar began to fill before the level rose.
            ToggleLevelUp(isLevelingUp: true);
            ShowLevel(_xpLevel.LastRewardedLevel + 1);
            _starTweener.PlayFromStart();
        }
        else if (!CurrencyAnimationTarget.IsFlyingObjectPlaying)
        {
            // More experience may have arrived while the bar was filling.
            UpdateAnimation();
        }
    }

    private void RequestPopup()
    {
        if (_xpLevel.GetLevelProperties(_currentlyShowingLevel) is not { } properties)
        {
            ShowLevel(_xpLevel.Level);
            Continue();
            return;
        }
        // Several new levels share one sequence, so that no other popup opens between them.
        _levelUpPopupSequence ??= new PopupSequence(mayDisposeWhenEmpty: false);
        _levelUpPopupRequest = new LevelUpPopupRequest(_xpLevel, properties);
        _popupManager.RequestInSequence(_levelUpPopupSequence, _levelUpPopupRequest);
        UpdateInput();
    }

    private void OnPopupOpened(PopupRequest request) => UpdateInput();

    // Closing all popups also removes a request that is still waiting.
    private void OnPopupClosed(PopupRequest request, bool instant)
    {
        UpdateInput();
        if (_levelUpPopupRequest != null && !_popupManager.IsPopupRequested(_levelUpPopupRequest))
            Continue();

        // The popup has hidden the bar, but the player has left the island since then.
        if (Object.GetInParents<HUDView>() is { Object.IsActiveInScene: false })
            EndSequence();
    }

    private void Continue()
    {
        _levelUpPopupRequest = null;
        ShowProgress(0);
        UpdateAnimation();
        UpdateInput();
    }

    private void ToggleLevelUp(bool isLevelingUp)
    {
        if (IsLevelingUp == isLevelingUp || !_celebratesLevels)
            return;
        IsLevelingUp = isLevelingUp;
        IsLevelingUpChangedEvent?.Invoke(isLevelingUp);
        UpdateInput();
        if (!isLevelingUp)
            EndSequence();
    }

    private void EndSequence()
    {
        _levelUpPopupSequence?.SetDisposable();
        _levelUpPopupSequence = null;
    }

    // The input is disabled from the first flying picture until the last popup of a new level, but only while the celebration continues by
    // itself. An open popup needs input, and one that can't open yet waits for something that the player does in the town.
    private void UpdateInput()
    {
        var isGoingOn = IsLevelingUp && Gauge.Object.IsActiveInScene && !_popupManager.IsShowingPopup && _levelUpPopupRequest == null;
        _inputDisableRequestHandler.ToggleInput(_inputDisableRequest, isGoingOn);
    }

    private void ShowLevel(int level)
    {
        _currentlyShowingLevel = level;
        Gauge.Number!.LocalizedString = Localization.Integer(level);
    }

    private void ShowProgress(decimal progress)
    {
        _currentProgress = progress;
        Gauge.Fill.Amount = (float)progress;
        var range = _xpLevel.GetXpRequiredForLevel(_currentlyShowingLevel + 1) - _xpLevel.GetXpRequiredForLevel(_currentlyShowingLevel);
        Gauge.Words.LocalizedString = range > 0
            ? Localization.Format("{0}/{1}", Localization.Integer((long)decimal.Round(progress * range)), Localization.Integer(range))
            : Localization.Key("highest_level");
    }
}
