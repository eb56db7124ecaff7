using System.Numerics;
using Harborside.Game.Core;

namespace Harborside.Game.UI;

public static class CinematicEffectTemplate
{
    private const int AboveTutorial = 90;

    // Where clouds lie in a view that is five times as large, and their widths: small ones far away first.
    private static readonly (char Kind, float X, float Y, float Width)[] Clouds =
    [
        ('d', -30, 60, 130), ('b', 60, 40, 120), ('c', -90, 15, 130), ('e', 100, -10, 130), ('f', 10, -15, 120), ('d', -40, -50, 130),
        ('a', -150, 85, 210), ('e', 150, 85, 220), ('b', 0, 100, 200), ('f', -190, 0, 190), ('c', 195, 5, 200),
        ('b', 150, -75, 220), ('a', 20, -100, 240), ('d', -140, -80, 230),
    ];

    public static CinematicEffect Create(Scene scene)
    {
        var screen = ScreenCanvas.Create(scene, AboveTutorial);
        var group = screen.Add(new CanvasGroup());
        var sky = new SceneObject("Sky", new UIRect(), screen).Add(new Surface
        {
            Style = static (in brush, area) => brush.Fill(area, 0, Colour.Hex(0x57B4EE), Colour.Hex(0xBFE8FB)),
            CatchesPointer = true,
        });
        sky.Object.Rect.Fill();
        var background = new SceneObject("Clouds", new UIRect(), screen);
        foreach (var (kind, x, y, width) in Clouds)
        {
            var picture = Resources.Pictures[$"map-cloud-{kind}"];
            var cloud = new SceneObject("Cloud", new UIRect(), background).Add(new Image { Sprite = picture });
            cloud.Object.Rect.Size = picture.Size * (width / picture.Size.X);
            cloud.Object.Rect.AnchoredPosition = new Vector2(x, y);
        }

        var name = Build.Title().White().Middle();
        var sign = Build.Framed(Surfaces.Glass, name, new Insets(Build.Edge, Build.Near, Build.Edge, Build.Near));
        sign.Object.Add(new SizeFitter { FitsWidth = true, FitsHeight = true });
        sign.Object.SetParent(screen);
        sign.Object.Rect.AnchoredPosition = new Vector2(0, -40);
        return screen.Parent!.Add(new CinematicEffect
        {
            Camera = screen.Get<Canvas>()!.Camera!,
            CanvasGroup = group,
            Background = background.Transform,
            EventIslandInTransitionTweener = AddPlane(screen, direction: 1),
            EventIslandOutTransitionTweener = AddPlane(screen, direction: -1),
            PlayerView = sign.Object.Add(new CinematicEffectPlayerView { PlayerNameText = name }),
        });
    }

    // The way back is flown backwards, so that plane looks the other way.
    private static Tweener AddPlane(SceneObject screen, int direction)
    {
        var plane = new SceneObject("Plane", new UIRect(), screen).Add(new Image { Sprite = Resources.Pictures["map-plane"] });
        plane.Object.Rect.Size = Resources.Pictures["map-plane"].Size * 2;
        plane.Transform.Scale = new Vector2(direction, 1);
        var end = new Vector2(1300, -750 * direction);
        return plane.Object.Add(new Tweener(Tween.Shift(-end, end).Over(0.8f, Ease.Linear)));
    }
}
