using Harborside.Game.Backend;

namespace Harborside.Game.UI;

/// <summary>Tells whose island comes next.</summary>
public sealed class CinematicEffectPlayerView : Component
{
    public required QVBText PlayerNameText { get; init; }

    public void UpdateVisuals(ProfileData? profileData)
    {
        Object.IsActive = profileData != null;
        if (profileData != null)
            PlayerNameText.LocalizedString = Localization.Literal(profileData.DisplayName);
    }
}
