using System.Numerics;
using Harborside.Game.Backend;
using Harborside.Game.CityLife;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>A player's avatar: a face in front of an island, in a white frame. Hats may rise above the frame.</summary>
public sealed class AvatarView : ShapeGraphic, IAvatarView
{
    // In smaller avatars the landmark behind the face would be unrecognisable.
    private const float MinSizeWithLandmark = 200;
    private const int Points = 25;
    private const AvatarPortraitType Tessie = AvatarPortraitType.Avatar18;

    private AvatarPortraitType? _portrait = AvatarPortraitType.DummyAvatar;
    private AvatarBackgroundType _background;

    public AvatarView(float size) => new SceneObject("Avatar", new UIRect()).Add(this).Wide(size).High(size);

    /// <summary>Shows a player's avatar, or a placeholder while their profile isn't loaded.</summary>
    public void UpdateVisuals(ProfileData profile) => UpdateVisuals(
        profile.GetEnum(
            AvatarsModule.PortraitProfileKey,
            Friend.IsDummyFriend(profile.UserId) ? Tessie : profile.IsEmpty ? AvatarPortraitType.DummyAvatar : AvatarPortraitType.Avatar01),
        profile.GetEnum(AvatarsModule.BackgroundProfileKey, AvatarBackgroundType.Default));

    /// <param name="portrait">The face, or null to show only the background.</param>
    public void UpdateVisuals(AvatarPortraitType? portrait, AvatarBackgroundType background)
    {
        if ((portrait, background) == (_portrait, _background))
            return;
        (_portrait, _background) = (portrait, background);
        Change();
    }

    public void UpdatePortrait(AvatarPortraitType portrait) => UpdateVisuals(portrait, _background);

    public void UpdateBackground(AvatarBackgroundType background) => UpdateVisuals(_portrait, background);

    /// <summary>Shows the placeholder.</summary>
    public void SetDummyVisuals() => UpdateVisuals(AvatarPortraitType.DummyAvatar, AvatarBackgroundType.Default);

    protected override void Paint(in ShapeBrush brush, Rect room)
    {
        var side = MathF.Min(room.Width, room.Height);
        var area = new Rect(room.Centre.X - (side / 2), room.Centre.Y - (side / 2), side, side);
        var (frame, radius) = (area.Width * 0.05f, area.Width * 0.24f);
        var (inner, corner) = (area.Grow(-frame), radius - frame);
        var background = _portrait is { } portrait && !AvatarPortraitAssetCollection.HasFace(portrait)
            ? AvatarBackgroundAssetCollection.Unknown
            : AvatarBackgroundAssetCollection.GetAsset(_background);
        brush.Drop(area, radius, area.Width * 0.05f, 0.35f);
        brush.Fill(area, radius, background.Deep.Deep(0.45f));
        brush.Fill(area.Grow(-MathF.Max(1, frame * 0.2f)), radius, Colour.White, Colour.Hex(0xD6E6F6));
        brush.Fill(inner, corner, background.Light, background.Deep);
        PaintLand(brush, inner, corner, background);
        if (background.Landmark != "" && (_portrait == null || side >= MinSizeWithLandmark))
            PaintLandmark(brush, inner, Resources.Pictures[background.Landmark]);
        if (_portrait is { } shown)
            PaintFace(brush, inner, corner, AvatarPortraitAssetCollection.GetAsset(shown));
    }

    private static void PaintLand(in ShapeBrush brush, Rect inner, float corner, AvatarBackgroundSettings background)
    {
        Span<Vector2> upper = stackalloc Vector2[Points];
        Span<Vector2> lower = stackalloc Vector2[Points];
        for (var index = 0; index < Points; index++)
        {
            var way = (1 - MathF.Cos(MathF.PI * index / (Points - 1))) / 2;
            var x = inner.X + (inner.Width * way);
            upper[index] = new Vector2(x, inner.Y + (inner.Height * (0.30f + (0.045f * MathF.Cos((way * 5) - 1)))));
            lower[index] = new Vector2(x, GetBottom(x, inner, corner));
        }
        brush.Band(upper, lower, background.Land.Light(0.15f), background.Land.Deep(0.18f));
    }

    // With a face in front, the landmark stands further left, so that the face doesn't hide it.
    private void PaintLandmark(in ShapeBrush brush, Rect inner, Sprite sprite)
    {
        var (share, x, y) = _portrait == null ? (0.92f, 0.5f, 0.05f) : (0.80f, 0.20f, 0.14f);
        var size = sprite.Size * (inner.Width * share / MathF.Max(sprite.Size.X, sprite.Size.Y));
        var foot = inner.Min + (inner.Size * new Vector2(x, y));
        var cut = MathF.Max(0, (inner.X - foot.X + (size.X / 2)) / size.X);
        var area = new Rect(foot.X - (size.X / 2) + (cut * size.X), foot.Y, size.X * (1 - cut), size.Y);
        brush.Picture(sprite, area, Colour.White, new Rect(cut, 0, 1 - cut, 1));
    }

    /// <summary>Clips the picture at the sides and bottom of the frame, but not at the top, so that hats can rise above it.</summary>
    private static void PaintFace(in ShapeBrush brush, Rect inner, float corner, Sprite face)
    {
        Span<Vector2> upper = stackalloc Vector2[Points];
        Span<Vector2> lower = stackalloc Vector2[Points];
        var side = inner.Width * 1.06f;
        var area = new Rect(inner.Centre.X - (side / 2), inner.Y - 1, side, side);
        var (from, to) = (MathF.Max(inner.X, area.X), MathF.Min(inner.Right, area.Right));
        for (var index = 0; index < Points; index++)
        {
            var x = from + ((to - from) * (1 - MathF.Cos(MathF.PI * index / (Points - 1))) / 2);
            (upper[index], lower[index]) = (new Vector2(x, area.Top), new Vector2(x, GetBottom(x, inner, corner)));
        }
        brush.Band(upper, lower, face, area, Colour.White);
    }

    /// <summary>Returns the lower edge of the rounded rectangle at a horizontal position.</summary>
    private static float GetBottom(float x, Rect inner, float corner)
    {
        var into = MathF.Max(0, corner - MathF.Min(x - inner.X, inner.Right - x));
        return inner.Y + corner - MathF.Sqrt((corner * corner) - (into * into));
    }
}
