using System.Numerics;

namespace Harborside.Engine.Tests;

/// <summary>Draws into an offscreen window and checks the visible pixels.</summary>
[Collection("Window")]
public sealed class PictureTests
{
    private const uint Red = 0xFF0000FF;
    private const uint Green = 0xFF00FF00;
    private const uint Blue = 0xFFFF0000;
    private const uint White = 0xFFFFFFFF;

    // Upper left red, upper right green, lower left blue, lower right white.
    private static readonly Sprite Corners = new(Texture.FromPixels(2, 2, [Red, Green, Blue, White], isSmooth: false))
    {
        PixelsPerUnit = 0.1f,
    };

    public static TheoryData<Shader, uint, uint> Paints => new()
    {
        { Shader.Plain, 0x804020, 0x804020 },
        { Shader.Greyscale, 0x804020, 0x4F4F4F },
        { Shader.GreyscaleTint, 0x804020, 0x4F0028 },
        { Shader.Light, 0x804020, 0x9F006B },
        { Shader.Recoloured, 0x804020, 0x408020 },
        { Shader.Additive, 0x804020, 0xC00050 },
    };

    [Fact]
    public void Sprites_are_upright_and_rotated_or_mirrored_about_their_pivot()
    {
        using var screen = new Offscreen();
        screen.AddSprite(Corners, 20, 30);
        screen.AddSprite(Corners, 50, 30).Transform.Scale = new Vector2(-1, 1);
        screen.AddSprite(Corners, 80, 30).Transform.Rotation = 90;

        var picture = screen.Show();

        Assert.Equal([0xFF0000u, 0x00FF00u, 0x0000FFu, 0xFFFFFFu], CornersAt(picture, 20));
        Assert.Equal([0x00FF00u, 0xFF0000u, 0xFFFFFFu, 0x0000FFu], CornersAt(picture, 50));
        Assert.Equal([0x00FF00u, 0xFFFFFFu, 0xFF0000u, 0x0000FFu], CornersAt(picture, 80));
        Assert.Equal(0x000000u, picture.At(35, 30));
    }

    [Fact]
    public void Disposed_texture_keeps_its_picture_while_something_draws_it()
    {
        using var screen = new Offscreen();
        var old = Texture.FromPixels(1, 1, [Red]);
        var sprite = screen.AddSprite(new Sprite(old) { PixelsPerUnit = 0.1f }, 20, 30);
        screen.Show();

        // The GPU memory of the old texture may be used for the new one.
        old.Dispose();
        sprite.Object.IsActive = false;
        screen.Show(frames: 2);
        screen.AddSprite(new Sprite(Texture.FromPixels(1, 1, [Green])) { PixelsPerUnit = 0.1f }, 50, 30);
        screen.Show();
        sprite.Object.IsActive = true;
        var picture = screen.Show();
        Assert.Equal([0xFF0000u, 0x00FF00u], [picture.At(20, 30), picture.At(50, 30)]);
    }

    [Fact]
    public void Mirrored_sprite_shows_its_mirrored_picture_instead()
    {
        using var screen = new Offscreen();
        var sprite = new Sprite(Texture.White, new Rect(0, 0, 1, 1)) { PixelsPerUnit = 0.1f, Pivot = Vector2.Zero, Mirrored = Corners };
        screen.AddSprite(sprite, 50, 30).Transform.Scale = new Vector2(-1, 1);

        Assert.Equal([0xFF0000u, 0x00FF00u, 0x0000FFu, 0xFFFFFFu], CornersAt(screen.Show(), 50));
    }

    [Theory]
    [MemberData(nameof(Paints))]
    public void Shaders_calculate_the_expected_colours(Shader shader, uint texture, uint seen)
    {
        using var screen = new Offscreen();
        screen.Camera.Background = Colour.Hex(0x400040);
        var material = new Material(shader) { RedChannel = new(0, 1, 0), GreenChannel = new(0, 0, 0), BlueChannel = new(1, 1, 1) };
        var pixel = Texture.FromPixels(1, 1, [Colour.Hex(texture).ToRgba()]);
        var renderer = screen.AddSprite(new Sprite(pixel) { PixelsPerUnit = 0.1f }, 50, 30);
        renderer.Material = material;
        renderer.Colour = shader == Shader.Plain || shader == Shader.Recoloured ? Colour.White : new Colour(1, 0, 0.5f);

        Assert.Equal($"{seen:X6}", $"{screen.Show().At(50, 30):X6}");
    }

    [Fact]
    public void Masks_clip_graphics_and_round_their_corners()
    {
        using var screen = new Offscreen();
        screen.Root.Add(new Masked(new ClipArea(new Rect(10, 10, 30, 40))));
        screen.Root.Add(new Masked(new ClipArea(new Rect(50, 10, 40, 40)) { Radius = 20 }));

        var picture = screen.Show();

        Assert.Equal([0xFFFFFFu, 0xFFFFFFu], [picture.At(10, 10), picture.At(39, 49)]);
        Assert.Equal([0x000000u, 0x000000u], [picture.At(9, 30), picture.At(40, 30)]);
        Assert.Equal([0xFFFFFFu, 0xFFFFFFu], [picture.At(51, 30), picture.At(70, 48)]);
        Assert.Equal([0x000000u, 0x000000u], [picture.At(52, 12), picture.At(87, 47)]);
    }

    [Fact]
    public void Mask_that_another_mask_cuts_off_keeps_its_other_corners_round()
    {
        using var screen = new Offscreen();
        screen.Root.Add(new Masked(new ClipArea(new Rect(10, 20, 40, 30)) { Shape = new Rect(10, 10, 40, 40), Radius = 20 }));

        var picture = screen.Show();

        Assert.Equal([0x000000u, 0x000000u], [picture.At(12, 47), picture.At(30, 18)]);
        Assert.Equal([0xFFFFFFu, 0xFFFFFFu], [picture.At(30, 48), picture.At(30, 21)]);
    }

    [Fact]
    public void Masks_can_fade_out_at_their_sides()
    {
        using var screen = new Offscreen();
        screen.Root.Add(new Masked(new ClipArea(new Rect(10, 10, 80, 40)) { Fade = new Vector2(0, 40) }));

        var picture = screen.Show();

        Assert.Equal(0xFFFFFFu, picture.At(10, 30));
        Assert.Equal(0xFFFFFFu, picture.At(49, 30));
        Assert.InRange(picture.At(70, 30) & 0xFF, 0x78u, 0x88u);
        Assert.InRange(picture.At(88, 30) & 0xFF, 0u, 0x10u);
    }

    [Fact]
    public void Mesh_is_drawn_with_the_values_and_textures_of_its_material()
    {
        using var screen = new Offscreen();
        // Each half of the mesh gets the colour of one pixel of the table, darkened by a number.
        var table = Texture.FromPixels(2, 1, [Red, Blue], isSmooth: false);
        var material = new Material(new Shader("Table", """
            uniform sampler2DArray _ColorsTex;
            uniform vec4 _Light;
            vec4 paint() { return vec4(texture(_ColorsTex, vec3(texel.x, 0, 0)).rgb * _Light.x, 1); }
            """));
        material.Set("_ColorsTex", table);
        material.Set("_Light", 0.2f);
        var renderer = new SceneObject("Mesh", screen.Root).Add(new MeshRenderer { Material = material });
        Vertex[] corners =
        [
            new(new Vector2(0, 20), Vector2.UnitY, White), new(new Vector2(40, 0), Vector2.UnitX, White), new(Vector2.Zero, default, White),
        ];
        renderer.SetMesh(corners, [0, 1, 2]);
        renderer.Transform.Position = new Vector3(30, 10, 0);

        var picture = screen.Show();
        Assert.Equal([0x330000u, 0x000033u, 0x000000u], [picture.At(35, 12), picture.At(55, 12), picture.At(60, 25)]);

        (table.Pixels[0], table.Pixels[1]) = (White, White);
        table.Change(0, 0, 1, 1);
        picture = screen.Show();
        Assert.Equal([0x333333u, 0x000033u], [picture.At(35, 12), picture.At(55, 12)]);
    }

    [Fact]
    public void Broken_shader_is_logged_and_its_sprites_are_pink()
    {
        using var screen = new Offscreen();
        var errors = new List<string>();
        void OnLogged(LogEntry entry) => errors.AddRange(entry.Text.StartsWith("[Shader]") ? [entry.Text] : []);
        Log.Logged += OnLogged;
        screen.AddSprite(Corners, 50, 30).Material = new Material(new Shader("Waves", "vec4 paint() { return wave; }"));

        var picture = screen.Show(frames: 2);

        Log.Logged -= OnLogged;
        Assert.Equal(0xFF00FFu, picture.At(50, 30));
        Assert.StartsWith("[Shader] Waves doesn't compile", Assert.Single(errors));
    }

    private static uint[] CornersAt(Texture picture, int x) =>
        [picture.At(x - 5, 35), picture.At(x + 5, 35), picture.At(x - 5, 25), picture.At(x + 5, 25)];

    private sealed class Masked(ClipArea clip) : Renderer
    {
        private readonly Vertex[] _mesh =
        [
            new(new Vector2(0, 0), default, uint.MaxValue), new(new Vector2(0, 60), default, uint.MaxValue),
            new(new Vector2(100, 60), default, uint.MaxValue), new(new Vector2(100, 0), default, uint.MaxValue),
        ];

        protected override Rect Build() => new(0, 0, 100, 60);

        protected internal override void Draw(DrawList list) => list.Add(Key, Texture.White, Material, clip, _mesh);
    }
}
