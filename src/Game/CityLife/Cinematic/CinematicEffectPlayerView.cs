using Harborside.Game.Backend;
using Harborside.Game.UI;

namespace Harborside.Game.CityLife;

public interface IAvatarView
{
    void UpdateVisuals(ProfileData profile);
}

/// <summary>Shows the owner of the next island between the clouds.</summary>
public sealed class CinematicEffectPlayerView : Component
{
    private const float AvatarSize = 250;

    private readonly Component _avatar = CreateAvatar(AvatarSize);
    private readonly QVBText _playerName = Build.Title().White().Middle();

    public CinematicEffectPlayerView()
    {
        var sign = Build.Framed(Surfaces.Glass, _playerName, new Insets(Build.Edge, Build.Near, Build.Edge, Build.Near));
        var column = Build.Column(Build.Near, _avatar, sign);
        column.Object.Add(new SizeFitter { FitsWidth = true, FitsHeight = true });
        column.Object.Add(this);
    }

    private static Func<float, Component> CreateAvatar { get; } =
        TypeDiscovery.GetFactory<float, Component>(TypeDiscovery.FindTypes(typeof(IAvatarView)).Single());

    /// <param name="profileData">Null if the next island belongs to the player.</param>
    public void UpdateVisuals(ProfileData? profileData)
    {
        Object.IsActive = profileData != null;
        if (profileData == null)
            return;
        _playerName.LocalizedString = Localization.Literal(profileData.DisplayName);
        ((IAvatarView)_avatar).UpdateVisuals(profileData);
    }
}
