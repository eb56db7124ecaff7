using System.Collections;
using System.Numerics;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.CityLife;

/// <summary>
/// The transition between islands: clouds close over the old island, and open over the new one. The caller changes the island in between.
/// </summary>
public sealed class CinematicEffect : SingletonComponent<CinematicEffect>
{
    internal const float FadeDurationInSeconds = 1.2f;

    private const float MinScale = 3;
    private const float LoadScale = 5;
    private const float MaxScale = 7;

    private const int AboveTutorial = 90;

    // The positions and widths of the clouds, which are enlarged by LoadScale. The small ones in the background come first.
    private static readonly (char Kind, float X, float Y, float Width)[] Clouds =
    [
        ('d', -30, 60, 130), ('b', 60, 40, 120), ('c', -90, 15, 130), ('e', 100, -10, 130), ('f', 10, -15, 120), ('d', -40, -50, 130),
        ('a', -150, 85, 210), ('e', 150, 85, 220), ('b', 0, 100, 200), ('f', -190, 0, 190), ('c', 195, 5, 200),
        ('b', 150, -75, 220), ('a', 20, -100, 240), ('d', -140, -80, 230),
    ];

    private readonly Camera _camera;
    private readonly SceneObject _clouds;

    // The second one is for the way back, and is played backwards.
    private readonly Tweener _planeThere, _planeBack;
    private readonly CinematicEffectPlayerView _player = new();
    private Routine? _fadeRoutine;

    public CinematicEffect(Scene scene)
    {
        var screen = ScreenCanvas.Create(scene, AboveTutorial);
        (_camera, CanvasGroup) = (screen.Get<Canvas>()!.Camera!, screen.Add(new CanvasGroup()));
        var sky = new Surface(static (in brush, area) => brush.Fill(area, 0, Colour.Hex(0x57B4EE), Colour.Hex(0xBFE8FB)))
        {
            CatchesPointer = true,
            CoversCanvas = true,
        };
        new SceneObject("Sky", new UIRect(), screen).Add(sky).Object.Rect.Fill();
        _clouds = new SceneObject("Clouds", new UIRect(), screen);
        foreach (var (kind, x, y, width) in Clouds)
        {
            var picture = Resources.Pictures[$"map-cloud-{kind}"];
            var cloud = new SceneObject("Cloud", new UIRect(), _clouds).Add(new Image { Sprite = picture });
            cloud.Object.Rect.Size = picture.Size * (width / picture.Size.X);
            cloud.Object.Rect.AnchoredPosition = new Vector2(x, y);
        }
        _player.Object.SetParent(screen);
        (_planeThere, _planeBack) = (AddPlane(screen, direction: 1), AddPlane(screen, direction: -1));
        screen.Parent!.Add(this);
    }

    /// <summary>Raised when the clouds begin to close, and when they have disappeared.</summary>
    public event Action? IsShowingChangedEvent;

    public CanvasGroup CanvasGroup { get; }

    public bool IsShowing => _camera.IsEnabled;

    /// <summary>Whether the clouds are still closing, so that parts of the old island are visible.</summary>
    public bool IsClosing { get; private set; }

    /// <summary>Closes the clouds. The routine ends when the island is completely hidden.</summary>
    /// <param name="scaleUp">Whether the clouds grow, as if the camera approached. Otherwise they shrink.</param>
    /// <param name="showEventIslandInTransition">Whether the player travels to an event island.</param>
    /// <param name="showEventIslandOutTransition">Whether the player returns from an event island.</param>
    /// <param name="profileData">The owner of the next island, if it isn't the player.</param>
    public Routine ShowAnimated(
        bool scaleUp, bool showEventIslandInTransition = false, bool showEventIslandOutTransition = false, ProfileData? profileData = null)
    {
        StopRoutine();
        _player.UpdateVisuals(profileData);
        PlayTransition(showEventIslandInTransition, showEventIslandOutTransition);
        return _fadeRoutine = StartRoutine(Show(scaleUp ? MinScale : MaxScale));
    }

    /// <summary>Opens the clouds. The routine ends when they have disappeared, and the player can use the island.</summary>
    public Routine HideAnimated(bool scaleUp)
    {
        StopRoutine();
        return _fadeRoutine = StartRoutine(Hide(scaleUp ? MaxScale : MinScale));
    }

    /// <summary>Covers the screen at once, and lets a plane fly if the player travels to or from an event island.</summary>
    /// <inheritdoc cref="ShowAnimated"/>
    public void ShowInstant(bool showEventIslandInTransition = false, bool showEventIslandOutTransition = false)
    {
        StopRoutine();
        _player.UpdateVisuals(profileData: null);
        _camera.IsEnabled = true;
        Fade(1, LoadScale);
        PlayTransition(showEventIslandInTransition, showEventIslandOutTransition);
    }

    public void HideInstant()
    {
        StopRoutine();
        _camera.IsEnabled = false;
        _planeThere.StopAndReset();
        _planeBack.StopAndReset();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        HideInstant();
        StartRoutine(ScreenCanvas.FetchPictures(Object));
    }

    protected override void OnDestroyed()
    {
        StopRoutine();
        base.OnDestroyed();
    }

    // The animation of the way back is played backwards, so the picture of its plane is mirrored.
    private static Tweener AddPlane(SceneObject screen, int direction)
    {
        var plane = new SceneObject("Plane", new UIRect(), screen).Add(new Image { Sprite = Resources.Pictures["map-plane"] });
        plane.Object.Rect.Size = Resources.Pictures["map-plane"].Size * 2;
        plane.Transform.Scale = new Vector2(direction, 1);
        var end = new Vector2(1300, -750 * direction);
        return plane.Object.Add(new Tweener(Tween.Shift(-end, end).Over(0.8f, Ease.Linear)));
    }

    private void StopRoutine()
    {
        _fadeRoutine?.Stop();
        IsClosing = false;
        SpinnerManager.PopSpinnerRequest(this);
    }

    private void PlayTransition(bool isIn, bool isOut)
    {
        if (isIn)
            _planeThere.PlayFromStart();
        else if (isOut)
            _planeBack.PlayReverseFromEnd();
    }

    private IEnumerator Show(float fromScale)
    {
        IsClosing = true;
        SetShowing(true);
        for (var time = 0.0; time < FadeDurationInSeconds; time += Application.Current.Clock.RealDelta)
        {
            Fade((float)time / FadeDurationInSeconds, fromScale);
            yield return null;
        }
        Fade(1, fromScale);
        IsClosing = false;
        yield return new WaitUntil(() => !_planeThere.IsPlaying && !_planeBack.IsPlaying);
        SpinnerManager.PushSpinnerRequest(this);
    }

    private IEnumerator Hide(float toScale)
    {
        for (var time = 0.0; time < FadeDurationInSeconds; time += Application.Current.Clock.RealDelta)
        {
            Fade(1 - ((float)time / FadeDurationInSeconds), toScale);
            yield return null;
        }
        SetShowing(false);
    }

    private void Fade(float covered, float outerScale)
    {
        CanvasGroup.Alpha = Ease.InOut(covered);
        _clouds.Transform.Scale = new Vector2(float.Lerp(outerScale, LoadScale, covered));
    }

    private void SetShowing(bool isShowing)
    {
        _camera.IsEnabled = isShowing;
        IsShowingChangedEvent?.Invoke();
    }
}
