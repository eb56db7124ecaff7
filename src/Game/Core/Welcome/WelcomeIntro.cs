using System.Numerics;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.Core;

/// <summary>
/// The entry animation of the title screen: the name of the game moves up, then two characters and finally the buttons appear. A click or a
/// key press skips it.
/// </summary>
internal sealed class WelcomeIntro : Component, IPointerDown
{
    /// <summary>How far below its place the name of the game begins.</summary>
    public const float Lowering = 100;

    private const float Seconds = 3.5f, SecondsToAppear = 0.25f;

    private readonly List<(Tweener Entry, float Delay)> _waiting = [];
    private readonly Tweener _entry;

    public WelcomeIntro(SceneObject screen)
    {
        var (lighthouse, name) = (Picture(Resources.Pictures["lighthouse"], 220, 330), Picture(Resources.Pictures["ui-logo"], 975, 345));
        var (dot, hetty) = (Person("dot-welcome", 620).Living(), Person("hetty-proud", 620).Living());
        var stage = new TitleBackdrop(screen).Stage
            .Over(dot, 0, 1, 60)
            .Over(hetty, 1, 1, -60)
            .Over(lighthouse, 0.5f, 0, 0, 20)
            .Over(name, 0.5f, 0, 0, 210);
        stage.Object.Parent!.Add(this);
        _entry = Object.Add(new Tweener(
            Enter(lighthouse, new Vector2(0, -Lowering), after: 0.6f),
            Enter(name, new Vector2(0, -Lowering), after: 0.8f),
            Enter(dot, new Vector2(-800, 0), after: 1.7f),
            Enter(hetty, new Vector2(800, 0), after: Seconds - 0.9f)));
        _entry.FinishedPlaying += _ => Appear();
        _entry.PlayFromStart();

        static TweenerTrackBase Enter(Component view, Vector2 from, float after) =>
            Tween.Shift(from, Vector2.Zero).On(view).After(after).Over(0.9f, Ease.BackOut);
    }

    /// <summary>Hides a view until the animation has ended.</summary>
    public void HideUntilFinished(SceneObject view, float delay = 0)
    {
        var entry = Object.Add(new Tweener(Tween.Active(false, true).On(view), Tween.Fade(0, 1).On(view).Over(SecondsToAppear)));
        entry.Reset();
        _waiting.Add((entry, delay));
    }

    void IPointerDown.OnPointerDown(Pointer pointer) => Skip();

    protected override void OnCreated() =>
        Listen<Action<InputEvent>>(OnKey, on => Application.Current.Events.KeyPressed += on, on => Application.Current.Events.KeyPressed -= on);

    // Ignores released keys, because the player may have started the program with a key.
    private void OnKey(InputEvent input)
    {
        if (input.Kind is InputKind.KeyDown)
            Skip();
    }

    private void Skip()
    {
        if (!_entry.IsPlaying)
            return;
        _entry.StopAndReset(resetToEnd: true);
        Appear();
    }

    private void Appear()
    {
        foreach (var (entry, delay) in _waiting)
            this.Invoke(entry.PlayFromStart, delay);
    }
}
