using System.Text.Json;
using Harborside.Game.Core;
using Harborside.Game.World;

namespace Harborside.Game.UI;

/// <summary>Finds the sound files by what they are for.</summary>
internal static class AudioAssetCollection
{
    private static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "sounds");

    // "button-click-2.ogg" is one of the takes of "button-click".
    private static readonly ILookup<string, AudioClip> Takes = (Directory.Exists(Folder) ? Directory.GetFiles(Folder, "*.ogg") : [])
        .Order(StringComparer.Ordinal)
        .ToLookup(file => Path.GetFileName(file)[..Path.GetFileName(file).LastIndexOf('-')], file => new AudioClip(file));

    private static readonly Dictionary<Clip, AudioClip[]> Effects =
        Enum.GetValues<Clip>().ToDictionary(clip => clip, clip => Takes[GetName(clip)].ToArray());

    /// <summary>One of its takes, by chance.</summary>
    public static AudioClip? GetAsset(Clip clip)
    {
        if (Effects.TryGetValue(clip, out var takes) && takes.Length > 0)
            return takes[Random.Shared.Next(takes.Length)];
        Log.Warning($"Couldn't find asset '{clip}' in 'Audio' Asset Collection");
        return null;
    }

    /// <summary>The pieces that are played in turn. Some islands have their own.</summary>
    public static IReadOnlyList<AudioClip> GetMusic(MusicScene scene, IslandId island)
    {
        var name = $"music-{GetName(scene)}";
        var own = $"{name}-{GetName(island)}";
        return [.. Takes[Takes.Contains(own) ? own : name]];
    }

    private static string GetName(Enum value) => JsonNamingPolicy.KebabCaseLower.ConvertName($"{value}");
}
