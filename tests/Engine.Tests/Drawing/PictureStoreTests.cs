/*
 * Tests how pictures come from files or packs onto shared pages while frames are drawn, and which
 * of them give way when the pages are full. CreateSprites writes PNG files into the temporary
 * folder, sprites or waits ask for the pictures, and ShowUntil runs frames until a condition
 * holds, because a picture arrives some frames after it was asked for. The checks read screen
 * colours, Texture.Layer, which is below zero while a picture has no place, and Texture.Halvings,
 * the number of times its sides were halved. LoadedPicture and PagePacker are tested without a
 * window at the end.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Harborside.Engine.Tests;

[Collection("Window")]
public sealed class PictureStoreTests : IDisposable
{
    /// <summary>
    /// Each test runs on its own instance and so in a folder of its own, and files with the same
    /// name don't collide.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("pictures-").FullName;

    [Fact]
    public void Pictures_appear_soon_after_they_are_first_drawn()
    {
        // The left half is red over green, the right half blue: two pictures of one file.
        var page = new Texture(40, 20);
        // The lowest byte is red and the rows begin at the top, so the first 400 pixels, ten rows
        // of 40, hold red on the left and the rest green.
        for (var pixel = 0; pixel < page.Pixels.Length; pixel++)
            page.Pixels[pixel] = pixel % 40 >= 20 ? 0xFFFF0000 : pixel < 400 ? 0xFF0000FF : 0xFF00FF00;
        var file = Path.Combine(_folder, "page.png");
        File.WriteAllBytes(file, page.ToPng());
        using var screen = new Offscreen();
        var source = new PictureSource(new ProgramFile(file));
        screen.AddSprite(new Sprite(source.Cut(new PixelArea(0, 0, 20, 20))), 30, 30);
        screen.AddSprite(new Sprite(source.Cut(new PixelArea(20, 0, 40, 20))), 70, 30);

        var picture = ShowUntil(screen, seen => seen.At(30, 30) != 0 && seen.At(70, 30) != 0);

        Assert.Equal([0xFF0000u, 0x00FF00u], [picture.At(21, 39), picture.At(39, 20)]);
        // The second sprite covers x = 60 to 80. Blue at both edges shows that its cut begins
        // exactly at column 20 of the file.
        Assert.Equal([0x0000FFu, 0x0000FFu], [picture.At(60, 20), picture.At(79, 39)]);
        Assert.Equal([0x000000u, 0x000000u], [picture.At(19, 30), picture.At(81, 30)]);
    }

    [Fact]
    public void A_broken_file_is_named_once_and_cannot_be_overlooked()
    {
        var file = Path.Combine(_folder, "broken.webp");
        File.WriteAllText(file, "no picture");
        var errors = new List<string>();
        // Other log entries are ignored, as they would upset the count of errors.
        void OnLogged(LogEntry entry) => errors.AddRange(entry.Text.StartsWith("[Pictures]") ? [entry.Text] : []);
        Log.Logged += OnLogged;
        using var screen = new Offscreen();
        screen.AddSprite(new Sprite(new PictureSource(new ProgramFile(file)).Cut(new PixelArea(0, 0, 40, 40))), 30, 30);

        // The sprite spans 10 to 50 both ways, so (12, 48) is near its upper left corner. Any
        // colour there means that the loading has ended.
        var picture = ShowUntil(screen, seen => seen.At(12, 48) != 0);
        screen.Show(frames: 5);

        Log.Logged -= OnLogged;
        Assert.Equal(0xFF00FFu, picture.At(12, 48));
        // Single fails on no entry as well as on two, so the file must be named exactly once, even
        // after five further frames.
        Assert.Contains(file, Assert.Single(errors));
    }

    [Fact]
    public void What_was_not_drawn_for_longest_makes_room_for_new_pictures()
    {
        using var screen = new Offscreen();
        var sprites = CreateLargeSprites(count: 50);
        var shown = screen.AddSprite(sprites[0], 50, 30);

        // There is room for 28.
        foreach (var sprite in sprites)
        {
            shown.Sprite = sprite;
            Assert.Equal(0x00FF00u, ShowUntil(screen, _ => sprite.Texture.Layer >= 0).At(50, 30));
        }
        // Of 50 pictures shown one after another, the latest 28 keep their places, so exactly
        // numbers 0 to 21 have none.
        Assert.Equal(Enumerable.Range(0, 22), Enumerable.Range(0, 50).Where(index => sprites[index].Texture.Layer < 0));

        var wait = new WaitForPictures(sprites[..2]);
        ShowUntil(screen, _ => !wait.KeepWaiting);
        // The picture was fetched by the wait alone, while another sprite was on the screen, and
        // must be visible in the first frame that draws it.
        shown.Sprite = sprites[0];
        Assert.Equal(0x00FF00u, screen.Show().At(50, 30));
    }

    [Fact]
    public void Small_pictures_make_way_for_a_large_one_and_stay_what_they_are()
    {
        using var screen = new Offscreen();
        // The colour is the number plus one, in the red byte, so each of the 190 pictures can be
        // recognised after it was moved.
        var small = CreateSprites(count: 190, size: 200, number => 0xFF000000 | (uint)(number + 1));
        var wait = new WaitForPictures(small);
        ShowUntil(screen, _ => !wait.KeepWaiting);
        var pages = small[0].Texture.Home;
        screen.Show();
        screen.Application.PrepareToLeave();

        // Those that are still needed lie everywhere between the others.
        var needed = small.Where((_, number) => number % 5 == 0).ToList();
        wait = new WaitForPictures([.. needed, .. CreateLargeSprites(count: 2)]);
        ShowUntil(screen, _ => !wait.KeepWaiting);

        // The same Home as before means that the room came from moving pictures on the existing
        // pages.
        Assert.Same(pages, needed[0].Texture.Home);
        var shown = screen.AddSprite(needed[0], 50, 30);
        foreach (var sprite in needed)
        {
            shown.Sprite = sprite;
            // Picture 5, for example, must appear as 0x060000. Any other colour would mean that
            // its place and its pixels no longer match.
            Assert.Equal((uint)(Array.IndexOf(small, sprite) + 1) << 16, screen.Show().At(50, 30));
        }
    }

    [Fact]
    public void A_large_picture_finds_room_on_full_pages_where_land_lies_everywhere()
    {
        using var screen = new Offscreen();
        // As many as there is room for, and as large as land seen from afar, which takes the places of those that nobody saw again.
        var small = CreateSprites(count: 14 * 18 * 8, size: 128, _ => 0xFF0000FF);
        Fetch(small, scale: 1);
        // The 202 pictures whose number is divisible by ten aren't asked for again, so they are
        // the first to give way.
        Fetch(small.Where((_, number) => number % 10 > 0), scale: 1);
        var land = CreateLargeSprites(count: small.Length / 10);
        // At this scale land needs 102 of its 1024 pixels, so it comes halved three times, with
        // 128, and fits where a small picture lay.
        Fetch(land, scale: 0.1f);
        foreach (var sprite in land)
            sprite.Texture.IsLasting = true;
        // There are 2016 places and 2217 pictures, so as many are there as before, and land has
        // replaced 201 of the small ones.
        Assert.Equal(small.Length, small.Concat(land).Count(static sprite => sprite.Texture.IsThere));

        var large = CreateSprites(count: 1, size: 1000, _ => 0xFFFF0000)[0];
        // 1000 pixels need the room of many small places side by side, while lasting copies of
        // land lie scattered among them.
        var shown = screen.AddSprite(large, 50, 30);
        Assert.Equal(0x0000FFu, ShowUntil(screen, _ => large.Texture.IsThere).At(50, 30));
        // Full size is required, as a halved picture would fit more easily and prove nothing.
        Assert.Equal(0, large.Texture.Halvings);

        screen.Camera.HalfHeight = 300;
        foreach (var sprite in land)
        {
            shown.Sprite = sprite;
            // One frame has to be enough for each piece of land, so none of them was lost when
            // room was made.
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
    public void Whoever_comes_nearer_finds_room_that_was_made_before()
    {
        using var screen = new Offscreen();
        // One picture comes first, so that pages already exist before the twelve are asked for.
        var wait = new WaitForPictures(CreateLargeSprites(count: 1));
        ShowUntil(screen, _ => !wait.KeepWaiting);

        // From afar they need one page, from near six.
        var sprites = CreateLargeSprites(count: 12);
        // The first list asks for the pictures at a quarter of their size, and the second names
        // the same pictures at full scale, for which room is to be made in advance.
        wait = new WaitForPictures(sprites.Select(static sprite => (sprite, 0.25f)), sprites.Select(static sprite => (sprite, 1f)));
        ShowUntil(screen, _ => !wait.KeepWaiting);
        // Noted while the pictures are still small. If room were made only when they grow, their
        // Home would change afterwards.
        var pages = sprites[0].Texture.Home;
        wait = new WaitForPictures(sprites);
        // The end of the wait alone isn't enough, as the test needs all twelve at full size before
        // it compares their pages.
        ShowUntil(screen, _ => !wait.KeepWaiting && Array.TrueForAll(sprites, static sprite => sprite.Texture.Halvings == 0));
        Assert.All(sprites, sprite => Assert.Same(pages, sprite.Texture.Home));
    }

    [Fact]
    public void Land_to_which_the_player_comes_back_is_there_at_once()
    {
        using var screen = new Offscreen();
        var sprites = CreateLargeSprites(count: 50);
        // This keeps picture 0 on the pages, though 49 others are shown after it and there is room
        // for 28.
        sprites[0].Texture.IsLasting = true;
        var shown = screen.AddSprite(sprites[0], 50, 30);
        foreach (var sprite in sprites)
        {
            shown.Sprite = sprite;
            ShowUntil(screen, _ => sprite.Texture.Layer >= 0);

            // Nobody knows when he comes back.
            Assert.True(sprites[0].Texture.Layer >= 0);
        }
        // It has shrunk to 1024 / 8 = 128 pixels, which is the price of staying.
        Assert.Equal(3, sprites[0].Texture.Halvings);

        shown.Sprite = sprites[0];
        Assert.Equal(0x00FF00u, screen.Show().At(50, 30));
    }

    [Fact]
    public void A_picture_seen_from_afar_comes_smaller_and_is_sharp_again_from_near()
    {
        using var screen = new Offscreen();
        var sprite = CreateLargeSprites(count: 1)[0];
        screen.AddSprite(sprite, 50, 30);
        // 600 units now share 60 pixels, so the picture is drawn 102 pixels wide. Three halvings
        // leave 128, a fourth would leave 64, too few.
        screen.Camera.HalfHeight = 300;
        ShowUntil(screen, _ => sprite.Texture.Layer >= 0);
        Assert.Equal(3, sprite.Texture.Halvings);

        screen.Camera.HalfHeight = 30;
        // The colour is read from the frame in which full size was reached, so the change must not
        // leave a gap on the screen.
        Assert.Equal(0x00FF00u, ShowUntil(screen, _ => sprite.Texture.Halvings == 0).At(50, 30));

        // As small as a stamp it would be jagged.
        screen.Camera.HalfHeight = 300;
        ShowUntil(screen, _ => sprite.Texture.Halvings == 3);
    }

    [Fact]
    public void From_afar_the_small_copy_of_a_pack_is_shown_in_the_same_place()
    {
        var (whole, small) = (new Texture(1024, 1024), new Texture(256, 256));
        whole.Pixels.Fill(0xFF00FF00);
        // Red marks the copy and green the whole picture, so the colours below tell which one was
        // read from the pack.
        small.Pixels.Fill(0xFF0000FF);
        var (file, copy) = (Path.Combine(_folder, "pictures.pack"), small.ToPng());
        // Width and Height are those of the whole picture. SmallLength separates the copy, which
        // is appended to it.
        var facts = new PackedPicture { Name = "land", Width = 1024, Height = 1024, SmallLength = copy.Length };
        PicturePack.Write(file, [(facts, [.. whole.ToPng(), .. copy])]);
        using var screen = new Offscreen();
        var sprite = new PictureLibrary(file)["land"];
        screen.AddSprite(sprite, 50, 30);

        screen.Camera.HalfHeight = 300;
        var afar = ShowUntil(screen, _ => sprite.Texture.Layer >= 0);
        screen.Camera.HalfHeight = 30;
        var near = ShowUntil(screen, _ => sprite.Texture.Halvings == 0);

        Assert.Equal([0xFF0000u, 0x00FF00u], [afar.At(50, 30), near.At(50, 30)]);
        // The picture stands above its position: nothing is drawn 28 pixels below, but 28 above it
        // is red. A copy drawn at 256 units would be only 26 pixels high and not reach that point.
        Assert.Equal([0x000000u, 0xFF0000u], [afar.At(50, 2), afar.At(50, 58)]);
    }

    [Fact]
    public void Where_more_is_seen_than_there_is_room_for_everything_appears_less_sharp()
    {
        using var screen = new Offscreen();
        var sprites = CreateLargeSprites(count: 50);
        var shown = sprites.Select(sprite => screen.AddSprite(sprite, 50, 30)).ToList();
        // Each of the 50 visible pictures must get a place, though only 28 fit at full size, so
        // sharpness has to give way.
        ShowUntil(screen, _ => Array.TrueForAll(sprites, sprite => sprite.Texture.Layer >= 0));

        shown.ForEach(renderer => renderer.IsEnabled = renderer == shown[0]);
        // Once only one picture is drawn, it must become sharp again without being asked for anew.
        ShowUntil(screen, _ => sprites[0].Texture.Halvings == 0);
    }

    [Fact]
    public void Nobody_waits_for_ever_for_more_pictures_than_there_is_room_for()
    {
        using var screen = new Offscreen();
        var wait = new WaitForPictures(CreateLargeSprites(count: 50));
        // The 50 pictures can't all be there at full size, so the wait has to end without that.
        // Otherwise ShowUntil fails after 20 seconds.
        ShowUntil(screen, _ => !wait.KeepWaiting);
    }

    [Fact]
    public void A_screen_is_whole_when_all_its_pictures_are_there_also_those_that_are_lost()
    {
        using var screen = new Offscreen();
        var lost = new Sprite(new PictureSource(new ProgramFile(Path.Combine(_folder, "lost.png"))).Cut(new PixelArea(0, 0, 8, 8)));
        screen.AddSprite(lost, 50, 30);
        screen.Show();
        // One frame has asked for the missing file, but its loss isn't known yet. The next line
        // shows that the time limit ends the wait regardless.
        Assert.True(new WaitForWholeScreen(longestSeconds: 100).KeepWaiting);
        Assert.False(new WaitForWholeScreen(longestSeconds: 0).KeepWaiting);

        ShowUntil(screen, _ => lost.Texture.Layer >= 0);
        // This frame draws the sprite with what was put in place of the lost picture, and then
        // nothing is left to wait for.
        screen.Show();
        Assert.False(new WaitForWholeScreen(longestSeconds: 100).KeepWaiting);
    }

    [Fact]
    public void What_a_cover_hides_is_fetched_for_whoever_is_about_to_lift_it()
    {
        using var screen = new Offscreen();
        var hidden = CreateLargeSprites(count: 1)[0];
        screen.AddSprite(hidden, 50, 30);
        var cover = new SceneObject("Cover", new UIRect(), screen.Application.Scenes.Lasting.Add(new SceneObject("Screen") { IsStage = true }));
        // Its sorting order of 1 puts this camera after the one of the screen, so the cover hides
        // the sprite.
        cover.Add(new Canvas { Camera = new SceneObject("Camera", cover.Parent!).Add(new Camera { SortingOrder = 1 }) });
        new SceneObject("Sky", new UIRect(), cover).Add(new Image { CoversCanvas = true });
        screen.Show(frames: 2);

        // A new wait is made for each frame, and its 100 seconds can't run out within the 20 of
        // ShowUntil. It ends only when the hidden picture is there too.
        ShowUntil(screen, _ => !new WaitForWholeScreen(longestSeconds: 100).KeepWaiting);
        Assert.True(hidden.Texture.Layer >= 0);
    }

    [Fact]
    public void A_halved_picture_has_the_same_pixels_as_the_smaller_copy_of_the_whole_one()
    {
        const int width = 16, height = 12;
        var (random, page) = (new Random(5), new uint[width * height]);
        // Random bytes fill colour and alpha alike, so a mistake in any channel or position shows.
        random.NextBytes(MemoryMarshal.AsBytes(page.AsSpan()));
        var area = new PixelArea(0, 0, width, height);
        var whole = new LoadedPicture(new Texture(width, height), page, width, area, halvings: 0);
        var half = new LoadedPicture(new Texture(width, height), page, width, area, halvings: 1);

        Assert.Equal(Cut(whole, level: 1), Cut(half, level: 0));

        static uint[] Cut(LoadedPicture picture, int level)
        {
            // Level 1 of the whole picture has half the border of the halved one at level 0, so
            // each offset is computed from its own level. The 48 pixels inside, 8 by 6, must be
            // equal.
            var (border, row) = (LoadedPicture.Border >> level, picture.Width >> level);
            var pixels = picture.GetLevel(level).ToArray();
            return [.. Enumerable.Range(0, width * height / 4).Select(pixel => pixels[((border + (pixel / (width / 2))) * row) + border + (pixel % (width / 2))])];
        }
    }

    [Fact]
    public void Room_on_the_pages_is_never_given_twice_and_all_of_it_comes_back()
    {
        var packer = new PagePacker(width: 256, height: 256, pages: 2);
        var random = new Random(3);
        var taken = new List<PagePacker.Piece>();
        for (var step = 0; step < 2000; step++)
        {
            // Sides are multiples of 8 from 8 to 88, and null means that there is no room.
            if (packer.Take(random.Next(1, 12) * 8, random.Next(1, 12) * 8, Texture.White) is { } slot)
            {
                Assert.DoesNotContain(taken, other => Overlap(slot, other));
                Assert.True(slot.Left + slot.Width <= 256 && slot.Top + slot.Height <= 256);
                taken.Add(slot);
            }
            else
            {
                // A random piece is given back, so that holes arise all over the pages and later
                // pieces must fit into them. Something is always taken here, since an empty page
                // could hold any of the sizes.
                var index = random.Next(taken.Count);
                packer.Free(taken[index]);
                taken.RemoveAt(index);
            }
        }
        // The limit is 65536 pixels, one of the two pages, so a packer that leaves more than half
        // unused fails.
        Assert.True(taken.Sum(slot => slot.Width * slot.Height) > 0.5 * 2 * 256 * 256);

        taken.ForEach(packer.Free);
        // A piece of 256 by 256 needs an entire page, so both can be taken only if no remnant was
        // left behind. The order of the pages doesn't matter.
        Assert.Equal([0, 1], new[] { packer.Take(256, 256, Texture.White)!.Page, packer.Take(256, 256, Texture.White)!.Page }.Order());
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    private Sprite[] CreateLargeSprites(int count) => CreateSprites(count, size: 1024, _ => 0xFF00FF00);

    private Sprite[] CreateSprites(int count, int size, Func<int, uint> getColour)
    {
        return [.. Enumerable.Range(0, count).Select(number => Create(getColour(number)))];

        Sprite Create(uint colour)
        {
            var file = Path.Combine(_folder, $"{size}-{colour:x}.png");
            // Each size and colour is written once. Sprites that share a file still count as
            // separate pictures, as each has its own PictureSource.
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
    /// Pieces on different pages never overlap, and those that share only an edge don't either,
    /// because the comparisons are strict.
    /// </summary>
    private static bool Overlap(PagePacker.Piece a, PagePacker.Piece b) =>
        a.Page == b.Page && a.Left < b.Left + b.Width && b.Left < a.Left + a.Width && a.Top < b.Top + b.Height && b.Top < a.Top + a.Height;

    /// <summary>
    /// At least one frame is shown before the condition is checked, and the returned picture is the
    /// one that met it. Conditions that ignore the picture look at the state after that frame.
    /// </summary>
    private static Texture ShowUntil(Offscreen screen, Predicate<Texture> isDone)
    {
        var start = Stopwatch.GetTimestamp();
        while (true)
        {
            var picture = screen.Show();
            if (isDone(picture))
                return picture;
            Assert.True(Stopwatch.GetElapsedTime(start) < TimeSpan.FromSeconds(20), "The picture never came.");
            // Gives the loading a moment of real time between frames, as the engine's own clock
            // advances only in Show.
            Thread.Sleep(1);
        }
    }
}
