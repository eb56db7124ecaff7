using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>What gulls, cats and people do all day on buildings and before them.</summary>
internal static class InhabitantAnimations
{
    /// <summary>They begin and end at rest, so that any of them can follow any other.</summary>
    /// <param name="kind">An animal, or the picture of a person who rests.</param>
    public static IReadOnlyList<AnimatedSpriteDefinition> GetHabits(string kind) => kind switch
    {
        "gull" =>
        [
            Show("effect-gull", "0000000", fps: 3, most: 3),
            Show("effect-gull", "0111022200", fps: 3, most: 2),
            Show("effect-gull", "0343434434300000", fps: 5, most: 1),
            Show("effect-gull", "0565056500000000", fps: 7, most: 1),
        ],
        "cat" =>
        [
            Show("effect-cat", "0000000000", fps: 3, most: 3),
            Show("effect-cat", "0122103300", fps: 5, most: 4),
            Show("effect-cat", "045555554000", fps: 4, most: 1),
        ],
        _ when kind.Contains("-wave-", StringComparison.Ordinal) =>
            [Show(kind, "0000000000", fps: 3, most: 3), Show(kind, "01212121000", fps: 6, most: 2)],
        _ => [Show(kind, "0000000000", fps: 3, most: 2), Show(kind, "0111222222110000", fps: 4, most: 2)],
    };

    /// <param name="frames">A digit for each.</param>
    private static AnimatedSpriteDefinition Show(string picture, string frames, float fps, int most)
    {
        var pictures = Resources.Pictures.GetFrames(picture);
        return new()
        {
            Sprites = [.. frames.Select(frame => pictures[frame - '0'])],
            FPS = fps,
            RepeatTimesMin = 1,
            RepeatTimesMax = most + 1,
        };
    }
}
