using Harborside.Game.Ads;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>How long a wait still takes, and what shortens it: gold, whose price falls with the time, or a film.</summary>
public sealed class CurrencyUpspeedableProcessView : Component
{
    // For less nobody would watch a film.
    private const double LeastSecondsToHalve = 60;

    private readonly ProgressBarWithText _way = Build.Progress(height: 44);
    private readonly TimingTimerView _timeLeft;
    private IUpspeedableProcess? _process;
    private Balance? _balance;
    private Action<Currency>? _onCostChanged;
    private Action? _onEnded;
    private Currency _cost;
    private TimeSpan _savedTime;

    public CurrencyUpspeedableProcessView(PopupManager popupManager)
    {
        WatchVideoButton = new WatchVideoButton(popupManager, default, OnWatchVideoClicked);
        _timeLeft = _way.Object.Add(new TimingTimerView(_way.Label!));
        SpeedupButton.Button.Clicked += OnSpeedupClicked;
        Build.Column(Build.Near, _way, WatchVideoButton).Object.Add(this);
    }

    /// <summary>May stand elsewhere, among the answers of a window.</summary>
    public CurrencyButton SpeedupButton { get; } = Build.Price("instant");

    public WatchVideoButton WatchVideoButton { get; }

    /// <summary>What stands in the place of the film while none would shorten the wait.</summary>
    public Component? InsteadOfFilm { get; init; }

    /// <param name="onCostChanged">Told the price, now and whenever it falls.</param>
    /// <param name="onEnded">The wait is over, whoever has ended it.</param>
    public void Initialize(IUpspeedableProcess process, Balance balance, Action<Currency>? onCostChanged, Action onEnded)
    {
        (_process, _balance) = (process, balance);
        (_onCostChanged, _onEnded, _cost) = (onCostChanged, onEnded, Currency.Invalid);
        _timeLeft.StartTimer(process);
        WatchVideoButton.Initialize(process.VideoAdsManager);
        Refresh(process);
    }

    public void Deinitialize()
    {
        _timeLeft.StopTimer();
        (_process, _onCostChanged, _onEnded) = (null, null, null);
    }

    protected override void OnUpdate()
    {
        if (_process is not { } process)
            return;
        if (process.KeepWaiting)
        {
            Refresh(process);
            return;
        }

        // Told once, though the popup may take its time to leave.
        _process = null;
        _onEnded?.Invoke();
    }

    private void Refresh(IUpspeedableProcess process)
    {
        _way.Fill.Amount = process.CompletionPercentage;
        WatchVideoButton.IsOffered =
            process.CanSpeedupWithVideo || (process.CanHalfTimeWithVideo && process.TimeLeft > LeastSecondsToHalve);
        InsteadOfFilm?.Object.IsActive = !WatchVideoButton.IsOffered;
        TellSavedTime(process.CanSpeedupWithVideo ? process.TimeLeft : process.TimeLeft / 2);
        SpeedupButton.Object.IsActive = process.CanSpeedUpWithCurrency;
        var cost = process.UpspeedCost;
        if (cost == _cost)
            return;
        _cost = cost;
        SpeedupButton.Initialize(cost, _balance!);
        _onCostChanged?.Invoke(cost);
    }

    // Full minutes, so that it promises no more than it holds and seldom changes.
    private void TellSavedTime(double seconds)
    {
        var savedTime = TimeSpan.FromSeconds(seconds >= 60 ? Math.Floor(seconds / 60) * 60 : Math.Floor(seconds / 10) * 10);
        if (savedTime == _savedTime)
            return;
        _savedTime = savedTime;
        WatchVideoButton.Text = Localization.Format(Localization.Key("film_saves"), Localization.TimeSpan(savedTime, hideSecondPartWhenZero: true));
    }

    private void OnSpeedupClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        if (_process == null)
            return;
        AudioManager.PlayClip(Clip.Speedup);
        _process.PaidSpeedup();
    }

    private bool OnWatchVideoClicked() => _process is not { } process || (process.CanSpeedupWithVideo ? process.VideoSpeedup() : process.VideoHalfTime());
}
