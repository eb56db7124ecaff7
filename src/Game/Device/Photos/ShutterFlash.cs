using Harborside.Game.UI;

namespace Harborside.Game.Device;

/// <summary>Shows a short flash over a popup when a picture is taken, with the sound of a camera.</summary>
public sealed class ShutterFlash : Component
{
    private readonly Tweener _tweener;

    private ShutterFlash(SceneObject flash)
    {
        flash.Add(new Image());
        flash.Rect.Fill();
        flash.Add(new CanvasGroup { Alpha = 0 });
        _tweener = flash.Add(new Tweener(Tween.Fade(0.9f, 0).Over(0.3f, Ease.Out)));
    }

    public static ShutterFlash AddTo(SceneObject popup)
    {
        var flash = Build.New("Flash");
        flash.SetParent(popup);
        return flash.Add(new ShutterFlash(flash));
    }

    public void Play()
    {
        AudioManager.PlayClip(Clip.CapturePhoto);
        _tweener.PlayFromStart();
    }
}
