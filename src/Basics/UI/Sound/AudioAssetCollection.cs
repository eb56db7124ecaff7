using System.Text.Json;

namespace Harborside.Game.UI;

/// <summary>Finds the sound files of effects and music.</summary>
internal sealed class AudioAssetCollection : AssetCollection<AudioAssetCollection, Clip, AudioClip?>
{
    private static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "sounds");

    // An effect can have several variants: "button-click-2.ogg" is one of "button-click".
    private static readonly ILookup<string, AudioClip> Variants = (Directory.Exists(Folder) ? Directory.GetFiles(Folder, "*.ogg") : [])
        .Order(StringComparer.Ordinal)
        .ToLookup(file => Path.GetFileName(file)[..Path.GetFileName(file).LastIndexOf('-')], file => new AudioClip(file));

    private static readonly Dictionary<Clip, AudioClip[]> Effects =
        Enum.GetValues<Clip>().ToDictionary(clip => clip, clip => Variants[GetName(clip)].ToArray());

    // A missing effect is silent.
    protected override AudioClip? Fallback => null;

    /// <summary>Returns the pieces of music that are played in turn. Some islands have their own.</summary>
    public static IReadOnlyList<AudioClip> GetMusic(MusicScene scene, Enum? island)
    {
        var name = $"music-{GetName(scene)}";
        var own = island == null ? name : $"{name}-{GetName(island)}";
        return [.. Variants[Variants.Contains(own) ? own : name]];
    }

    /// <summary>Returns a random variant of an effect.</summary>
    protected override AudioClip? FindAsset(Clip key) =>
        Effects.GetValueOrDefault(key) is { Length: > 0 } variants ? variants[Random.Shared.Next(variants.Length)] : null;

    private static string GetName(Enum value) => JsonNamingPolicy.KebabCaseLower.ConvertName($"{value}");
}
