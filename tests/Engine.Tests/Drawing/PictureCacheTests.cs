/*
 * Tests how pictures get from files or packs into the texture atlas while frames are drawn, and
 * how the atlas makes room when it is full. A test usually creates sprites from PNG files in the
 * temporary folder, draws or awaits them in an Offscreen window, and runs frames through
 * ShowUntil, since loading takes an unknown number of them. Then it checks colours on the screen,
 * Texture.Layer, which is negative while a picture isn't in the atlas, and Texture.MipLevel. The
 * last two tests check LoadedPicture and AtlasPacker directly, without a window.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Harborside.Engine.Tests;

[Collection("Window")]
public sealed class PictureCacheTests : IDisposable
{
    /// <summary>
    /// xUnit creates an instance for each test, so each has its own folder, which Dispose deletes.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("pictures-").FullName;

    [Fact]
    public void Pictures_appear_soon_after_they_are_first_drawn()
    {
        // The left half is red over green, the right half blue: two pictures of one file.
        var page = new Texture(40, 20);
        // Pixels run row by row from the top with red in the lowest byte, so 0xFF0000FF is red and
        // 0xFFFF0000 blue. Pixel 400 is the first of row 10, where green begins.
        for (var pixel = 0; pixel < page.Pixels.Length; pixel++)
            page.Pixels[pixel] = pixel % 40 >= 20 ? 0xFFFF0000 : pixel < 400 ? 0xFF0000FF : 0xFF00FF00;
        var file = Path.Combine(_folder, "page.png");
        File.WriteAllBytes(file, page.ToPng());
        using var screen = new Offscreen();
        var source = new PictureSource(new ProgramFile(file));
        screen.AddSprite(new Sprite(source.Cut(new PixelArea(0, 0, 20, 20))), 30, 30);
        screen.AddSprite(new Sprite(source.Cut(new PixelArea(20, 0, 40, 20))), 70, 30);

        var picture = ShowUntil(screen, seen => seen.At(30, 30) != 0 && seen.At(70, 30) != 0);

        // A sprite of 20 by 20 at (30, 30) covers 20 to 40 both ways, so (21, 39) lies in its
        // upper left corner and (39, 20) in its lower right one.
        Assert.Equal([0xFF0000u, 0x00FF00u], [picture.At(21, 39), picture.At(39, 20)]);
        Assert.Equal([0x0000FFu, 0x0000FFu], [picture.At(60, 20), picture.At(79, 39)]);
        Assert.Equal([0x000000u, 0x000000u], [picture.At(19, 30), picture.At(81, 30)]);
    }

    [Fact]
    public void Broken_picture_is_logged_once_and_replaced_by_a_placeholder()
    {
        var file = Path.Combine(_folder, "broken.webp");
        File.WriteAllText(file, "no picture");
        var errors = new List<string>();
        // Entries without the prefix are dropped, so that the count below covers only messages
        // about pictures.
        void OnLogged(LogEntry entry) => errors.AddRange(entry.Text.StartsWith("[Pictures]") ? [entry.Text] : []);
        Log.Logged += OnLogged;
        using var screen = new Offscreen();
        screen.AddSprite(new Sprite(new PictureSource(new ProgramFile(file)).Cut(new PixelArea(0, 0, 40, 40))), 30, 30);

        var picture = ShowUntil(screen, seen => seen.At(12, 48) != 0);
        // These frames draw the broken picture again, so a second log entry would turn up here.
        screen.Show(frames: 5);

        // Removed before the assertions, so that a failing one doesn't leave the handler on an
        // event that outlives the test.
        Log.Logged -= OnLogged;
        Assert.Equal(0xFF00FFu, picture.At(12, 48));
        Assert.Contains(file, Assert.Single(errors));
    }

    [Fact]
    public void New_pictures_replace_those_that_were_not_drawn_for_longest()
    {
        using var screen = new Offscreen();
        var sprites = CreateLargeSprites(count: 50);
        var shown = screen.AddSprite(sprites[0], 50, 30);

        // The texture atlas has room for 28.
        foreach (var sprite in sprites)
        {
            shown.Sprite = sprite;
            Assert.Equal(0x00FF00u, ShowUntil(screen, _ => sprite.Texture.Layer >= 0).At(50, 30));
        }
        // The sprites were shown in order, so the last 28, numbers 22 to 49, are still in the
        // atlas and the first 22 had to go.
        Assert.Equal(Enumerable.Range(0, 22), Enumerable.Range(0, 50).Where(index => sprites[index].Texture.Layer < 0));

        // Pictures 0 and 1 were dropped above. Once the wait ends, a single frame must show
        // picture 0, without another round of loading.
        var wait = new WaitForPictures(sprites[..2]);
        ShowUntil(screen, _ => !wait.KeepWaiting);
        shown.Sprite = sprites[0];
        Assert.Equal(0x00FF00u, screen.Show().At(50, 30));
    }

    [Fact]
    public void Small_pictures_are_moved_to_make_room_for_large_ones()
    {
        using var screen = new Offscreen();
        // Each picture gets its own colour, number + 1 in the red byte, so that a mix-up after
        // moving is noticed. 190 still fits into that byte.
        var small = CreateSprites(count: 190, size: 200, number => 0xFF000000 | (uint)(number + 1));
        var wait = new WaitForPictures(small);
        ShowUntil(screen, _ => !wait.KeepWaiting);
        var pages = small[0].Texture.BackingTexture;
        screen.Show();
        screen.Application.PrepareToLeave();

        // The pictures that are still needed are scattered among the others.
        var needed = small.Where((_, number) => number % 5 == 0).ToList();
        wait = new WaitForPictures([.. needed, .. CreateLargeSprites(count: 2)]);
        ShowUntil(screen, _ => !wait.KeepWaiting);

        // Room was made within the same backing texture, not by changing to another one.
        Assert.Same(pages, needed[0].Texture.BackingTexture);
        var shown = screen.AddSprite(needed[0], 50, 30);
        foreach (var sprite in needed)
        {
            shown.Sprite = sprite;
            // At returns red in the highest of its three bytes, so picture 0 appears as 0x010000
            // and picture 189 as 0xBE0000.
            Assert.Equal((uint)(Array.IndexOf(small, sprite) + 1) << 16, screen.Show().At(50, 30));
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Full_atlas_finds_room_for_a_large_picture_between_small_copies_of_land(bool canCopyWithinTexture)
    {
        using var screen = new Offscreen();
        // The operator &= can only switch the ability off: true leaves what the device offers,
        // false forces the way that works without it.
        screen.Application.Window!.GraphicsDevice.CanCopyWithinTexture &= canCopyWithinTexture;
        // As many pictures as fit into the atlas, each as large as a small copy of land. Such copies then take the places of the pictures
        // that aren't needed again.
        var small = CreateSprites(count: 14 * 18 * 8, size: 128, _ => 0xFF0000FF);
        Fetch(small, scale: 1);
        // Every tenth picture is left out, 202 of 2016, which makes these the ones not needed for
        // longest.
        Fetch(small.Where((_, number) => number % 10 > 0), scale: 1);
        var land = CreateLargeSprites(count: small.Length / 10);
        // At a tenth, 1024 pixels take up 102 on the screen, so mip level 3 with 128 pixels
        // suffices, the size of the small pictures.
        Fetch(land, scale: 0.1f);
        foreach (var sprite in land)
            sprite.Texture.KeepsSmallCopy = true;
        // 2016 of all 2217 pictures are loaded: the atlas is still full, and each copy of land
        // took the place of one small picture.
        Assert.Equal(small.Length, small.Concat(land).Count(static sprite => sprite.Texture.IsUploaded));

        var large = CreateSprites(count: 1, size: 1000, _ => 0xFFFF0000)[0];
        var shown = screen.AddSprite(large, 50, 30);
        Assert.Equal(0x0000FFu, ShowUntil(screen, _ => large.Texture.IsUploaded).At(50, 30));
        // The large picture must not escape the lack of room by being loaded at a reduced size.
        Assert.Equal(0, large.Texture.MipLevel);

        // The camera now shows 600 units on 60 pixels, so the small copies of land suffice. Each
        // must appear in the very next frame, which proves that it outlasted the making of room.
        screen.Camera.HalfHeight = 300;
        foreach (var sprite in land)
        {
            shown.Sprite = sprite;
            Assert.Equal(0x00FF00u, screen.Show().At(50, 30));
        }

        void Fetch(IEnumerable<Sprite> sprites, float scale)
        {
            var wait = new WaitForPictures(sprites, scale);
            ShowUntil(screen, _ => !wait.KeepWaiting);
            screen.Show(frames: 2);
        }
    }

    [Fact]
    public void Picture_that_is_awaited_at_two_scales_is_loaded_for_the_larger_one()
    {
        using var screen = new Offscreen();
        var sprite = CreateLargeSprites(count: 1)[0];
        // The largest scale stands in the middle, so that taking just the first or the last one
        // would fail.
        var wait = new WaitForPictures([(sprite, 0.25f), (sprite, 1), (sprite, 0.5f)]);
        ShowUntil(screen, _ => !wait.KeepWaiting);
        Assert.Equal(0, sprite.Texture.MipLevel);
    }

    [Fact]
    public void Small_copy_of_land_stays_loaded_until_the_player_returns()
    {
        using var screen = new Offscreen();
        var sprites = CreateLargeSprites(count: 50);
        // Without this, picture 0 would be dropped while the 49 others are shown, because only 28
        // fit.
        sprites[0].Texture.KeepsSmallCopy = true;
        var shown = screen.AddSprite(sprites[0], 50, 30);
        foreach (var sprite in sprites)
        {
            shown.Sprite = sprite;
            ShowUntil(screen, _ => sprite.Texture.Layer >= 0);

            // The player may return at any time.
            Assert.True(sprites[0].Texture.Layer >= 0);
        }
        // Only the copy at an eighth of the size, 128 pixels, was kept.
        Assert.Equal(3, sprites[0].Texture.MipLevel);

        shown.Sprite = sprites[0];
        Assert.Equal(0x00FF00u, screen.Show().At(50, 30));
    }

    [Fact]
    public void Picture_is_loaded_as_a_small_copy_from_afar_and_at_full_size_from_near()
    {
        using var screen = new Offscreen();
        var sprite = CreateLargeSprites(count: 1)[0];
        screen.AddSprite(sprite, 50, 30);
        // Ten times the half height of 30 makes a unit a tenth of a pixel. The 1024 pixels shrink
        // to 102, for which level 3 with 128 is enough, while level 4 with 64 would be too coarse.
        screen.Camera.HalfHeight = 300;
        ShowUntil(screen, _ => sprite.Texture.Layer >= 0);
        Assert.Equal(3, sprite.Texture.MipLevel);

        screen.Camera.HalfHeight = 30;
        Assert.Equal(0x00FF00u, ShowUntil(screen, _ => sprite.Texture.MipLevel == 0).At(50, 30));

        // Drawn so small, the full-size picture would look jagged.
        screen.Camera.HalfHeight = 300;
        // The condition is the check itself: ShowUntil fails if the level doesn't return to 3 in
        // time.
        ShowUntil(screen, _ => sprite.Texture.MipLevel == 3);
    }

    [Fact]
    public void Small_copy_in_the_pack_is_shown_from_afar_at_the_same_position()
    {
        // The two differ in colour, so the screen tells which of them was loaded: green for the
        // whole picture, red for the copy.
        var (whole, small) = (new Texture(1024, 1024), new Texture(256, 256));
        whole.Pixels.Fill(0xFF00FF00);
        small.Pixels.Fill(0xFF0000FF);
        var (file, copy) = (Path.Combine(_folder, "pictures.pack"), small.ToPng());
        var facts = new PackedPicture { Name = "land", Width = 1024, Height = 1024, SmallLength = copy.Length };
        // The copy follows directly after the whole picture in the same data, and SmallLength
        // tells how many bytes at the end belong to it.
        PicturePack.Write(file, [(facts, [.. whole.ToPng(), .. copy])]);
        using var screen = new Offscreen();
        var sprite = new PictureLibrary(file)["land"];
        screen.AddSprite(sprite, 50, 30);

        screen.Camera.HalfHeight = 300;
        var afar = ShowUntil(screen, _ => sprite.Texture.Layer >= 0);
        screen.Camera.HalfHeight = 30;
        var near = ShowUntil(screen, _ => sprite.Texture.MipLevel == 0);

        Assert.Equal([0xFF0000u, 0x00FF00u], [afar.At(50, 30), near.At(50, 30)]);
        // The sprite reaches upwards from its position, so 28 pixels below it the screen is black.
        // Red 28 pixels above shows that the copy is stretched over all 1024 units: with its own
        // 256 it would end after 26 pixels.
        Assert.Equal([0x000000u, 0xFF0000u], [afar.At(50, 2), afar.At(50, 58)]);
    }

    [Fact]
    public void Pictures_become_less_sharp_if_more_are_visible_than_fit_into_the_atlas()
    {
        using var screen = new Offscreen();
        var sprites = CreateLargeSprites(count: 50);
        var shown = sprites.Select(sprite => screen.AddSprite(sprite, 50, 30)).ToList();
        // All 50 are visible at once, and only 28 fit at full size, so this ends only if some are
        // loaded at a lower resolution.
        ShowUntil(screen, _ => Array.TrueForAll(sprites, sprite => sprite.Texture.Layer >= 0));

        shown.ForEach(renderer => renderer.IsEnabled = renderer == shown[0]);
        // With the other 49 hidden there is room again, and the remaining picture must return to
        // full size.
        ShowUntil(screen, _ => sprites[0].Texture.MipLevel == 0);
    }

    [Fact]
    public void Waiting_for_more_pictures_than_fit_into_the_atlas_ends()
    {
        using var screen = new Offscreen();
        var wait = new WaitForPictures(CreateLargeSprites(count: 50));
        // The time limit of ShowUntil turns a wait without end into a failure.
        ShowUntil(screen, _ => !wait.KeepWaiting);
    }

    [Fact]
    public void Screen_is_complete_when_all_its_pictures_are_loaded_or_known_to_be_missing()
    {
        using var screen = new Offscreen();
        var lost = new Sprite(new PictureSource(new ProgramFile(Path.Combine(_folder, "lost.png"))).Cut(new PixelArea(0, 0, 8, 8)));
        screen.AddSprite(lost, 50, 30);
        screen.Show();
        // The file doesn't exist, but after one frame that isn't known yet, so the picture still
        // counts as loading. With a limit of zero seconds the wait gives up at once.
        Assert.True(new WaitForScreenPictures(longestSeconds: 100).KeepWaiting);
        Assert.False(new WaitForScreenPictures(longestSeconds: 0).KeepWaiting);

        // A missing picture gets a layer too, and from then on the screen counts as complete.
        ShowUntil(screen, _ => lost.Texture.Layer >= 0);
        screen.Show();
        Assert.False(new WaitForScreenPictures(longestSeconds: 100).KeepWaiting);
    }

    /// <summary>The picture is too sharp for the small sprite.</summary>
    [Fact]
    public void Loaded_picture_that_is_also_drawn_small_is_not_awaited()
    {
        using var screen = new Offscreen();
        var sprite = CreateLargeSprites(count: 1)[0];
        var small = screen.AddSprite(sprite, 50, 30);
        ShowUntil(screen, _ => sprite.Texture.Layer >= 0);
        // On its own this sprite would need only level 3, but the second one draws the same
        // picture at full size. The wait must accept the sharper picture for both.
        small.Transform.Scale = new(0.1f);
        screen.AddSprite(sprite, 50, 30);
        screen.Show();
        Assert.False(new WaitForScreenPictures(longestSeconds: 100).KeepWaiting);
    }

    [Fact]
    public void Pictures_behind_an_opaque_cover_are_loaded_before_it_is_removed()
    {
        using var screen = new Offscreen();
        var hidden = CreateLargeSprites(count: 1)[0];
        screen.AddSprite(hidden, 50, 30);
        var cover = new SceneObject("Cover", new UIRect(), screen.Application.Scenes.Persistent.Add(new SceneObject("Screen") { IsRenderRoot = true }));
        // The camera of the cover has the higher sorting order, so its canvas is drawn over the
        // hidden sprite.
        cover.Add(new Canvas { Camera = new SceneObject("Camera", cover.Parent!).Add(new Camera { SortingOrder = 1 }) });
        new SceneObject("Sky", new UIRect(), cover).Add(new Image { CoversCanvas = true });
        screen.Show(frames: 2);

        // 100 seconds exceed the 20 that ShowUntil allows, so the wait can end only because the
        // pictures are loaded.
        ShowUntil(screen, _ => !new WaitForScreenPictures(longestSeconds: 100).KeepWaiting);
        Assert.True(hidden.Texture.Layer >= 0);
    }

    [Fact]
    public void Picture_halved_while_loading_equals_the_next_mip_level_of_the_whole_one()
    {
        const int width = 16, height = 12;
        var (random, page) = (new Random(5), new uint[width * height]);
        // The fixed seed gives the same noise in all four channels on each run.
        random.NextBytes(MemoryMarshal.AsBytes(page.AsSpan()));
        var area = new PixelArea(0, 0, width, height);
        var whole = new LoadedPicture(new Texture(width, height), page, width, area, mipLevel: 0);
        var half = new LoadedPicture(new Texture(width, height), page, width, area, mipLevel: 1);

        Assert.Equal(Cut(whole, level: 1), Cut(half, level: 0));

        static uint[] Cut(LoadedPicture picture, int level)
        {
            // The border shrinks with the level, so the two pictures hold the same pixels at
            // different offsets. Only the 8 by 6 pixels inside the border are compared: number 9,
            // for example, is column 1 of row 1.
            var (border, row) = (LoadedPicture.Border >> level, picture.Width >> level);
            var pixels = picture.GetLevel(level).ToArray();
            return [.. Enumerable.Range(0, width * height / 4)
                .Select(pixel => pixels[((border + (pixel / (width / 2))) * row) + border + (pixel % (width / 2))])];
        }
    }

    [Fact]
    public void Space_in_the_atlas_is_never_allocated_twice_and_can_all_be_freed()
    {
        var packer = new AtlasPacker(width: 256, height: 256, pages: 2);
        var random = new Random(3);
        var taken = new List<AtlasPacker.AtlasRegion>();
        for (var step = 0; step < 2000; step++)
        {
            // Next excludes its upper bound, so the sides measure 8 to 88 in steps of 8. Null
            // means that no page has room for the size.
            if (packer.Allocate(random.Next(1, 12) * 8, random.Next(1, 12) * 8, Texture.White) is { } slot)
            {
                Assert.DoesNotContain(taken, other => Overlap(slot, other));
                Assert.True(slot.Left + slot.Width <= 256 && slot.Top + slot.Height <= 256);
                taken.Add(slot);
            }
            else
            {
                // The list can't be empty here, because an empty page of 256 has room for any of
                // these sizes.
                var index = random.Next(taken.Count);
                packer.Free(taken[index]);
                taken.RemoveAt(index);
            }
        }
        // More than half of both pages must be in use, or the packer wastes too much space.
        Assert.True(taken.Sum(slot => slot.Width * slot.Height) > 0.5 * 2 * 256 * 256);

        taken.ForEach(packer.Free);
        // Two regions as large as a page fit only if the freed pieces were joined again. Either
        // page may come first, hence the sorting.
        Assert.Equal([0, 1], new[] { packer.Allocate(256, 256, Texture.White)!.Page, packer.Allocate(256, 256, Texture.White)!.Page }.Order());
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    private Sprite[] CreateLargeSprites(int count) => CreateSprites(count, size: 1024, _ => 0xFF00FF00);

    private Sprite[] CreateSprites(int count, int size, Func<int, uint> getColour)
    {
        return [.. Enumerable.Range(0, count).Select(number => Create(getColour(number)))];

        Sprite Create(uint colour)
        {
            var file = Path.Combine(_folder, $"{size}-{colour:x}.png");
            // Pictures of equal size and colour share one file, but each sprite has its own
            // PictureSource and so takes its own place in the atlas.
            if (!File.Exists(file))
            {
                var picture = new Texture(size, size);
                picture.Pixels.Fill(colour);
                File.WriteAllBytes(file, picture.ToPng());
            }
            return new Sprite(new PictureSource(new ProgramFile(file)).Cut(new PixelArea(0, 0, size, size)));
        }
    }

    /// <summary>
    /// The comparisons are strict, so regions that only touch don't overlap: one from 0 to 8 and
    /// one from 8 to 16 are apart.
    /// </summary>
    private static bool Overlap(AtlasPacker.AtlasRegion a, AtlasPacker.AtlasRegion b) =>
        a.Page == b.Page && a.Left < b.Left + b.Width && b.Left < a.Left + a.Width && a.Top < b.Top + b.Height && b.Top < a.Top + a.Height;

    /// <summary>
    /// Shows one frame at a time and returns the first picture for which the condition holds. The
    /// engine's time advances by a sixtieth of a second per frame, while the limit counts real
    /// time, in which the loading happens.
    /// </summary>
    private static Texture ShowUntil(Offscreen screen, Predicate<Texture> isDone)
    {
        var start = Stopwatch.GetTimestamp();
        while (true)
        {
            var picture = screen.Show();
            if (isDone(picture))
                return picture;
            Assert.True(Stopwatch.GetElapsedTime(start) < TimeSpan.FromSeconds(20), "The picture didn't appear in time.");
            Thread.Sleep(1);
        }
    }
}
