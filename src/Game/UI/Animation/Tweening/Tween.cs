using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>
/// The tracks of a <see cref="Tweener"/>. Where the start is left open (null), it is whatever is found when the track begins.
/// Another kind of track is one more property here.
/// </summary>
public static class Tween
{
    private static readonly TweenedProperty<Transform, Vector2> ScaleProperty = new(
        static node => node.Transform, static place => place.Scale, static (place, scale) => place.Scale = scale, Vector2.Lerp);

    private static readonly TweenedProperty<Transform, float> RotationProperty = new(
        static node => node.Transform, static place => place.Rotation, static (place, degrees) => place.Rotation = degrees, float.Lerp);

    private static readonly TweenedProperty<Transform, Vector2> ShiftProperty = new(
        static node => node.Transform, static place => place.Shift, static (place, shift) => place.Shift = shift, Vector2.Lerp);

    private static readonly TweenedProperty<CanvasGroup, float> FadeProperty = new(
        static node => node.Get<CanvasGroup>() ?? node.Add(new CanvasGroup()),
        static group => group.Alpha,
        static (group, alpha) => group.Alpha = alpha,
        float.Lerp);

    private static readonly TweenedProperty<Graphic, Colour> ColourProperty = new(
        static node => node.Get<Graphic>()!,
        static graphic => graphic.Colour,
        static (graphic, colour) => graphic.Colour = colour,
        Colour.Lerp);

    private static readonly TweenedProperty<SceneObject, bool> ActiveProperty = new(
        static node => node, static node => node.IsActive, static (node, isActive) => node.IsActive = isActive, Switch);

    /// <summary>How large a thing is, seen from its pivot.</summary>
    public static TweenerTrack<Vector2> Scale(float? from, float to) =>
        Scale(from is { } start ? new Vector2(start) : null, new Vector2(to));

    /// <summary>A negative width mirrors.</summary>
    public static TweenerTrack<Vector2> Scale(Vector2? from, Vector2 to) => ScaleProperty.From(from, to);

    /// <summary>Degrees, counter-clockwise.</summary>
    public static TweenerTrack<float> Rotation(float? from, float to) => RotationProperty.From(from, to);

    /// <summary>How far a thing stands from its place. Layouts and those who ask for the place notice nothing.</summary>
    public static TweenerTrack<Vector2> Shift(Vector2? from, Vector2 to) => ShiftProperty.From(from, to);

    /// <summary>How clear a thing is with everything below it, 0 being invisible.</summary>
    public static TweenerTrack<float> Fade(float? from, float to) => FadeProperty.From(from, to);

    /// <summary>The colour of an image or a label.</summary>
    public static TweenerTrack<Colour> Tint(Colour? from, Colour to) => ColourProperty.From(from, to);

    /// <summary>Switches an object on when the track ends, or off when it begins.</summary>
    public static TweenerTrack<bool> Active(bool? from, bool to) => ActiveProperty.From(from, to);

    // Between on and off it is off.
    private static bool Switch(bool from, bool to, float way) => way >= 1 ? to : way <= 0 ? from : from && to;
}
