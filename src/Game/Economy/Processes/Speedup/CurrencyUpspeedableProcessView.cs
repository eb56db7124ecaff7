using Harborside.Game.Ads;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>Shows the time left of a process, and the buttons that shorten it with gold or a video.</summary>
public sealed class CurrencyUpspeedableProcessView : Component
{
    // If less time is left, no video is offered.
    private const double MinSecondsToHalve = 60;

    private readonly ProgressBarWithText _progressBar = Build.Progress(height: 44);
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
        _timeLeft = _progressBar.Object.Add(new TimingTimerView(_progressBar.Label!));
        SpeedupButton.Button.Clicked += OnSpeedupClicked;
        Build.Column(Build.Near, _progressBar, WatchVideoButton).Object.Add(this);
    }

    /// <summary>Popups may place this button elsewhere, for example in their row of buttons.</summary>
    public CurrencyButton SpeedupButton { get; } = Build.Price("instant");

    public WatchVideoButton WatchVideoButton { get; }

    /// <summary>Shown instead of the video button while no video is offered.</summary>
    public Component? VideoReplacement { get; init; }

    /// <param name="onCostChanged">Receives the price, now and whenever it changes.</param>
    /// <param name="onEnded">Called when the process has ended for any reason.</param>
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

        // Called only once, even if the popup takes some time to close.
        _process = null;
        _onEnded?.Invoke();
    }

    private void Refresh(IUpspeedableProcess process)
    {
        _progressBar.Fill.Amount = process.CompletionPercentage;
        WatchVideoButton.IsOffered =
            process.CanSpeedupWithVideo || (process.CanHalfTimeWithVideo && process.TimeLeft > MinSecondsToHalve);
        VideoReplacement?.Object.IsActive = !WatchVideoButton.IsOffered;
        ShowSavedTime(process.CanSpeedupWithVideo ? process.TimeLeft : process.TimeLeft / 2);
        SpeedupButton.Object.IsActive = process.CanSpeedUpWithCurrency;
        var cost = process.UpspeedCost;
        if (cost == _cost)
            return;
        _cost = cost;
        SpeedupButton.Initialize(cost, _balance!);
        _onCostChanged?.Invoke(cost);
    }

    // Rounded down, so that the text doesn't promise too much and seldom changes.
    private void ShowSavedTime(double seconds)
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
