using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>
/// The player's level, and how far the next one is. The bar fills when experience lands on it. Each new level is celebrated: the bar
/// fills up, its star jumps, and a popup hands out the reward. Until then the town waits.
/// </summary>
public sealed class LevelBarView : Component
{
    private readonly InputDisableRequest _inputDisableRequest = new(
        InputDisableRequestSource.HUDLevelUp, InputHandlerFlags.IslandAndWorldMap | InputHandlerFlags.HUD);

    private XPLevel? _xpLevel;
    private Balance _balance = null!;
    private PopupManager _popupManager = null!;
    private InputDisableRequestHandler _inputDisableRequestHandler = null!;
    private PopupSequence? _levelUpPopupSequence;
    private LevelUpPopupRequest? _levelUpPopupRequest;
    private int _currentlyShowingLevel;
    private decimal _currentProgress;

    public event Action<bool>? IsLevelingUpChangedEvent;

    public required Gauge Gauge { get; init; }

    public required XPNeededView XPNeededView { get; init; }

    public required CurrencyAnimationTarget CurrencyAnimationTarget { get; init; }

    public required NumberTweener NumberTweener { get; init; }

    /// <summary>The star jumps.</summary>
    public required Tweener LevelUpTweener { get; init; }

    /// <summary>Those in popups only show the level.</summary>
    public required bool CelebratesLevels { get; init; }

    public bool IsLevelingUp { get; private set; }

    private bool CanUpdateTweening => !NumberTweener.IsTweening && !LevelUpTweener.IsPlaying && _levelUpPopupRequest == null;

    public static LevelBarView Create(bool celebratesLevels)
    {
        var gauge = Build.Level();
        return gauge.Object.Add(new LevelBarView
        {
            Gauge = gauge,
            CelebratesLevels = celebratesLevels,
            XPNeededView = XPNeededView.Create(gauge),
            CurrencyAnimationTarget = CurrencyAnimationTarget.Create(gauge, gauge.Picture),
            NumberTweener = gauge.Object.Add(new NumberTweener()),
            LevelUpTweener = gauge.Object.Add(new Tweener(Tween.Scale(1, 1.5f).On(gauge.Picture).Over(0.4f, Ease.ThereAndBack))),
        });
    }

    public void Initialize(GameStage stage)
    {
        var xpLevel = stage.Game.XPLevel;
        (_xpLevel, _balance, _popupManager) = (xpLevel, stage.Game.Balance, stage.Game.PopupManager);
        _inputDisableRequestHandler = stage.InputDisableRequestHandler;
        XPNeededView.Initialize(xpLevel);
        ShowLevel(xpLevel.LastRewardedLevel);
        ShowProgress(_currentlyShowingLevel >= xpLevel.Level ? (decimal)xpLevel.LevelProgress : 0);
        UpdateAnimation();
        _balance.BalanceChangedEvent += OnBalanceChanged;
        _popupManager.PopupOpenedEvent += OnPopupOpened;
        _popupManager.PopupClosedEvent += OnPopupClosed;
        LevelUpTweener.FinishedPlaying += _ => RequestPopup();
        NumberTweener.FinishedTweeningEvent += OnFilled;
        CurrencyAnimationTarget.FlyingCurrencyStartedPlayingEvent += OnExperienceStarted;
        CurrencyAnimationTarget.FlyingCurrencyFinishedPlayingEvent += OnExperienceLanded;
    }

    protected override void OnEnabled()
    {
        if (CelebratesLevels || _xpLevel == null)
            return;
        NumberTweener.StopTweening();
        ShowLevel(_xpLevel.LastRewardedLevel);
        ShowProgress(_currentlyShowingLevel < _xpLevel.Level ? 1 : (decimal)_xpLevel.LevelProgress);
    }

    protected override void OnDestroyed()
    {
        if (_xpLevel == null)
            return;
        _balance.BalanceChangedEvent -= OnBalanceChanged;
        _popupManager.PopupOpenedEvent -= OnPopupOpened;
        _popupManager.PopupClosedEvent -= OnPopupClosed;
        _inputDisableRequestHandler.RequestEnableInput(_inputDisableRequest);
    }

    // Nothing flies here that could bring it.
    private void OnBalanceChanged(Currencies before, Currencies now, FlyingCurrenciesData flying)
    {
        if (flying.AmountOfFlyingCurrencies == 0 && now.GetValue(CurrencyType.XP) != before.GetValue(CurrencyType.XP))
            UpdateAnimation();
    }

    private void OnExperienceStarted(FlyingObjectData data)
    {
        if (_currentlyShowingLevel < _xpLevel!.Level)
            ToggleLevelUp(isLevelingUp: true);
    }

    private void OnExperienceLanded(FlyingObjectData data)
    {
        UpdateAnimation();
        XPNeededView.UpdateText();
    }

    private void UpdateAnimation()
    {
        if (!CanUpdateTweening)
            return;
        var hasNewLevel = _currentlyShowingLevel < _xpLevel!.Level;
        ToggleLevelUp(hasNewLevel);
        if (hasNewLevel || _currentProgress != (decimal)_xpLevel.LevelProgress)
            NumberTweener.StartTweening(_currentProgress, hasNewLevel ? 1 : (decimal)_xpLevel.LevelProgress, ShowProgress);
    }

    private void OnFilled()
    {
        if (!CelebratesLevels)
            return;
        if (_currentProgress >= 1 && _currentlyShowingLevel < _xpLevel!.Level)
        {
            ShowLevel(_xpLevel.LastRewardedLevel + 1);
            LevelUpTweener.PlayFromStart();
        }
        else if (!CurrencyAnimationTarget.IsFlyingObjectPlaying)
        {
            // More may have landed while the bar was filling.
            UpdateAnimation();
        }
    }

    private void RequestPopup()
    {
        if (_xpLevel!.GetLevelProperties(_currentlyShowingLevel) is not { } properties)
        {
            ShowLevel(_xpLevel.Level);
            GoOn();
            return;
        }
        // Several levels in a row are one flow, so that no other popup comes between them.
        _levelUpPopupSequence ??= new PopupSequence(mayDisposeWhenEmpty: false);
        _levelUpPopupRequest = new LevelUpPopupRequest(_xpLevel, properties);
        _popupManager.RequestInSequence(_levelUpPopupSequence, _levelUpPopupRequest);
    }

    private void OnPopupOpened(PopupRequest request) => UpdateInput();

    // Whoever closes all popups also drops those that still wait.
    private void OnPopupClosed(PopupRequest request, bool instant)
    {
        UpdateInput();
        if (_levelUpPopupRequest != null && !_popupManager.IsPopupRequested(_levelUpPopupRequest))
            GoOn();
    }

    private void GoOn()
    {
        _levelUpPopupRequest = null;
        ShowProgress(0);
        UpdateAnimation();
    }

    private void ToggleLevelUp(bool isLevelingUp)
    {
        if (IsLevelingUp == isLevelingUp || !CelebratesLevels)
            return;
        IsLevelingUp = isLevelingUp;
        IsLevelingUpChangedEvent?.Invoke(isLevelingUp);
        UpdateInput();
        if (isLevelingUp)
            return;
        _levelUpPopupSequence?.SetDisposable();
        _levelUpPopupSequence = null;
    }

    // A window keeps the town away by itself, and who is placing something goes on: the feast waits for him.
    private void UpdateInput() =>
        _inputDisableRequestHandler.ToggleInput(_inputDisableRequest, IsLevelingUp && !_popupManager.IsShowingPopup);

    private void ShowLevel(int level)
    {
        _currentlyShowingLevel = level;
        Gauge.Number!.LocalizedString = Localization.Integer(level);
    }

    private void ShowProgress(decimal progress)
    {
        _currentProgress = progress;
        Gauge.Fill.Amount = (float)progress;
        var range = _xpLevel!.GetXpRequiredForLevel(_currentlyShowingLevel + 1) - _xpLevel.GetXpRequiredForLevel(_currentlyShowingLevel);
        Gauge.Words.LocalizedString = range > 0
            ? Localization.Format("{0}/{1}", Localization.Integer((long)decimal.Round(progress * range)), Localization.Integer(range))
            : null;
    }
}
