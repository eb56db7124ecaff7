using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Animations that many screens use, as tweeners or as tracks for larger ones.</summary>
public static class TweenPresets
{
    // In a long list only the first items are animated.
    private const int MaxDrops = 8;

    /// <summary>Makes the most important button grow and shrink slowly, after some seconds without a click.</summary>
    public static Tweener Breathe(this Component button) =>
        button.Object.Add(new Tweener(Tween.Scale(1, 1.03f).After(4).Over(0.9f, Ease.ThereAndBack)) { Loop = true, PlayOnStart = true });

    /// <summary>Makes a person breathe, so that the picture doesn't look like cardboard. The feet stay where they are.</summary>
    public static T Living<T>(this T person)
        where T : Component
    {
        person.Object.Add(
            new Tweener(Tween.Scale(Vector2.One, new Vector2(1, 1.012f)).Over(3.6f, Ease.ThereAndBack)) { Loop = true, PlayOnStart = true });
        return person;
    }

    /// <summary>
    /// Creates a short bounce for a counter that has received something. Start it with <see cref="Tweener.PlayFromStart"/>.
    /// </summary>
    public static Tweener Bounce(this Component counter) =>
        counter.Object.Add(new Tweener(Tween.Scale(1, 1.1f).Over(0.2f, Ease.ThereAndBack)));

    /// <summary>Creates a shake for a button that can't be used now. Start it with <see cref="Tweener.PlayFromStart"/>.</summary>
    public static Tweener Shake(this Component button) =>
        button.Object.Add(new Tweener([.. new[] { 9, -7, 5, -3 }.Select(static (distance, index) =>
            Tween.Shift(Vector2.Zero, new Vector2(distance, 0)).Over(0.07f, Ease.ThereAndBack).After(0.07f * index))]));

    /// <summary>Moves a reward slowly up and down.</summary>
    public static Tweener Float(this Component reward) =>
        reward.Object.Add(new Tweener(Tween.Shift(Vector2.Zero, new Vector2(0, 10)).Over(3.2f, Ease.ThereAndBack)) { Loop = true, PlayOnStart = true });

    /// <summary>Makes the rows or cards of a popup drop into place, one shortly after the other.</summary>
    public static IEnumerable<TweenerTrackBase> Dropping(IEnumerable<Component> views) =>
        views.Take(MaxDrops).Select(static (view, index) =>
            Tween.Shift(new Vector2(0, 12), Vector2.Zero).On(view).After(0.02f * index).Over(0.14f, Ease.Out));

    /// <summary>Makes views pop up one after the other.</summary>
    public static IEnumerable<TweenerTrackBase> Popping(IEnumerable<Component> views) =>
        views.Select(static (view, index) => Tween.Scale(0, 1).On(view).After(0.08f * index).Over(0.25f, Ease.BackOut));
}
