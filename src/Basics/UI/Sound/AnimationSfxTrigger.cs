namespace Harborside.Game.UI;

/// <summary>Plays the sounds of an animation, which calls the methods at the right moments.</summary>
public sealed class AnimationSfxTrigger : Component
{
    private bool _isActive = true;

    /// <summary>The seconds until a sound begins.</summary>
    public float Delay { get; init; }

    public float VolumeScale { get; init; } = 1;

    /// <summary>The volume of the music during <see cref="TriggerSfxWithoutMusic"/>.</summary>
    public float MusicVolumeScale { get; init; } = MusicPlayer.VolumeUnderFanfare;

    public void SetActive(bool isActive) => _isActive = isActive;

    public void TriggerSfx(Clip clip)
    {
        if (_isActive)
            AudioManager.PlayClip(clip, volumeScale: VolumeScale, delay: Delay);
    }

    public void TriggerSfxWithoutMusic(Clip clip)
    {
        if (_isActive)
            AudioManager.PlayClipWithLowerMusicVolume(clip, volumeScale: VolumeScale, musicVolume: MusicVolumeScale);
    }
}
