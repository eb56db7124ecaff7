namespace Harborside.Game.Device;

public enum SocialMediaType
{
    Instagram = 0,
    Facebook = 1,
    FacebookFanGroup = 2,
    X = 3,
    YouTube = 4,
    Discord = 5,
}
