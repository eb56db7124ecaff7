using System.Numerics;
using Harborside.Game.CityLife;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>
/// A speech balloon beside a character on the island. It disappears after some seconds, or as soon as a popup opens, it hides something that
/// the player looks for or the speaker is below the screen.
/// </summary>
public sealed class CharacterSpeechBubble : Component
{
    private const float Width = 350, MinHeight = 62, TailHeight = 74, TailLength = 60;

    private readonly PopupManager _popupManager;
    private readonly BaseIslandView _island;
    private readonly Func<Vector2> _findMouth;
    private readonly Camera _camera;
    private readonly bool _isSpeakerLeft;
    private readonly Func<IEnumerable<Vector2>>? _findWanted;

    private CharacterSpeechBubble(
        PopupManager popupManager, BaseIslandView island, Func<Vector2> findMouth, Camera camera, bool isSpeakerLeft,
        Func<IEnumerable<Vector2>>? findWanted)
    {
        _popupManager = popupManager;
        _island = island;
        _findMouth = findMouth;
        _camera = camera;
        _isSpeakerLeft = isSpeakerLeft;
        _findWanted = findWanted;
    }

    /// <param name="speech">The previous balloon, which is replaced.</param>
    /// <param name="screen">The UI object to which the balloon is added.</param>
    /// <param name="findMouth">Returns the present position of the speaker, in world coordinates of the island.</param>
    /// <param name="text">The key of the text.</param>
    /// <param name="findWanted">Returns the positions that the balloon must not hide, in world coordinates of the island.</param>
    public static void Say(
        ref CharacterSpeechBubble? speech, SceneObject screen, PopupManager popupManager, BaseIslandView island, Func<Vector2> findMouth,
        string text, float seconds, Func<IEnumerable<Vector2>>? findWanted = null)
    {
        if (speech.Exists())
            speech.Object.Destroy();
        var camera = screen.GetInParents<Canvas>()!.Camera!;

        // The balloon points towards the middle of the screen, where it has more room.
        var isSpeakerLeft = island.ToInterface(findMouth(), camera).X < screen.Rect.GetWorldRect().Centre.X;
        var words = Build.Strong(text).Middle().Wrapped().Wide(Width);
        Placement.Of(words).MinHeight = MinHeight;
        var balloon = Build.Speech(words, isSpeakerLeft != TextDirection.IsRightToLeft);
        balloon.Object.Add(new SizeFitter { FitsWidth = true, FitsHeight = true });
        speech = balloon.Object.Add(new CharacterSpeechBubble(popupManager, island, findMouth, camera, isSpeakerLeft, findWanted));
        var tweener = balloon.Object.Add(new Tweener(Tween.Scale(0, 1).Over(0.22f, Ease.BackOut), Tween.Fade(1, 0).After(seconds).Over(0.3f))
        {
            PlayOnStart = true,
        });
        tweener.FinishedPlaying += _ => balloon.Object.Destroy();
        balloon.Object.SetParent(screen);
        speech.Follow();
    }

    protected override void OnLateUpdate()
    {
        Follow();
        if (Object.Exists() && _findWanted?.Invoke().Any(wanted => Object.Rect.GetWorldRect().Contains(_island.ToInterface(wanted, _camera))) == true)
            Object.Destroy();
    }

    private void Follow()
    {
        if (!_island.Exists() || _popupManager.IsShowingPopup)
        {
            Object.Destroy();
            return;
        }
        var rect = Object.Rect;
        rect.Pivot = new Vector2(_isSpeakerLeft ? 0 : 1, rect.Size.Y > 0 ? TailHeight / rect.Size.Y : 0);
        var place = _island.ToInterface(_findMouth(), _camera) + new Vector2(_isSpeakerLeft ? TailLength : -TailLength, 0);
        var bottom = Object.Parent!.Rect.GetWorldRect().Y;
        if (place.Y < bottom)
        {
            Object.Destroy();
            return;
        }

        // The balloon must not hide the lower bar, which shows what the player has to do.
        place.Y = MathF.Max(place.Y, bottom + CinematicHUD.BarHeight + Build.Tight + TailHeight);
        Transform.WorldPosition = new Vector3(place, Transform.WorldDepth);
    }
}
