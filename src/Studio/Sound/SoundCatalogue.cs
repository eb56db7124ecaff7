namespace Harborside.Studio.Sound;

/// <summary>All music and sound effects of the game.</summary>
public sealed class SoundCatalogue : ICatalogue
{
    public IEnumerable<IStudioWork> Works => [.. MusicTrack.All, .. Effect.All.SelectMany(EffectTake.Of)];
}
