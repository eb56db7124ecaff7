using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The frame sequences of the gulls, cats and people on buildings and in front of them.</summary>
internal static class InhabitantAnimations
{
    /// <summary>Returns frame sequences that begin and end with the same frame, so that they can follow each other in any order.</summary>
    /// <param name="kind">An animal, or the picture of a person at rest.</param>
    public static IReadOnlyList<AnimatedSpriteDefinition> GetSequences(string kind) => kind switch
    {
        "gull" =>
        [
            Show("effect-gull", "0000000", fps: 3, maxRepeats: 3),
            Show("effect-gull", "0111022200", fps: 3, maxRepeats: 2),
            Show("effect-gull", "0343434434300000", fps: 5, maxRepeats: 1),
            Show("effect-gull", "0565056500000000", fps: 7, maxRepeats: 1),
        ],
        "cat" =>
        [
            Show("effect-cat", "0000000000", fps: 3, maxRepeats: 3),
            Show("effect-cat", "0122103300", fps: 5, maxRepeats: 4),
            Show("effect-cat", "045555554000", fps: 4, maxRepeats: 1),
        ],
        _ when kind.Contains("-wave-", StringComparison.Ordinal) =>
            [Show(kind, "0000000000", fps: 3, maxRepeats: 3), Show(kind, "01212121000", fps: 6, maxRepeats: 2)],
        _ => [Show(kind, "0000000000", fps: 3, maxRepeats: 2), Show(kind, "0111222222110000", fps: 4, maxRepeats: 2)],
    };

    /// <param name="frames">One digit for the index of each frame.</param>
    private static AnimatedSpriteDefinition Show(string picture, string frames, float fps, int maxRepeats)
    {
        var pictures = Resources.Pictures.GetFrames(picture);
        return new()
        {
            Sprites = [.. frames.Select(frame => pictures[frame - '0'])],
            FPS = fps,
            RepeatTimesMin = 1,
            RepeatTimesMax = maxRepeats + 1,
        };
    }
}
