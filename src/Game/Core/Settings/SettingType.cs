namespace Harborside.Game.Core;

public enum SettingType
{
    Music = 0,
    SoundEffects = 1,
    Notifications = 2,
    Language = 3,
    SocialAuthentication = 4,
}
