namespace Harborside.Game.Persistence;

/// <summary>Removes the stored refusal of an account: versions without accounts stored it for every player, without having asked.</summary>
internal sealed class ClearSignInRefusal : IMigrator
{
    public void Migrate(Dictionary<string, object?> storage)
    {
        if (storage.GetValueOrDefault("Settings") is Dictionary<string, object?> settings)
            settings.Remove("SocialAuthenticationAllowed");
    }
}
