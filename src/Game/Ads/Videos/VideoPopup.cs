using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Ads;

/// <summary>Plays a video, a different one each time. If the player skips it, there is no reward.</summary>
public sealed class VideoPopup : Popup<VideoPopupRequest>
{
    private const string NextFilmKey = "NextFilm";

    // In seconds. If loading the pictures takes longer, the video counts as watched, because that isn't the player's fault.
    private const double MaxLoadingSeconds = 8;

    private readonly ProgressBarWithText _progress = Build.Progress(height: 20);
    private BuiltInVideo? _pendingVideo;
    private WaitForPictures? _pictures;
    private double _loadingDeadline;

    public VideoPopup()
    {
        var skip = Build.SmallButton("skip", Tone.Gray);
        skip.Clicked += OnCloseClicked;
        this.In(Build.ScaleToFit(Build.Framed(
            (in brush, area) => brush.Fill(area, 18, Colour.Hex(0xFFFDF4)),
            Build.Column(
                Build.Near, Screen.Wide(VideoScreen.Width).High(VideoScreen.Height), Text, Build.Row(Build.Near, _progress.Grow(), skip),
                Build.Small("film_pays_at_end").Quiet().Middle()),
            Insets.All(Build.Near))));
    }

    public VideoScreen Screen { get; } = new();

    public QVBText Text { get; } = Build.Strong().Middle();

    public override string AnalyticsScreenName => "video";

    protected override FPSLimitRequestSource? FluidFramesSource => FPSLimitRequestSource.VideoPopup;

    protected override void OnPopupOpen(VideoPopupRequest request)
    {
        AudioManager.Mute(AudioTypeFlags.All);
        var preferences = Application.Current.Preferences;
        var next = preferences.GetInt(NextFilmKey, 0);
        preferences.SetInt(NextFilmKey, next + 1);
        _pendingVideo = BuiltInVideos.All[(int)((uint)next % BuiltInVideos.All.Count)];
        (_pictures, _loadingDeadline) = (VideoScreen.GetPictures(_pendingVideo), Application.Current.Clock.RealTime + MaxLoadingSeconds);
        Text.LocalizedString = Localization.Key(_pendingVideo.Text);
        _progress.Fill.Amount = 0;
    }

    protected override void OnUpdate()
    {
        if (IsClosing || Request is not { } request)
            return;
        if (_pendingVideo != null && _pictures is { KeepWaiting: false })
        {
            Screen.Play(_pendingVideo);
            _pendingVideo = null;
        }
        _progress.Fill.Amount = Screen.Progress;
        request.IsWatched = Screen.Progress >= 1 || (_pendingVideo != null && Application.Current.Clock.RealTime >= _loadingDeadline);
        if (request.IsWatched)
            ClosePopup();
    }

    protected override void OnPopupClose(bool instant)
    {
        AudioManager.Unmute();
        Screen.Clear();
        base.OnPopupClose(instant);
    }

    // The scene can be unloaded without closing its popups.
    protected override void OnDestroyed()
    {
        if (IsOpen)
            AudioManager.Unmute();
        base.OnDestroyed();
    }
}
