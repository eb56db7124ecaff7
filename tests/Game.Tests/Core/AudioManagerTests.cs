using System.Globalization;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Core;

public sealed class AudioManagerTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly Settings _settings = new(new StorageDictionary());

    public AudioManagerTests() => AudioManager.Initialize(new SettingsAudioPlayerSettings(_settings));

    public void Dispose() => _time.Dispose();

    [Fact]
    public void Every_effect_and_every_scene_has_a_sound()
    {
        Assert.All(Enum.GetValues<Clip>().Except([Clip.None]), clip => Assert.True(AudioAssetCollection.GetAsset(clip)?.Length > 0));
        Assert.All(Enum.GetValues<MusicScene>(), scene => Assert.NotEmpty(AudioAssetCollection.GetMusic(scene, IslandId.IslandA)));
    }

    [Fact]
    public void Music_of_the_requested_scene_with_the_highest_priority_plays()
    {
        AudioManager.RequestPlayMusic(MusicScene.Game);
        Pass(2);
        Assert.Equal("music-game 1", GetPlaying());
        AudioManager.RequestPlayMusic(MusicScene.EventIsland);
        AudioManager.RequestPlayMusic(MusicScene.CatchingCrooks);
        Pass(0.75);
        Assert.Equal("music-game 0.5, music-event-island 0.5", GetPlaying());
        Pass(1);
        Assert.Equal("music-event-island 1", GetPlaying());
        AudioManager.RemoveRequestMusic(MusicScene.CatchingCrooks);
        AudioManager.RemoveRequestMusic(MusicScene.EventIsland);
        Pass(2);
        Assert.Equal("music-game 1", GetPlaying());
        AudioManager.SetIsland(IslandId.IslandC);
        Pass(2);
        Assert.Equal("music-game-island-c 1", GetPlaying());
    }

    [Fact]
    public void Each_island_has_its_music_while_the_player_is_there()
    {
        _time.EnterTown();
        var islands = ((IModelSceneRequest)Loader.LastSceneRequest!).Model!.Game!.IslandsManager;
        islands.OpenIsland(islands.GetIsland(IslandId.IslandB)!);
        Pass(5);
        Assert.Equal("music-game-island-b 1", GetPlaying());
    }

    [Fact]
    public void Music_begins_with_the_first_request_and_continues_without_an_end()
    {
        AudioManager.RequestPlayMusic(MusicScene.Welcome);
        for (var minute = 0; minute < 20; minute++)
        {
            Pass(59);
            _time.Frames(2);
            Assert.Equal("music-welcome 1", GetPlaying());
        }
    }

    [Fact]
    public void Music_is_lowered_during_a_fanfare()
    {
        AudioManager.RequestPlayMusic(MusicScene.Game);
        Pass(2);
        AudioManager.PlayClipWithLowerMusicVolume(Clip.LevelUp);
        Pass(0.5);
        Assert.Equal("music-game 0.2", GetPlaying());
        Pass(AudioAssetCollection.GetAsset(Clip.LevelUp)!.Length + 1.5);
        Assert.Equal("music-game 1", GetPlaying());

        AudioManager.PlayClipWithLowerMusicVolume(Clip.None);
        Pass(2);
        Assert.Equal("music-game 1", GetPlaying());
    }

    [Fact]
    public void Sound_settings_apply_to_sounds_that_are_playing()
    {
        AudioManager.RequestPlayMusic(MusicScene.Game);
        AudioManager.PlayLoopingClip(Clip.CatchingCrooksSiren, 0.1f);
        Pass(2);
        Assert.Equal("music-game 1, catching-crooks-siren 0.1", GetPlaying());
        _settings.ToggleMusic(false);
        Pass(2);
        Assert.Equal("catching-crooks-siren 0.1", GetPlaying());
        _settings.ToggleSoundEffects(false);
        _settings.ToggleMusic(true);
        Pass(2);
        Assert.Equal("catching-crooks-siren 0, music-game 1", GetPlaying());
        AudioManager.StopLoopingClip(Clip.CatchingCrooksSiren);
        Assert.Equal("music-game 1", GetPlaying());
    }

    [Theory]
    [InlineData(AudioTypeFlags.SoundEffect, "music-game 1, catching-crooks-siren 0")]
    [InlineData(AudioTypeFlags.Music, "music-game 0, catching-crooks-siren 0.1")]
    [InlineData(AudioTypeFlags.All, "music-game 0, catching-crooks-siren 0")]
    public void Muted_sounds_are_silent_until_they_are_unmuted(AudioTypeFlags types, string playing)
    {
        AudioManager.RequestPlayMusic(MusicScene.Game);
        AudioManager.PlayLoopingClip(Clip.CatchingCrooksSiren, 0.1f);
        Pass(2);
        AudioManager.PlayClipWithLowerMusicVolume(Clip.LevelUp);
        AudioManager.Mute(types);
        Pass(AudioAssetCollection.GetAsset(Clip.LevelUp)!.Length + 2);
        Assert.Equal(playing, GetPlaying());
        AudioManager.Unmute();
        Pass(0.1);
        Assert.Equal("music-game 1, catching-crooks-siren 0.1", GetPlaying());
    }

    private void Pass(double seconds)
    {
        for (var left = seconds; left > 0; left -= 0.05)
            _time.Pass(Math.Min(left, 0.05));
    }

    /// <summary>Returns the volumes of the playing sounds, and their names without the number of the recording.</summary>
    private string GetPlaying() => string.Join(", ", _time.Application.Scenes.FindAll<AudioSource>()
        .Select(source => string.Create(
            CultureInfo.InvariantCulture, $"{Path.GetFileNameWithoutExtension(source.Clip.Path)[..^2]} {Math.Round(source.Volume, 2)}")));
}
