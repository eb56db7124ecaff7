using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>
/// A catalogue of tracks for properties that few animations change: new animations choose from it. Those for frequent ones, such as Fade and Scale, are in
/// the main file.
/// </summary>
public static partial class Tween
{
    /// <summary>Moves a UI object relative to its anchors. In layouts, use <see cref="Shift"/>.</summary>
    public static TweenerTrack<Vector2> AnchoredPosition(Vector2? from, Vector2 to) =>
        Vector<UIRect>(from, to, static rect => rect.AnchoredPosition, static (rect, point) => rect.AnchoredPosition = point);

    public static TweenerTrack<float> AnchoredPositionX(float? from, float to) => Number<UIRect>(
        from, to, static rect => rect.AnchoredPosition.X, static (rect, x) => rect.AnchoredPosition = rect.AnchoredPosition with { X = x });

    public static TweenerTrack<float> AnchoredPositionY(float? from, float to) => Number<UIRect>(
        from, to, static rect => rect.AnchoredPosition.Y, static (rect, y) => rect.AnchoredPosition = rect.AnchoredPosition with { Y = y });

    public static TweenerTrack<float> Width(float? from, float to) =>
        Number<UIRect>(from, to, static rect => rect.Size.X, static (rect, width) => rect.Size = rect.Size with { X = width });

    public static TweenerTrack<float> Height(float? from, float to) =>
        Number<UIRect>(from, to, static rect => rect.Size.Y, static (rect, height) => rect.Size = rect.Size with { Y = height });

    /// <summary>Moves an object in the world.</summary>
    public static TweenerTrack<Vector3> Position(Vector3? from, Vector3 to) => WorldPosition(from, to, Vector3.Lerp);

    /// <summary>Moves an object to another one, even if that one moves. A <see cref="FlightTrack"/> does so in an arc.</summary>
    public static TweenerTrack<Vector3> Position(Vector3? from, Transform to) =>
        WorldPosition(from, default, (start, _, way) => Vector3.Lerp(start, to.WorldPosition, way));

    /// <summary>Moves an object between two others, even if these move.</summary>
    public static TweenerTrack<Vector3> Position(Transform from, Transform to) =>
        WorldPosition(null, default, (_, _, way) => Vector3.Lerp(from.WorldPosition, to.WorldPosition, way));

    public static TweenerTrack<float> PositionX(float? from, float to) => PositionX(from, to, float.Lerp);

    public static TweenerTrack<float> PositionX(float? from, Transform to) =>
        PositionX(from, 0, (start, _, way) => float.Lerp(start, to.WorldPosition.X, way));

    public static TweenerTrack<float> PositionY(float? from, float to) => PositionY(from, to, float.Lerp);

    public static TweenerTrack<float> PositionY(float? from, Transform to) =>
        PositionY(from, 0, (start, _, way) => float.Lerp(start, to.WorldPosition.Y, way));

    /// <summary>Changes the depth of an object in the world.</summary>
    public static TweenerTrack<float> PositionZ(float? from, float to) => Number<Transform>(
        from, to, static place => place.WorldDepth, static (place, z) => place.WorldPosition = place.WorldPosition with { Z = z });

    public static TweenerTrack<float> PositionZ(float? from, Transform to) => new PropertyTrack<Transform, float>(
        from, 0, static place => place.WorldDepth, static (place, z) => place.WorldPosition = place.WorldPosition with { Z = z },
        (start, _, way) => float.Lerp(start, to.WorldDepth, way));

    /// <summary>Moves an object relative to its parent.</summary>
    public static TweenerTrack<Vector3> LocalPosition(Vector3? from, Vector3 to) => new PropertyTrack<Transform, Vector3>(
        from, to, static place => place.Position, static (place, point) => place.Position = point, Vector3.Lerp);

    public static TweenerTrack<float> LocalPositionX(float? from, float to) =>
        Number<Transform>(from, to, static place => place.Position.X, static (place, x) => place.Position = place.Position with { X = x });

    public static TweenerTrack<float> LocalPositionY(float? from, float to) =>
        Number<Transform>(from, to, static place => place.Position.Y, static (place, y) => place.Position = place.Position with { Y = y });

    public static TweenerTrack<float> ScaleX(float? from, float to) =>
        Number<Transform>(from, to, static place => place.Scale.X, static (place, x) => place.Scale = place.Scale with { X = x });

    public static TweenerTrack<float> ScaleY(float? from, float to) =>
        Number<Transform>(from, to, static place => place.Scale.Y, static (place, y) => place.Scale = place.Scale with { Y = y });

    /// <summary>Animates the opacity of an image or a text, but not of its children.</summary>
    public static TweenerTrack<float> Alpha(float? from, float to) =>
        Number<Graphic>(from, to, static graphic => graphic.Colour.A, static (graphic, alpha) => graphic.Colour = graphic.Colour.WithAlpha(alpha));

    /// <summary>Animates the colour of a picture in the world.</summary>
    public static TweenerTrack<Colour> SpriteColour(Colour? from, Colour to) =>
        Shade<SpriteRenderer>(from, to, static picture => picture.Colour, static (picture, colour) => picture.Colour = colour);

    /// <summary>Animates the opacity of a picture in the world.</summary>
    public static TweenerTrack<float> SpriteAlpha(float? from, float to) => Number<SpriteRenderer>(
        from, to, static picture => picture.Colour.A, static (picture, alpha) => picture.Colour = picture.Colour.WithAlpha(alpha));

    /// <summary>Animates the colour of a text's outline.</summary>
    public static TweenerTrack<Colour> OutlineColour(Colour? from, Colour to) => Shade<Label>(
        from, to, static text => text.Look.OutlineColour, static (text, colour) => text.Look = text.Look with { OutlineColour = colour });

    public static TweenerTrack<float> OutlineAlpha(float? from, float to) => Number<Label>(
        from,
        to,
        static text => text.Look.OutlineColour.A,
        static (text, alpha) => text.Look = text.Look with { OutlineColour = text.Look.OutlineColour.WithAlpha(alpha) });

    /// <summary>Animates the colour of a text's shadow.</summary>
    public static TweenerTrack<Colour> ShadowColour(Colour? from, Colour to) => Shade<Label>(
        from, to, static text => text.Look.ShadowColour, static (text, colour) => text.Look = text.Look with { ShadowColour = colour });

    public static TweenerTrack<float> ShadowAlpha(float? from, float to) => Number<Label>(
        from,
        to,
        static text => text.Look.ShadowColour.A,
        static (text, alpha) => text.Look = text.Look with { ShadowColour = text.Look.ShadowColour.WithAlpha(alpha) });

    /// <summary>Animates how much of an image is visible, from the bottom upwards.</summary>
    public static TweenerTrack<float> Fill(float? from, float to) =>
        Number<Image>(from, to, static image => image.FillAmount, static (image, share) => image.FillAmount = share);

    /// <summary>Lets the player use a view from the end of the track on, or only until its beginning.</summary>
    public static TweenerTrack<bool> Interactable(bool? from, bool to) =>
        Switch<SceneObject>(from, to, static node => GetGroup(node).IsInteractable, static (node, isOn) => GetGroup(node).IsInteractable = isOn);

    /// <summary>Enables a component at the end of the track, or disables it at the beginning.</summary>
    public static TweenerTrack<bool> Enabled<T>(bool? from, bool to)
        where T : Component =>
        Switch<T>(from, to, static component => component.IsEnabled, static (component, isOn) => component.IsEnabled = isOn);

    public static TweenerTrack<float> PreferredWidth(float? from, float to) =>
        Number<LayoutElement>(from, to, static element => element.PreferredWidth, static (element, width) => element.PreferredWidth = width);

    public static TweenerTrack<float> PreferredHeight(float? from, float to) =>
        Number<LayoutElement>(from, to, static element => element.PreferredHeight, static (element, height) => element.PreferredHeight = height);

    /// <summary>Animates half of the height that a camera shows.</summary>
    public static TweenerTrack<float> CameraSize(float? from, float to) =>
        Number<Camera>(from, to, static camera => camera.HalfHeight, static (camera, height) => camera.HalfHeight = height);

    /// <summary>Animates how many particles appear per second.</summary>
    public static TweenerTrack<float> EmissionRate(float? from, float to) =>
        Number<ParticleSystem>(from, to, static system => system.Rate, static (system, rate) => system.Rate = rate);

    /// <summary>Starts a particle effect at the end of the track, or stops it at the beginning.</summary>
    public static TweenerTrack<bool> Particles(bool? from, bool to) =>
        Switch<ParticleSystem>(from, to, static system => system.IsPlaying, static (system, isOn) =>
        {
            if (isOn)
                system.Play();
            else
                system.Stop();
        });

    /// <summary>Animates the speed of a frame animation, in frames per second.</summary>
    public static TweenerTrack<float> FrameRate(float? from, float to) =>
        Number<AnimatedSpriteBase>(from, to, static animation => animation.Definition.FPS, static (animation, fps) => animation.SetFPS(fps));

    /// <summary>Replaces the picture of an image at the end of the track. Playing backwards doesn't bring the old one back.</summary>
    public static TweenerTrackBase ImageSprite(Sprite to) => new EndTrack(node => node.Get<Image>()!.Sprite = to);

    /// <summary>Replaces a picture in the world at the end of the track. Playing backwards doesn't bring the old one back.</summary>
    public static TweenerTrackBase RendererSprite(Sprite to) => new EndTrack(node => node.Get<SpriteRenderer>()!.Sprite = to);

    /// <summary>Removes the trail of an object at the end of the track.</summary>
    public static TweenerTrackBase ClearTrail() => new EndTrack(static node => node.Get<TrailRenderer>()!.Clear());

    /// <summary>Only makes the whole animation last at least this long.</summary>
    public static TweenerTrackBase Delay(float seconds) => new EndTrack(static _ => { }).Over(seconds);

    private static PropertyTrack<Transform, Vector3> WorldPosition(Vector3? from, Vector3 to, Func<Vector3, Vector3, float, Vector3> blend) =>
        new(from, to, static place => place.WorldPosition, static (place, point) => place.WorldPosition = point, blend);

    private static PropertyTrack<Transform, float> PositionX(float? from, float to, Func<float, float, float, float> blend) => new(
        from, to, static place => place.WorldPosition.X, static (place, x) => place.WorldPosition = place.WorldPosition with { X = x }, blend);

    private static PropertyTrack<Transform, float> PositionY(float? from, float to, Func<float, float, float, float> blend) => new(
        from, to, static place => place.WorldPosition.Y, static (place, y) => place.WorldPosition = place.WorldPosition with { Y = y }, blend);

    /// <summary>Does something when the track has ended.</summary>
    private sealed class EndTrack(Action<SceneObject> act) : TweenerTrackBase
    {
        protected override void ReadStart(SceneObject node)
        {
        }

        protected override void Show(SceneObject node, float way)
        {
            if (way >= 1)
                act(node);
        }
    }
}
