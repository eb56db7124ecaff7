using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>How long a wait still takes, and what shortens it: gold, whose price falls with the time, or a film.</summary>
public sealed class CurrencyUpspeedableProcessView : Component
{
    // For less nobody would watch a film.
    private const double LeastSecondsToHalve = 60;

    private IUpspeedableProcess? _process;
    private Balance _balance = null!;
    private Action<Currency>? _onCostChanged;
    private Action? _onEnded;
    private Currency _cost;

    public required BarFill Way { get; init; }

    public required TimingTimerView TimeLeft { get; init; }

    /// <summary>May stand elsewhere, among the answers of a window.</summary>
    public required CurrencyButton SpeedupButton { get; init; }

    public required QVBButton WatchVideoButton { get; init; }

    public static CurrencyUpspeedableProcessView Create()
    {
        var bar = Build.Progress(height: 44);
        var (price, video) = (Build.Price("instant"), Build.Button("watch_video", Tone.Blue, "video"));
        var view = Build.Column(Build.Near, bar, video).Object.Add(new CurrencyUpspeedableProcessView
        {
            WatchVideoButton = video,
            Way = bar.Fill,
            TimeLeft = bar.Object.Add(new TimingTimerView { TimerLabel = bar.Label! }),
            SpeedupButton = price,
        });
        price.Button.Clicked += view.OnSpeedupClicked;
        video.Clicked += view.OnWatchVideoClicked;
        return view;
    }

    /// <param name="onCostChanged">Told the price, now and whenever it falls.</param>
    /// <param name="onEnded">The wait is over, whoever has ended it.</param>
    public void Initialize(IUpspeedableProcess process, Balance balance, Action<Currency>? onCostChanged, Action onEnded)
    {
        (_process, _balance) = (process, balance);
        (_onCostChanged, _onEnded, _cost) = (onCostChanged, onEnded, Currency.Invalid);
        TimeLeft.StartTimer(process);
        WatchVideoButton.Texts[0].LocalizedString = Localization.Key(process.CanHalfTimeWithVideo ? "cut_time_in_half" : "watch_video");
        Refresh(process);
    }

    public void Deinitialize()
    {
        TimeLeft.StopTimer();
        SpeedupButton.Deinitialize();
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
        Way.Amount = process.CompletionPercentage;
        WatchVideoButton.Object.IsActive = process.VideoAdsManager.IsReady
            && (process.CanSpeedupWithVideo || (process.CanHalfTimeWithVideo && process.TimeLeft > LeastSecondsToHalve));
        SpeedupButton.Object.IsActive = process.CanSpeedUpWithCurrency;
        var cost = process.UpspeedCost;
        if (cost == _cost)
            return;
        _cost = cost;
        SpeedupButton.Initialize(cost, _balance);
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
