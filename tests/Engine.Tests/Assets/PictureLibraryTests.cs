/*
 * Checks that pictures written to a pack come back with their data, and that a missing, damaged or
 * replaced pack does no harm. The tests describe pictures with a few bytes as content, write them
 * with Pack, and ask the library it returns for sprites, frames or marks. The bytes needn't be a
 * real image, because the tests compare them as they are or only look at the data of the index.
 * All packs of a test are written to the same path.
 */
using System.Numerics;

namespace Harborside.Engine.Tests;

public sealed class PictureLibraryTests : IDisposable
{
    /// <summary>
    /// The test framework creates a new instance for each test, so each has its own folder, which
    /// Dispose deletes.
    /// </summary>
    private readonly string _file = Path.Combine(Directory.CreateTempSubdirectory("pack-").FullName, "pictures.pack");

    [Fact]
    public void Packed_picture_keeps_its_scale_marks_and_clickable_area()
    {
        var house = new PackedPicture
        {
            Name = "house",
            Width = 40,
            Height = 80,
            PixelsPerUnit = 2,
            PivotX = 10,
            PivotY = 20,
            ClickableArea = [0, 1, 5, 6, 7, 8],
            Marks = [new("smoke", 5, 60, 0xFF8000)],
        };
        // The content is arbitrary, as this test reads only what the index says.
        var library = Pack((house, [1, 2, 3]));

        var sprite = library["house"];

        // Pixels are divided by PixelsPerUnit: 40 x 80 pixels become 20 x 40 units, and the pivot
        // (10, 20) puts the corner at (-5, -10).
        Assert.Equal(new Rect(-5, -10, 20, 40), sprite.Bounds);
        Assert.Equal([new PictureMark("smoke", 5, 60, 0xFF8000)], library.GetMarks("house"));
        // The flat list of numbers is read in pairs of x and y.
        Assert.Equal([new Vector2(0, 1), new Vector2(5, 6), new Vector2(7, 8)], library.GetClickableArea("house"));
    }

    [Fact]
    public void Frames_of_an_animation_have_one_source_and_are_loaded_together()
    {
        var library = Pack((new() { Name = "walk", Width = 10, Height = 20, Frames = 3 }, [1]));

        var textures = library.GetFrames("walk").Select(frame => frame.Texture).ToList();

        // Width is that of one frame, and the frames lie side by side, so the third begins at 2 *
        // 10 = 20.
        Assert.Equal([0, 10, 20], textures.Select(texture => texture.Origin!.Area.Left));
        Assert.Equal(textures, textures[0].Origin!.Source.Textures);
    }

    [Theory]
    [InlineData("house", "house-mirrored")]
    [InlineData("house-shadow", "house-mirrored-shadow")]
    public void Picture_finds_its_mirrored_version(string name, string mirrored)
    {
        var library = Pack((Square(name), [1]), (Square(mirrored), [2]));

        Assert.Same(library[mirrored], library[name].Mirrored);
    }

    [Fact]
    public void Pictures_with_equal_pixels_share_their_texture()
    {
        var library = Pack((Square("a"), [1, 2]), (Square("b"), [3, 4, 5]), (Square("c"), [1, 2]));

        Assert.Same(library["a"].Texture, library["c"].Texture);
        // The content of b has another length and lies between the equal ones, so a wrong offset
        // after sharing would show here.
        Assert.Equal([3, 4, 5], library["b"].Texture.Origin!.Source.Read().ToArray());
    }

    [Fact]
    public void Unknown_name_or_missing_pack_gives_a_placeholder()
    {
        Assert.True(Pack()["nobody"].Size.X > 0);
        Assert.True(new PictureLibrary(_file + ".none")["nobody"].Size.X > 0);
    }

    [Fact]
    public void Damaged_index_neither_stops_the_start_nor_allocates_much_memory()
    {
        // Only the file matters here. The second picture has an area and a mark, so that their
        // data is damaged as well.
        Pack((Square("a"), [1]), (Square("b") with { ClickableArea = [1, 2], Marks = [new("smoke", 5, 60, 0)] }, [2]));
        var whole = File.ReadAllBytes(_file);
        for (var place = 0; place < whole.Length; place++)
        {
            // Each value flips one bit: the lowest, the second highest or the highest of a byte.
            // Depending on the place, a number becomes slightly wrong, huge or negative.
            foreach (byte wrong in (byte[])[0x01, 0x40, 0x80])
            {
                byte[] damaged = [.. whole];
                damaged[place] ^= wrong;

                // The library keeps its file open, and Windows doesn't change such a file.
                var file = $"{_file}-{place}-{wrong}";
                File.WriteAllBytes(file, damaged);
                // Counts only this thread, and from before the constructor, so that an array as
                // long as a damaged count claims would exceed the limit.
                var memory = GC.GetAllocatedBytesForCurrentThread();
                // The picture may have become a placeholder, so only its size is checked, not its
                // content.
                Assert.True(new PictureLibrary(file)["a"].Size.X > 0);
                Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - memory, 0, 50_000_000);
            }
        }
    }

    [Fact]
    public void Replacing_the_pack_while_the_game_runs_keeps_the_old_pictures()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows doesn't replace a file that is open");
        var library = Pack((Square("a"), [1, 2, 3]), (Square("b"), [4, 5]));

        // The new pack has other names and lengths. If the first library read the new file with
        // its old offsets, it would get wrong bytes.
        Pack((Square("new"), [6, 7, 8, 9]), (Square("b"), [10]));

        Assert.Equal([1, 2, 3], library["a"].Texture.Origin!.Source.Read().ToArray());
        Assert.Equal([4, 5], library["b"].Texture.Origin!.Source.Read().ToArray());
    }

    /// <summary>
    /// Deletes the whole folder, and with it the damaged copies beside the pack.
    /// </summary>
    public void Dispose() => Directory.Delete(Path.GetDirectoryName(_file)!, recursive: true);

    private static PackedPicture Square(string name) => new() { Name = name, Width = 8, Height = 8 };

    private PictureLibrary Pack(params (PackedPicture, byte[])[] pictures)
    {
        // A second call in the same test replaces the file that the first library still has open.
        PicturePack.Write(_file, pictures);
        return new PictureLibrary(_file);
    }
}
