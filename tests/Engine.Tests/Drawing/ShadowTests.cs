namespace Harborside.Engine.Tests;

/// <summary>The part of a shadow that its object hides isn't drawn. Checks that this is never visible.</summary>
[Collection("Window")]
public sealed class ShadowTests : IDisposable
{
    private const uint Grey = 0x80000000;

    private static readonly Dictionary<string, Action<SpriteRenderer>> Changes = new()
    {
        ["becomes translucent"] = caster => caster.Colour = Colour.White.WithAlpha(0.5f),
        ["is disabled"] = caster => caster.IsEnabled = false,
        ["has no sprite"] = caster => caster.Sprite = null,
        ["shows another sprite"] = caster => caster.Sprite = new Sprite(Texture.White),
        ["is behind the shadow"] = caster => caster.SortingLayer = SortingLayer.Background,
        ["has a translucent material"] = caster =>
            caster.Material = new Material(new Shader("Pale", "vec4 paint() { return texture(picture, texel) * 0.5; }")),
    };

    private readonly string _folder = Directory.CreateTempSubdirectory("shadows-").FullName;

    public static TheoryData<string> ChangesOfCaster => [.. Changes.Keys];

    [Theory]
    [MemberData(nameof(ChangesOfCaster))]
    public void Whole_shadow_is_drawn_as_soon_as_its_object_does_not_hide_it(string change)
    {
        var pictures = Pack();
        using var screen = new Offscreen { Camera = { Background = Colour.White } };
        var shadow = screen.AddSprite(pictures["house-shadow"], 50, 30);
        shadow.SortingLayer = SortingLayer.Shadows;
        shadow.Caster = shadow.Object.Add(new SpriteRenderer { Sprite = pictures["house"] });
        while (!pictures["house"].Texture.IsUploaded || !pictures["house-shadow"].Texture.IsUploaded)
            screen.Show();
        Assert.Equal(8, CountCorners());
        AssertSameWithoutCaster();

        Changes[change](shadow.Caster);

        AssertSameWithoutCaster();

        int CountCorners()
        {
            screen.Show();
            return screen.Camera.List.Vertices.Length - 4;
        }

        void AssertSameWithoutCaster()
        {
            var (caster, seen) = (shadow.Caster, screen.Show().Pixels.ToArray());
            shadow.Caster = null;
            Assert.Equal(screen.Show().Pixels.ToArray(), seen);
            shadow.Caster = caster;
        }
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    private PictureLibrary Pack()
    {
        var file = Path.Combine(_folder, "pictures.pack");
        var house = new PackedPicture { Name = "house", Width = 32, Height = 20, PivotX = 16, PivotY = 10 };
        // The visible part: to the left and to the right of the house.
        var shadow = new PackedPicture
        {
            Name = "house-shadow",
            Width = 60,
            Height = 20,
            PivotX = 30,
            PivotY = 10,
            VisibleStripsBesideCaster = [0, 20, 0, 20, 0, 20, 0, 20, 40, 60, 40, 60],
        };
        PicturePack.Write(file, [(house, Paint(house, 0xFF00FF00)), (shadow, Paint(shadow, Grey))]);
        return new PictureLibrary(file);
    }

    private static byte[] Paint(PackedPicture picture, uint colour)
    {
        var texture = new Texture(picture.Width, picture.Height);
        texture.Pixels.Fill(colour);
        return texture.ToPng();
    }
}
