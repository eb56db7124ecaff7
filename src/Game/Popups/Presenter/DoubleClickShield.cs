using System.Collections;
using System.Numerics;
using Harborside.Game.CityLife;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>
/// An invisible shield that catches clicks for a short time after a popup has opened or closed. The second half of a double click must
/// neither close a new popup nor click a button in it. The shield is small and lies under the pointer, so quick clicks elsewhere still
/// work. But if the player has just been collecting things all over the town, it covers the whole screen until they have seen the popup,
/// unless they opened it with a button of the interface. After a popup has closed, the shield prevents that a click that was meant for the
/// popup hits the building behind it.
/// </summary>
public sealed class DoubleClickShield : Component
{
    private const float DoubleClickSeconds = 0.25f, Size = 60;
    private const float SecondsWhileCollecting = 0.8f, SizeWhileCollecting = 10_000;
    private const float SecondsAfterClosing = 0.5f;

    private readonly RestartableRoutine _hideRoutine;
    private float _seconds;

    /// <summary>Adds the shield in front of everything that the screen already contains.</summary>
    public DoubleClickShield(SceneObject screen)
    {
        _hideRoutine = new RestartableRoutine(this, HideAfterDelay);
        var shield = new SceneObject("Double clicks", new UIRect { SizeDelta = new Vector2(Size) }, screen) { IsActive = false };
        shield.Add(new Image { Colour = Colour.Clear, CatchesPointer = true });
        shield.Add(this);
    }

    private static Pointer Pointer => Application.Current.Events.LastPointer;

    /// <summary>Must be called when something has opened.</summary>
    public void Raise()
    {
        var isCollecting = CollectClickFilter.IsPlayerCollecting && Pointer.Press.Object?.GetInParents<Canvas>() != Object.GetInParents<Canvas>();
        RaiseAtPointer(isCollecting ? SizeWhileCollecting : Size, isCollecting ? SecondsWhileCollecting : DoubleClickSeconds);
    }

    /// <summary>
    /// Must be called before a popup closes. If it closes by itself, the shield covers its whole area, because the player may be about to
    /// click one of its buttons.
    /// </summary>
    public void ProtectClosingPopup(PopupFrame? window)
    {
        if (window == null || Application.Current.Events.IsHandling)
            RaiseAtPointer(Size, SecondsAfterClosing);
        else
            Raise(window.Object.Rect.GetWorldRect(), SecondsAfterClosing);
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
        Transform.WorldPosition = new Vector3(area.Centre, 0);
        Object.IsActive = true;
        _hideRoutine.StartRoutine(restartIfPlaying: true);
    }

    // Begins after the present frame, because the frame that creates a popup can take longer than a double click.
    private IEnumerator HideAfterDelay()
    {
        yield return null;
        yield return new WaitRealSeconds(_seconds);
        Object.IsActive = false;
    }
}
