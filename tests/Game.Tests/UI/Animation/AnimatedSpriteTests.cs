using Harborside.Game.UI;

namespace Harborside.Game.Tests.UI;

public sealed class AnimatedSpriteTests : IDisposable
{
    private const double FrameTime = 0.125;

    private readonly TestTime _time = new();
    private readonly List<Sprite> _sprites = [.. Enumerable.Range(0, 8).Select(_ => new Sprite(Texture.White))];

    public void Dispose() => _time.Dispose();

    // Digits are the visible frames. "." means that half of the animation is completed, and "!" the whole.
    [Theory]
    [InlineData(AnimationMode.Loop, "123!330123!3")]
    [InlineData(AnimationMode.PingEndPong, "0!00123.33210!00")]
    [InlineData(AnimationMode.PingPongEnd, "0!00123210!001")]
    [InlineData(AnimationMode.Single, "123!3333")]
    public void Each_animation_mode_has_its_order_of_frames_and_its_pauses(AnimationMode mode, string expected)
    {
        var seen = "";
        var image = Add(new AnimatedSpriteDefinition { Sprites = _sprites[..4], FPS = 8, AnimationMode = mode, WaitAtEndSeconds = 0.25f });
        image.AnimationCompletedEvent += partial => seen += partial ? "." : "!";
        _time.Pass(0);
        while (seen.Length < expected.Length)
        {
            var before = seen.Length;
            _time.Pass(FrameTime);
            seen = seen.Insert(before, $"{_sprites.IndexOf(PictureOf(image).Sprite!)}");
        }
        Assert.Equal(expected, seen);
    }

    [Fact]
    public void Animation_continues_at_the_same_frame_after_its_definition_has_changed()
    {
        var image = Add(new AnimatedSpriteDefinition { Sprites = _sprites[..4], FPS = 8 });
        _time.Pass(0);
        _time.Pass(2.5 * FrameTime);
        image.Definition = image.Definition with { Sprites = _sprites, FPS = 4 };
        Assert.Equal(4, _sprites.IndexOf(PictureOf(image).Sprite!));
        _time.Pass(0.5 * FrameTime);
        Assert.Equal(5, _sprites.IndexOf(PictureOf(image).Sprite!));

        image.Definition = image.Definition with { Sprites = [] };
        _time.Pass(1);
        Assert.False(PictureOf(image).IsEnabled);
    }

    [Fact]
    public void Animations_with_the_same_interval_start_together()
    {
        var glint = new AnimatedSpriteDefinition { Sprites = _sprites[..4], FPS = 8, AnimationMode = AnimationMode.SyncedLoop };
        var early = Add(glint, syncInterval: 2);
        _time.Pass(0.25);
        var late = Add(glint, syncInterval: 2);
        Assert.Equal((_sprites[2], _sprites[2]), (PictureOf(early).Sprite, PictureOf(late).Sprite));
        _time.Pass(1);
        Assert.Equal((_sprites[3], false), (PictureOf(late).Sprite, late.IsPlaying));
        _time.Pass(0.75);
        Assert.Equal((_sprites[0], _sprites[0]), (PictureOf(early).Sprite, PictureOf(late).Sprite));
    }

    [Fact]
    public void Group_repeats_a_random_animation_some_times_before_it_selects_another()
    {
        var (few, once) = (
            new AnimatedSpriteDefinition { Sprites = _sprites[..2], FPS = 8, RepeatTimesMin = 2, RepeatTimesMax = 4 },
            new AnimatedSpriteDefinition { Sprites = _sprites[4..7], FPS = 8, AnimationMode = AnimationMode.Single });
        using var random = new ScriptedRandom(0, 2, 1, 0, 3, 1);
        var image = Add(new AnimatedSpriteDefinition());
        image.Object.Add(new AnimatedSpriteGroup(image)).SetAnimationDefinitions([few, once]);
        var seen = "";
        for (var frame = 0; frame < 12; frame++)
        {
            _time.Pass(frame == 0 ? 0 : FrameTime);
            seen += _sprites.IndexOf(PictureOf(image).Sprite!);
        }
        Assert.Equal("010450101045", seen);
        Assert.Equal(0, random.RemainingCount);
    }

    private static Image PictureOf(AnimatedSpriteImage animation) => animation.Object.Get<Image>()!;

    private AnimatedSpriteImage Add(AnimatedSpriteDefinition definition, float syncInterval = 0)
    {
        var node = new SceneObject("Animation", new UIRect());
        var image = node.Add(new Image());
        var animation = node.Add(new AnimatedSpriteImage(image) { Definition = definition, SyncInterval = syncInterval });
        node.SetParent(_time.Root);
        return animation;
    }
}
