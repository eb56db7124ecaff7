using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>
/// Creates the tracks of a <see cref="Tweener"/>. If the start value is null, the track begins with the present value. To animate another
/// property, add it here.
/// </summary>
public static partial class Tween
{
    /// <summary>Scales an object around its pivot.</summary>
    public static TweenerTrack<Vector2> Scale(float? from, float to) =>
        Scale(from is { } start ? new Vector2(start) : null, new Vector2(to));

    /// <summary>Scales an object around its pivot. A negative width mirrors it.</summary>
    public static TweenerTrack<Vector2> Scale(Vector2? from, Vector2 to) =>
        Vector<Transform>(from, to, static place => place.Scale, static (place, scale) => place.Scale = scale);

    /// <summary>Rotates an object, in degrees counter-clockwise.</summary>
    public static TweenerTrack<float> Rotation(float? from, float to) =>
        Number<Transform>(from, to, static place => place.Rotation, static (place, degrees) => place.Rotation = degrees);

    /// <summary>Moves an object away from its normal position, which stays the same for layouts and other code.</summary>
    public static TweenerTrack<Vector2> Shift(Vector2? from, Vector2 to) =>
        Vector<Transform>(from, to, static place => place.Shift, static (place, shift) => place.Shift = shift);

    /// <summary>Animates the opacity of an object and its children; 0 is invisible.</summary>
    public static TweenerTrack<float> Fade(float? from, float to) =>
        Number<SceneObject>(from, to, static node => GetGroup(node).Alpha, static (node, alpha) => GetGroup(node).Alpha = alpha);

    /// <summary>Animates the colour of an image or a text.</summary>
    public static TweenerTrack<Colour> Tint(Colour? from, Colour to) =>
        Shade<Graphic>(from, to, static graphic => graphic.Colour, static (graphic, colour) => graphic.Colour = colour);

    /// <summary>Animates the main colour of a button.</summary>
    public static TweenerTrack<Colour> Face(Colour? from, Colour to) =>
        Shade<ButtonGraphic>(from, to, static button => button.Face, static (button, colour) => button.Face = colour);

    /// <summary>Activates an object at the end of the track, or deactivates it at the beginning.</summary>
    public static TweenerTrack<bool> Active(bool? from, bool to) =>
        Switch<SceneObject>(from, to, static node => node.IsActive, static (node, isActive) => node.IsActive = isActive);

    private static CanvasGroup GetGroup(SceneObject node) => node.Get<CanvasGroup>() ?? node.Add(new CanvasGroup());

    private static PropertyTrack<TOwner, float> Number<TOwner>(float? from, float to, Func<TOwner, float> get, Action<TOwner, float> set)
        where TOwner : class => new(from, to, get, set, float.Lerp);

    private static PropertyTrack<TOwner, Vector2> Vector<TOwner>(Vector2? from, Vector2 to, Func<TOwner, Vector2> get, Action<TOwner, Vector2> set)
        where TOwner : class => new(from, to, get, set, Vector2.Lerp);

    private static PropertyTrack<TOwner, Colour> Shade<TOwner>(Colour? from, Colour to, Func<TOwner, Colour> get, Action<TOwner, Colour> set)
        where TOwner : class => new(from, to, get, set, Colour.Lerp);

    // While the value changes, the property is off.
    private static PropertyTrack<TOwner, bool> Switch<TOwner>(bool? from, bool to, Func<TOwner, bool> get, Action<TOwner, bool> set)
        where TOwner : class => new(from, to, get, set, static (from, to, way) => way >= 1 ? to : way <= 0 ? from : from && to);
}
