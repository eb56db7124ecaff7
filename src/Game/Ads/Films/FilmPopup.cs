using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Ads;

/// <summary>A postcard that moves and ends by itself, another one each time. Whoever skips it gets nothing.</summary>
public sealed class FilmPopup : Popup<FilmPopupRequest>, IPopupTemplate
{
    private const string NextFilmKey = "NextFilm";

    private Action<bool>? _onEnded;
    private Film? _waiting;
    private WaitForPictures? _pictures;

    public required BarFill Way { get; init; }

    public required QVBText Text { get; init; }

    public required FilmScreen Screen { get; init; }

    public override string AnalyticsScreenName => "video";

    protected override FPSLimitRequestSource? FluidFramesSource => FPSLimitRequestSource.BasePopup;

    public static Popup Create()
    {
        var (screen, way) = (FilmScreen.Create(), Build.Progress(height: 20));
        var text = Build.Strong().Middle();
        var skip = Build.Little("skip", Tone.Gray);
        var popup = new FilmPopup { Screen = screen, Way = way.Fill, Text = text };
        skip.Clicked += popup.OnCloseClicked;
        var paper = Build.Framed(
            (in brush, area) => brush.Fill(area, 18, Colour.Hex(0xFFFDF4)),
            Build.Column(Build.Near, screen.Wide(FilmScreen.Width).High(FilmScreen.Height), text, Build.Row(Build.Near, way.Grow(), skip)),
            new Insets(Build.Near, Build.Near, Build.Near, Build.Near));
        return popup.In(Build.Fitted(paper));
    }

    protected override void OnPopupOpen(FilmPopupRequest request)
    {
        _onEnded = request.OnEnded;
        var preferences = Application.Current.Preferences;
        var next = preferences.GetInt(NextFilmKey, 0);
        preferences.SetInt(NextFilmKey, next + 1);
        _waiting = Postcards.All[(int)((uint)next % Postcards.All.Count)];
        _pictures = FilmScreen.GetPictures(_waiting);
        Text.LocalizedString = Localization.Key(_waiting.Text);
        Way.Amount = 0;
    }

    protected override void OnUpdate()
    {
        if (_onEnded == null)
            return;
        if (_waiting != null && _pictures is { KeepWaiting: false })
        {
            Screen.Play(_waiting);
            _waiting = null;
        }
        Way.Amount = Screen.Way;
        if (Screen.Way >= 1)
            Answer(isWatched: true);
    }

    protected override void OnPopupClose(bool instant)
    {
        Answer(isWatched: false);
        Screen.Clear();
        base.OnPopupClose(instant);
    }

    private void Answer(bool isWatched)
    {
        var onEnded = _onEnded;
        _onEnded = null;
        if (isWatched)
            ClosePopup();
        onEnded?.Invoke(isWatched);
    }
}
