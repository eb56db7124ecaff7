using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.CityLife;

/// <summary>Dark bars above and below the picture, shown while there are requests. The newest request defines their text.</summary>
public sealed class CinematicHUD : Component
{
    public const float BarHeight = 92;

    /// <summary>The seconds in which the bars appear or disappear.</summary>
    public const float FadeDuration = 0.4f;

    // The middle of the upper bar stays free for a clock.
    private const float MiddleWidth = 232;

    private readonly List<CinematicHUDRequest> _requests = [];
    private readonly ModalBackground _modalBackground;
    private readonly Tweener _bars;
    private readonly Surface _topBar, _bottomBar;
    private readonly QVBText _titleText = Build.Heading().White(), _bottomText = Build.Heading().White();
    private readonly Image _picture = Build.Icon(size: 60);
    private bool _isShowing;

    public CinematicHUD(SceneObject screen)
    {
        var root = new SceneObject("Cinematic", new UIRect(), screen);
        root.Rect.Fill();
        var background = new SceneObject("Background", new UIRect(), root) { IsActive = false };
        background.Rect.Fill();
        _modalBackground = new ModalBackground(background);
        (_topBar, _bottomBar) = (AddBar("Top bar", 1), AddBar("Bottom bar", 0));
        AddArea(_topBar).Lay(
            Build.Row(MiddleWidth, Build.Row(0, _titleText, Build.Spring()).Grow(), Build.Row(0, Build.Spring()).Grow()),
            new Insets(Build.Far, 0, Build.Far, 0));
        AddArea(_bottomBar).Over(Build.Row(Build.Near, _picture, _bottomText), 0.5f, 0.5f);
        _bars = root.Add(new Tweener(
            Tween.Shift(new Vector2(0, BarHeight), Vector2.Zero).On(_topBar.Object).Over(FadeDuration, Ease.Out),
            Tween.Shift(new Vector2(0, -BarHeight), Vector2.Zero).On(_bottomBar.Object).Over(FadeDuration, Ease.Out)));
        _bars.FinishedPlaying += bars => _isShowing = !bars.IsPlaybackReversed;
        _bars.StopAndReset();
        root.Add(this);

        Surface AddBar(string name, float edge) =>
            new SceneObject(
                name,
                new UIRect
                {
                    AnchorMin = new Vector2(0, edge),
                    AnchorMax = new Vector2(1, edge),
                    Pivot = new Vector2(0.5f, edge),
                    SizeDelta = new Vector2(0, BarHeight),
                },
                root).Add(new Surface(CinematicBarAssetCollection.GetAsset(CinematicHUDType.Default).Top));

        static SafeAreaRect AddArea(Surface bar) =>
            new SceneObject("Safe area", new UIRect(), bar.Object).Add(new SafeAreaRect { MaxAspect = SafeAreaRect.MaxHUDAspect, IsVertical = false });
    }

    /// <summary>Whether the bars are appearing or disappearing.</summary>
    public bool IsAnimating => _bars.IsPlaying;

    public void Show(CinematicHUDRequest request)
    {
        if (_requests.Contains(request))
            return;
        _requests.Add(request);
        ShowContents(request);
        if (_isShowing)
            _bars.StopAndReset(resetToEnd: true);
        else
            _bars.PlayFromStart();
    }

    public void Hide(CinematicHUDRequest request)
    {
        if (!_requests.Remove(request))
            return;
        if (_requests.Count > 0)
        {
            ShowContents(_requests[^1]);
            return;
        }
        _modalBackground.Hide();
        if (_isShowing)
            _bars.PlayReverseFromEnd();
        else
            _bars.StopAndReset();
    }

    public void Toggle(CinematicHUDRequest request, bool isShown)
    {
        if (isShown)
            Show(request);
        else
            Hide(request);
    }

    private void ShowContents(CinematicHUDRequest request)
    {
        (_topBar.Style, _bottomBar.Style, var picture) = CinematicBarAssetCollection.GetAsset(request.CinematicHUDType);
        _modalBackground.Toggle(request.ShowModalBackground);
        _titleText.LocalizedString = request.TitleText;
        _bottomText.LocalizedString = request.BottomText;
        _picture.Object.IsActive = request.BottomText != null && picture.Length > 0;
        if (_picture.Object.IsActive)
            _picture.Sprite = Resources.Pictures[$"icon-{picture}"];
    }
}
