using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Ads;

/// <summary>Says what it stands for, and ends by itself. Whoever skips it gets nothing.</summary>
public sealed class StandInVideoPopup : Popup<StandInVideoPopupRequest>, IPopupTemplate
{
    private const float Seconds = 5;

    private Action<bool>? _onEnded;
    private double _end;

    public required BarFill Way { get; init; }

    public override string AnalyticsScreenName => "video";

    public static Popup Create()
    {
        var way = Build.Progress();
        var skip = Build.Button("skip", Tone.Gray).AtLeast(320);
        var popup = new StandInVideoPopup { Way = way.Fill };
        skip.Clicked += popup.OnCloseClicked;
        return popup.In(Build.Window(
            "film_break",
            Tone.Blue,
            Build.Column(Build.Near, Build.Icon("video", 132), Build.Strong("film_break_body").Middle().Wrapped(), way),
            Build.Row(Build.Near, skip),
            width: Build.Narrow,
            canClose: false));
    }

    protected override void OnPopupOpen(StandInVideoPopupRequest request)
    {
        _onEnded = request.OnEnded;
        _end = Application.Current.Clock.RealTime + Seconds;
    }

    protected override void OnUpdate()
    {
        if (_onEnded == null)
            return;
        var left = (float)(_end - Application.Current.Clock.RealTime);
        Way.Amount = 1 - (left / Seconds);
        if (left <= 0)
            Answer(isWatched: true);
    }

    protected override void OnPopupClose(bool instant)
    {
        Answer(isWatched: false);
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
