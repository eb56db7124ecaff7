using System.Collections;
using System.Numerics;
using Harborside.Game.CityLife;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>
/// Lies under the pointer before a popup, or buttons, that have only just come: the second half of a double click belongs to what opened it, and
/// must neither close it nor answer or pay for anything. Whoever knows his way presses elsewhere, as fast as he likes. Only for someone who takes
/// coins, ribbons and gifts it covers everything, until he has seen it: he presses all over the town. Who has opened it with a button of the HUD
/// is done with them.
/// </summary>
public sealed class DoubleClickShield : Component
{
    private const float DoubleClickSeconds = 0.25f, Size = 60;
    private const float RushSeconds = 0.8f, RushSize = 10_000;

    private readonly RestartableRoutine _standing;
    private bool _isWide;

    /// <param name="popups">The place of all popups.</param>
    public DoubleClickShield(SceneObject popups)
    {
        _standing = new RestartableRoutine(this, Stand);
        var shield = new SceneObject("Double clicks", new UIRect { SizeDelta = new Vector2(Size) }, popups) { IsActive = false };
        shield.Add(new Image { Colour = Colour.Clear, CatchesPointer = true });
        shield.Add(this);
    }

    public void Raise()
    {
        var (pointer, canvas) = (Application.Current.Events.Pointers[0], Object.GetInParents<Canvas>()!);
        _isWide = TakingRush.IsRecent && pointer.Press.Object?.GetInParents<Canvas>() != canvas;
        Object.Rect.SizeDelta = new Vector2(_isWide ? RushSize : Size);
        Object.SiblingIndex = Object.Parent!.Children.Count;
        Transform.WorldPosition = new Vector3(canvas.Camera!.ScreenToWorld(pointer.Position), 0);
        Object.IsActive = true;
        _standing.StartRoutine(restartIfPlaying: true);
    }

    // The frame that builds a popup can take longer than a double click.
    private IEnumerator Stand()
    {
        yield return null;
        yield return new WaitRealSeconds(_isWide ? RushSeconds : DoubleClickSeconds);
        Object.IsActive = false;
    }
}
