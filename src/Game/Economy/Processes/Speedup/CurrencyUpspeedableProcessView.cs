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
    private IUpspeedableProcess? _process;
    private Balance? _balance;
    private Action<Currency>? _onCostChanged;
    private Action? _onEnded;
    private Currency _cost;
    private float _secondsLeft;

    public CurrencyUpspeedableProcessView(PopupManager popupManager)
    {
        WatchVideoButton = new WatchVideoButton(popupManager, default, OnWatchVideoClicked);
        SpeedupButton.Button.Clicked += OnSpeedupClicked;
        Build.Column(Build.Near, _progressBar, WatchVideoButton).Object.Add(this);
    }

    /// <summary>What a video does.</summary>
    public enum VideoButtonType
    {
        None = 0,
        Speedup = 1,
        HalfTime = 2,
    }

    /// <summary>Popups may place this button elsewhere, for example in their row of buttons.</summary>
    public CurrencyButton SpeedupButton { get; } = Build.Price("instant");

    public WatchVideoButton WatchVideoButton { get; }

    /// <summary>Shown with the time left instead of the video button while no video is offered.</summary>
    public GenericPopupButton? CancelButton { get; init; }

    /// <param name="onCostChanged">Receives the price, now and whenever it changes.</param>
    /// <param name="onEnded">Called when the process has ended for any reason.</param>
    public void Initialize(IUpspeedableProcess process, Balance balance, Action<Currency>? onCostChanged, Action onEnded)
    {
        _process = process;
        _balance = balance;
        _onCostChanged = onCostChanged;
        _onEnded = onEnded;
        _cost = Currency.Invalid;
        _secondsLeft = -1;
        WatchVideoButton.Initialize(process.VideoAdsManager);
        Refresh(process);
    }

    public void Deinitialize()
    {
        _process = null;
        _onCostChanged = null;
        _onEnded = null;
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
        var video = process.CanSpeedupWithVideo ? VideoButtonType.Speedup
            : process.CanHalfTimeWithVideo && process.TimeLeft > MinSecondsToHalve ? VideoButtonType.HalfTime
            : VideoButtonType.None;
        WatchVideoButton.IsOffered = video is not VideoButtonType.None;
        CancelButton?.Object.IsActive = !WatchVideoButton.IsOffered;
        ShowTimeLeft(MathF.Round((float)process.TimeLeft), video);
        SpeedupButton.Object.IsActive = process.CanSpeedUpWithCurrency;
        var cost = process.UpspeedCost;
        if (cost == _cost)
            return;
        _cost = cost;
        SpeedupButton.Initialize(cost, _balance!);
        _onCostChanged?.Invoke(cost);
    }

    private void ShowTimeLeft(float seconds, VideoButtonType video)
    {
        if (seconds == _secondsLeft)
            return;
        _secondsLeft = seconds;
        var time = Localization.TimeSpan(TimeSpan.FromSeconds(seconds), hideSecondPartWhenZero: true);
        _progressBar.Label!.LocalizedString = time;
        CancelButton?.UpperText = time;
        if (video is VideoButtonType.HalfTime)
            WatchVideoButton.SetTexts(Localization.Key("cut_time_in_half"), time);
        else
            WatchVideoButton.SetTexts(Localization.Key("watch_video"), Localization.Key("instant"));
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
