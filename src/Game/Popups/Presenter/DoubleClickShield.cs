using System.Collections;
using System.Numerics;
using Harborside.Game.CityLife;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>
/// Lies before popups, or buttons, that have only just come: the second half of a double click belongs to what opened them, and must neither close
/// them nor answer or pay for anything. Whoever knows his way presses elsewhere, as fast as he likes. Only for someone who takes coins, ribbons and
/// gifts it covers everything, until he has seen it: he presses all over the town. Who has opened it with a button of the HUD is done with them.
/// Where a popup has gone, the next click was meant for it, not for the house behind.
/// </summary>
public sealed class DoubleClickShield : Component
{
    private const float DoubleClickSeconds = 0.25f, Size = 60;
    private const float RushSeconds = 0.8f, RushSize = 10_000;
    private const float PartingSeconds = 0.5f;

    private readonly RestartableRoutine _standing;
    private float _seconds;

    /// <param name="popups">The place of all popups.</param>
    public DoubleClickShield(SceneObject popups)
    {
        _standing = new RestartableRoutine(this, Stand);
        var shield = new SceneObject("Double clicks", new UIRect { SizeDelta = new Vector2(Size) }, popups) { IsActive = false };
        shield.Add(new Image { Colour = Colour.Clear, CatchesPointer = true });
        shield.Add(this);
    }

    private static Pointer Pointer => Application.Current.Events.LastPointer;

    /// <summary>To be called when something has opened.</summary>
    public void Raise()
    {
        var isRushed = CollectClickFilter.IsRecent && Pointer.Press.Object?.GetInParents<Canvas>() != Object.GetInParents<Canvas>();
        RaiseAtPointer(isRushed ? RushSize : Size, isRushed ? RushSeconds : DoubleClickSeconds);
    }

    /// <summary>To be called before a popup goes. One that goes by itself may take away what the player is about to press.</summary>
    public void Replace(PopupFrame? window)
    {
        if (window == null || Application.Current.Events.IsHandling)
            RaiseAtPointer(Size, PartingSeconds);
        else
            Raise(window.Object.Rect.GetWorldRect(), PartingSeconds);
    }

    private void RaiseAtPointer(float size, float seconds)
    {
        var place = Object.GetInParents<Canvas>()!.Camera!.ScreenToWorld(Pointer.Position);
        Raise(new Rect(place.X - (size / 2), place.Y - (size / 2), size, size), seconds);
    }

    private void Raise(Rect area, float seconds)
    {
        _seconds = seconds;
        Object.Rect.SizeDelta = area.Size;
        Object.SiblingIndex = Object.Parent!.Children.Count;
        Transform.WorldPosition = new Vector3(area.Centre, 0);
        Object.IsActive = true;
        _standing.StartRoutine(restartIfPlaying: true);
    }

    // The frame that builds a popup can take longer than a double click.
    private IEnumerator Stand()
    {
        yield return null;
        yield return new WaitRealSeconds(_seconds);
        Object.IsActive = false;
    }
}
