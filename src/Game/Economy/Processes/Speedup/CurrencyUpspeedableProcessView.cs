using Harborside.Game.Core;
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

    public CurrencyUpspeedableProcessView()
    {
        _timeLeft = _way.Object.Add(new TimingTimerView { TimerLabel = _way.Label! });
        SpeedupButton.Button.Clicked += OnSpeedupClicked;
        WatchVideoButton.Clicked += OnWatchVideoClicked;
        Build.Column(Build.Near, _way, WatchVideoButton).Object.Add(this);
    }

    /// <summary>May stand elsewhere, among the answers of a window.</summary>
    public CurrencyButton SpeedupButton { get; } = Build.Price("instant");

    public QVBButton WatchVideoButton { get; } = Build.Button("watch_video", Tone.Blue, "video");

    /// <param name="onCostChanged">Told the price, now and whenever it falls.</param>
    /// <param name="onEnded">The wait is over, whoever has ended it.</param>
    public void Initialize(IUpspeedableProcess process, Balance balance, Action<Currency>? onCostChanged, Action onEnded)
    {
        (_process, _balance) = (process, balance);
        (_onCostChanged, _onEnded, _cost) = (onCostChanged, onEnded, Currency.Invalid);
        _timeLeft.StartTimer(process);
        WatchVideoButton.Texts[0].LocalizedString = Localization.Key(process.CanHalfTimeWithVideo ? "cut_time_in_half" : "watch_video");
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
        WatchVideoButton.Object.IsActive = process.VideoAdsManager.IsReady
            && (process.CanSpeedupWithVideo || (process.CanHalfTimeWithVideo && process.TimeLeft > LeastSecondsToHalve));
        SpeedupButton.Object.IsActive = process.CanSpeedUpWithCurrency;
        var cost = process.UpspeedCost;
        if (cost == _cost)
            return;
        _cost = cost;
        SpeedupButton.Initialize(cost, _balance!);
        _onCostChanged?.Invoke(cost);
    }

    private void OnSpeedupClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        if (_process == null)
            return;
        AudioManager.PlayClip(Clip.Speedup);
        _process.PaidSpeedup();
    }

    private void OnWatchVideoClicked()
    {
        if (_process is { CanSpeedupWithVideo: true })
            _process.VideoSpeedup();
        else
            _process?.VideoHalfTime();
    }
}
