using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>
/// Creates the tracks of a <see cref="Tweener"/>. If the start value is null, the track begins with the present value. To animate another
/// property, add it here.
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

    /// <summary>Scales an object around its pivot.</summary>
    public static TweenerTrack<Vector2> Scale(float? from, float to) =>
        Scale(from is { } start ? new Vector2(start) : null, new Vector2(to));

    /// <summary>Scales an object around its pivot. A negative width mirrors it.</summary>
    public static TweenerTrack<Vector2> Scale(Vector2? from, Vector2 to) => ScaleProperty.From(from, to);

    /// <summary>Rotates an object, in degrees counter-clockwise.</summary>
    public static TweenerTrack<float> Rotation(float? from, float to) => RotationProperty.From(from, to);

    /// <summary>Moves an object away from its normal position, which stays the same for layouts and other code.</summary>
    public static TweenerTrack<Vector2> Shift(Vector2? from, Vector2 to) => ShiftProperty.From(from, to);

    /// <summary>Animates the opacity of an object and its children; 0 is invisible.</summary>
    public static TweenerTrack<float> Fade(float? from, float to) => FadeProperty.From(from, to);

    /// <summary>Animates the colour of an image or a text.</summary>
    public static TweenerTrack<Colour> Tint(Colour? from, Colour to) => ColourProperty.From(from, to);

    /// <summary>Activates an object at the end of the track, or deactivates it at the beginning.</summary>
    public static TweenerTrack<bool> Active(bool? from, bool to) => ActiveProperty.From(from, to);

    // While the value changes, the object is inactive.
    private static bool Switch(bool from, bool to, float way) => way >= 1 ? to : way <= 0 ? from : from && to;
}
