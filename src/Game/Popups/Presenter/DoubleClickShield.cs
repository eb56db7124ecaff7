using System.Collections;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>
/// Lies before a popup that has only just come: the second half of a double click belongs to what opened it, and must neither close it nor
/// answer or pay for anything.
/// </summary>
public sealed class DoubleClickShield : Component
{
    private const float DoubleClickSeconds = 0.25f;

    private readonly RestartableRoutine _standing;

    private DoubleClickShield() => _standing = new RestartableRoutine(this, Stand);

    /// <param name="popups">The place of all popups.</param>
    public static DoubleClickShield Create(SceneObject popups)
    {
        var screen = new SceneObject("Double clicks", new UIRect(), popups) { IsActive = false };
        screen.Rect.Fill();
        screen.Add(new Image { Colour = Colour.Clear, CatchesPointer = true });
        return screen.Add(new DoubleClickShield());
    }

    public void Raise()
    {
        Object.SiblingIndex = Object.Parent!.Children.Count;
        Object.IsActive = true;
        _standing.StartRoutine(restartIfPlaying: true);
    }

    // The frame that builds a popup can take longer than a double click.
    private IEnumerator Stand()
    {
        yield return null;
        yield return new WaitRealSeconds(DoubleClickSeconds);
        Object.IsActive = false;
    }
}
