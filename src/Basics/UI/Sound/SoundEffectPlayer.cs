namespace Harborside.Game.UI;

/// <summary>Plays sound effects, once or in a loop.</summary>
internal sealed class SoundEffectPlayer(Component owner)
{
    private readonly Dictionary<Clip, (AudioSource Source, float Volume)> _loops = [];
    private readonly Dictionary<Clip, double> _ends = [];

    /// <summary>From 0 to 1. Effects that are played at 0 stay silent, but loops become audible again.</summary>
    public float Volume
    {
        get;
        set
        {
            field = value;
            foreach (var (source, volume) in _loops.Values)
                source.Volume = volume * value;
        }
    }

    /// <summary>Returns the length in seconds, even if sound effects are off.</summary>
    public double PlayClip(Clip clip, bool playOneAtATime, float volumeScale, float delay)
    {
        if (AudioAssetCollection.GetAsset(clip) is not { } sound)
            return 0;
        if (Volume > 0 && delay > 0)
            owner.Invoke(Play, delay);
        else if (Volume > 0)
            Play();
        return sound.Length;

        void Play()
        {
            var now = Application.Current.Clock.RealTime;
            if (playOneAtATime && _ends.GetValueOrDefault(clip) > now)
                return;
            _ends[clip] = now + sound.Length;
            Application.Current.Audio.PlayOnce(sound, volumeScale * Volume);
        }
    }

    public void PlayLoopingClip(Clip clip, float volumeScale)
    {
        if (_loops.ContainsKey(clip) || AudioAssetCollection.GetAsset(clip) is not { } sound)
            return;
        var source = new AudioSource { Clip = sound, Loop = true, Volume = volumeScale * Volume };
        new SceneObject($"{clip}", owner.Object).Add(source);
        source.Play();
        _loops.Add(clip, (source, volumeScale));
    }

    public void StopLoopingClip(Clip clip)
    {
        if (_loops.Remove(clip, out var loop))
            loop.Source.Object.Destroy();
    }
}
