using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.CityLife;

/// <summary>Dark bars above and below the picture, as long as somebody asks for them.</summary>
public sealed class CinematicHUD : Component
{
    private const float BarHeight = 84;

    private static readonly Colour BarColour = Colour.Hex(0x0A1C44);

    private readonly List<CinematicHUDRequest> _requests = [];
    private readonly Tweener _bars;
    private bool _isShowing;

    public CinematicHUD(SceneObject screen)
    {
        var root = new SceneObject("Cinematic", new UIRect(), screen);
        root.Rect.Fill();
        var (top, bottom) = (AddBar("Top bar", 1), AddBar("Bottom bar", 0));
        _bars = root.Add(new Tweener(
            Tween.Shift(new Vector2(0, BarHeight), Vector2.Zero).On(top).Over(0.4f, Ease.Out),
            Tween.Shift(new Vector2(0, -BarHeight), Vector2.Zero).On(bottom).Over(0.4f, Ease.Out)));
        _bars.FinishedPlaying += bars => _isShowing = !bars.IsPlaybackReversed;
        _bars.StopAndReset();
        root.Add(this);

        Image AddBar(string name, float edge) =>
            new SceneObject(
                name,
                new UIRect
                {
                    AnchorMin = new Vector2(0, edge),
                    AnchorMax = new Vector2(1, edge),
                    Pivot = new Vector2(0.5f, edge),
                    SizeDelta = new Vector2(0, BarHeight),
                },
                root).Add(new Image { Colour = BarColour });
    }

    public void Show(CinematicHUDRequest request)
    {
        if (_requests.Contains(request))
            return;
        _requests.Add(request);
        if (_isShowing)
            _bars.StopAndReset(resetToEnd: true);
        else
            _bars.PlayFromStart();
    }

    public void Hide(CinematicHUDRequest request)
    {
        if (!_requests.Remove(request) || _requests.Count > 0)
            return;
        if (_isShowing)
            _bars.PlayReverseFromEnd();
        else
            _bars.StopAndReset();
    }
}
