using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Ads;

/// <summary>A postcard that moves and ends by itself, another one each time. Whoever skips it gets nothing.</summary>
public sealed class FilmPopup : Popup<FilmPopupRequest>
{
    private const string NextFilmKey = "NextFilm";

    // Nobody looks at an empty sea for longer. That there is no film isn't the player's fault, so he gets what he was promised.
    private const double LongestWait = 8;

    private readonly ProgressBarWithText _way = Build.Progress(height: 20);
    private Film? _waiting;
    private WaitForPictures? _pictures;
    private double _givesUpAt;

    public FilmPopup()
    {
        var skip = Build.Little("skip", Tone.Gray);
        skip.Clicked += OnCloseClicked;
        this.In(Build.Fitted(Build.Framed(
            (in brush, area) => brush.Fill(area, 18, Colour.Hex(0xFFFDF4)),
            Build.Column(Build.Near, Screen.Wide(FilmScreen.Width).High(FilmScreen.Height), Text, Build.Row(Build.Near, _way.Grow(), skip),
                Build.Small("film_pays_at_end").Quiet().Middle()),
            Insets.All(Build.Near))));
    }

    public FilmScreen Screen { get; } = new();

    public QVBText Text { get; } = Build.Strong().Middle();

    public override string AnalyticsScreenName => "video";

    protected override FPSLimitRequestSource? FluidFramesSource => FPSLimitRequestSource.FilmPopup;

    protected override void OnPopupOpen(FilmPopupRequest request)
    {
        AudioManager.Mute();
        var preferences = Application.Current.Preferences;
        var next = preferences.GetInt(NextFilmKey, 0);
        preferences.SetInt(NextFilmKey, next + 1);
        _waiting = Postcards.All[(int)((uint)next % Postcards.All.Count)];
        (_pictures, _givesUpAt) = (FilmScreen.GetPictures(_waiting), Application.Current.Clock.RealTime + LongestWait);
        Text.LocalizedString = Localization.Key(_waiting.Text);
        _way.Fill.Amount = 0;
    }

    protected override void OnUpdate()
    {
        if (IsClosing || Request is not { } request)
            return;
        if (_waiting != null && _pictures is { KeepWaiting: false })
        {
            Screen.Play(_waiting);
            _waiting = null;
        }
        _way.Fill.Amount = Screen.Way;
        request.IsWatched = Screen.Way >= 1 || (_waiting != null && Application.Current.Clock.RealTime >= _givesUpAt);
        if (request.IsWatched)
            ClosePopup();
    }

    protected override void OnPopupClose(bool instant)
    {
        AudioManager.Unmute();
        Screen.Clear();
        base.OnPopupClose(instant);
    }

    // The scene can end without closing its popups.
    protected override void OnDestroyed()
    {
        if (IsOpen)
            AudioManager.Unmute();
        base.OnDestroyed();
    }
}
