using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>The motions that all screens share: tweeners that play them, or tracks for one that does more.</summary>
public static class TweenPresets
{
    // The rest of a long list is simply there.
    private const int MostDrops = 8;

    /// <summary>The one button that most players want breathes while they hesitate.</summary>
    public static Tweener Breathe(this Component button) =>
        button.Object.Add(new Tweener(Tween.Scale(1, 1.03f).After(4).Over(0.9f, Ease.ThereAndBack)) { Loop = true, PlayOnStart = true });

    /// <summary>What something has landed on gives a jump with every <see cref="Tweener.PlayFromStart"/>.</summary>
    public static Tweener Bounce(this Component counter) =>
        counter.Object.Add(new Tweener(Tween.Scale(1, 1.1f).Over(0.2f, Ease.ThereAndBack)));

    /// <summary>What can't be done now says no with every <see cref="Tweener.PlayFromStart"/>.</summary>
    public static Tweener Shake(this Component button) =>
        button.Object.Add(new Tweener([.. new[] { 9, -7, 5, -3 }.Select(static (distance, index) =>
            Tween.Shift(Vector2.Zero, new Vector2(distance, 0)).Over(0.07f, Ease.ThereAndBack).After(0.07f * index))]));

    /// <summary>Light turns behind what is celebrated.</summary>
    public static Tweener Turn(this Component light) =>
        light.Object.Add(new Tweener(Tween.Rotation(0, -360).Over(90, Ease.Linear)) { Loop = true, PlayOnStart = true });

    /// <summary>What is to be won floats in the air.</summary>
    public static Tweener Float(this Component prize) =>
        prize.Object.Add(new Tweener(Tween.Shift(Vector2.Zero, new Vector2(0, 10)).Over(3.2f, Ease.ThereAndBack)) { Loop = true, PlayOnStart = true });

    /// <summary>Rows and cards of a window drop into their places, one shortly after the other.</summary>
    public static IEnumerable<TweenerTrack> Dropping(IEnumerable<Component> views) =>
        views.Take(MostDrops).SelectMany(static (view, index) => (TweenerTrack[])
        [
            Tween.Shift(new Vector2(0, 12), Vector2.Zero).On(view).After(0.02f * index).Over(0.14f, Ease.Out),
            Tween.Fade(0, 1).On(view).After(0.02f * index).Over(0.14f, Ease.Out),
        ]);

    /// <summary>Whatever stands on a stage appears piece by piece.</summary>
    public static IEnumerable<TweenerTrack> Popping(IEnumerable<Component> views) =>
        views.Select(static (view, index) => Tween.Scale(0, 1).On(view).After(0.08f * index).Over(0.25f, Ease.BackOut));
}
