namespace Harborside.Game.UI;

[Flags]
public enum AudioTypeFlags
{
    All = -1,
    None = 0,
    SoundEffect = 1,
    Music = 2,
}
