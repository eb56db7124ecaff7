using System.Collections;

namespace Harborside.Game.UI;

/// <summary>Plays several pieces of music in turn until it is faded out.</summary>
internal sealed class MusicAudioSource(IReadOnlyList<AudioClip> pieces) : Component
{
    private AudioSource? _source;
    private int _next = Random.Shared.Next(pieces.Count);

    public IReadOnlyList<AudioClip> Pieces => pieces;

    public void FadeTo(float volume, double seconds) => _source?.FadeTo(volume, seconds);

    public void FadeOut(double seconds)
    {
        FadeTo(0, seconds);
        StartRoutine(EndAfter(seconds));
    }

    /// <summary>Begins with volume 0; use <see cref="FadeTo"/> to make it audible.</summary>
    protected override void OnCreated() => PlayNext(volume: 0);

    protected override void OnUpdate()
    {
        if (_source is { IsPlaying: false })
            PlayNext(_source.Volume);
    }

    private void PlayNext(float volume)
    {
        _source?.Object.Destroy();
        _source = new SceneObject("Piece", Object).Add(new AudioSource { Clip = pieces[_next], Volume = volume });
        _source.Play();
        _next = (_next + 1) % pieces.Count;
    }

    private IEnumerator EndAfter(double seconds)
    {
        yield return new WaitSeconds(seconds);
        Object.Destroy();
    }
}
