using System.Numerics;
using Harborside.Game.Backend;
using Harborside.Game.CityLife;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>The portrait of a player: a face before one of the islands, in a white frame out of which hats may rise.</summary>
public sealed class AvatarView : ShapeGraphic, IAvatarView
{
    // Behind smaller faces it would only be a blot.
    private const float LeastSizeWithLandmark = 200;
    private const int Points = 25;
    private const AvatarPortraitType Tessie = (AvatarPortraitType)18;

    // By the number of the portrait, beginning with 1.
    private static readonly string[] Names =
    [
        "ruby", "walter", "zuri", "finn", "amina", "harpreet", "gustave", "rosa", "edith", "spike", "tom", "captain", "boris", "mei", "nigel", "kai",
        "olaf", "heidi", "leilani", "okafor", "ace", "camille", "blaze", "morgan", "inspector", "marcus", "nana", "lucia", "professor", "pip", "dusty",
        "grad", "skye", "diego", "jolly", "queen",
    ];

    // By the number of the background.
    private static readonly Ground[] Grounds =
    [
        new("lighthouse", Colour.Hex(0xB4F0FF), Colour.Hex(0x2F9BE6), Colour.Hex(0x8FD64A)),
        new("flagship", Colour.Hex(0xFFE0A8), Colour.Hex(0xFF7F6A), Colour.Hex(0xFFDDA0)),
        new("greatNoon", Colour.Hex(0xF0D4FF), Colour.Hex(0x9560DC), Colour.Hex(0xF6D9B4)),
        new("greatKettle", Colour.Hex(0xFFE08A), Colour.Hex(0xE9782A), Colour.Hex(0x8A7488)),
        new("unfinishedJumper", Colour.Hex(0xA4D4FF), Colour.Hex(0x3A5CB4), Colour.Hex(0xF2F8FF)),
    ];

    private static readonly Ground Nowhere = new("", Colour.Hex(0xD3DFEE), Colour.Hex(0x8CA2C0), Colour.Hex(0xB4C4DA));

    private AvatarPortraitType? _portrait = AvatarPortraitType.DummyAvatar;
    private AvatarBackgroundType _background;

    public AvatarView(float size) => new SceneObject("Avatar", new UIRect()).Add(this).Wide(size).High(size);

    public static Sprite GetFace(AvatarPortraitType portrait) => Resources.Pictures[$"avatar-{GetName(portrait) ?? "none"}"];

    /// <summary>Somebody without a face is somebody about whom nothing is known yet.</summary>
    public void Show(ProfileData profile) => Show(
        profile.GetEnum(AvatarsModule.PortraitProfileKey, Friend.IsDummyFriend(profile.UserId) ? Tessie : AvatarPortraitType.DummyAvatar),
        profile.GetEnum(AvatarsModule.BackgroundProfileKey, AvatarBackgroundType.Default));

    /// <param name="portrait">Without one only the island is seen.</param>
    public void Show(AvatarPortraitType? portrait, AvatarBackgroundType background)
    {
        if ((portrait, background) == (_portrait, _background))
            return;
        (_portrait, _background) = (portrait, background);
        Change();
    }

    protected override void Paint(in ShapeBrush brush, Rect room)
    {
        var side = MathF.Min(room.Width, room.Height);
        var area = new Rect(room.Centre.X - (side / 2), room.Centre.Y - (side / 2), side, side);
        var (frame, radius) = (area.Width * 0.05f, area.Width * 0.24f);
        var (inner, corner) = (area.Grow(-frame), radius - frame);
        var name = _portrait is { } portrait ? GetName(portrait) : null;
        var ground = _portrait != null && name == null ? Nowhere : Grounds.ElementAtOrDefault((int)_background) ?? Grounds[0];
        brush.Drop(area, radius, area.Width * 0.05f, 0.35f);
        brush.Fill(area, radius, ground.Deep.Deep(0.45f));
        brush.Fill(area.Grow(-MathF.Max(1, frame * 0.2f)), radius, Colour.White, Colour.Hex(0xD6E6F6));
        brush.Fill(inner, corner, ground.Light, ground.Deep);
        PaintLand(brush, inner, corner, ground);
        if (ground.Landmark != "" && (_portrait == null || side >= LeastSizeWithLandmark))
            PaintLandmark(brush, inner, Resources.Pictures[ground.Landmark]);
        if (_portrait is { } shown)
            PaintFace(brush, inner, corner, GetFace(shown));
    }

    private static string? GetName(AvatarPortraitType portrait) => Names.ElementAtOrDefault((int)portrait - 1);

    private static void PaintLand(in ShapeBrush brush, Rect inner, float corner, Ground ground)
    {
        Span<Vector2> upper = stackalloc Vector2[Points];
        Span<Vector2> lower = stackalloc Vector2[Points];
        for (var index = 0; index < Points; index++)
        {
            var way = (1 - MathF.Cos(MathF.PI * index / (Points - 1))) / 2;
            var x = inner.X + (inner.Width * way);
            upper[index] = new Vector2(x, inner.Y + (inner.Height * (0.30f + (0.045f * MathF.Cos((way * 5) - 1)))));
            lower[index] = new Vector2(x, GetFoot(x, inner, corner));
        }
        brush.Band(upper, lower, ground.Land.Light(0.15f), ground.Land.Deep(0.18f));
    }

    // Beside a face it stands at the left, where it is seen.
    private void PaintLandmark(in ShapeBrush brush, Rect inner, Sprite sprite)
    {
        var (share, x, y) = _portrait == null ? (0.92f, 0.5f, 0.05f) : (0.80f, 0.20f, 0.14f);
        var size = sprite.Size * (inner.Width * share / MathF.Max(sprite.Size.X, sprite.Size.Y));
        var foot = inner.Min + (inner.Size * new Vector2(x, y));
        var cut = MathF.Max(0, (inner.X - foot.X + (size.X / 2)) / size.X);
        var area = new Rect(foot.X - (size.X / 2) + (cut * size.X), foot.Y, size.X * (1 - cut), size.Y);
        brush.Picture(sprite, area, Colour.White, new Rect(cut, 0, 1 - cut, 1));
    }

    /// <summary>Shoulders end at the frame, the head doesn't.</summary>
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
            (upper[index], lower[index]) = (new Vector2(x, area.Top), new Vector2(x, GetFoot(x, inner, corner)));
        }
        brush.Band(upper, lower, face, area, Colour.White);
    }

    /// <summary>How low a picture may reach between round corners.</summary>
    private static float GetFoot(float x, Rect inner, float corner)
    {
        var into = MathF.Max(0, corner - MathF.Min(x - inner.X, inner.Right - x));
        return inner.Y + corner - MathF.Sqrt((corner * corner) - (into * into));
    }

    /// <summary>One of the islands, as far as it is seen behind a face.</summary>
    private sealed record Ground(string Landmark, Colour Light, Colour Deep, Colour Land);
}
