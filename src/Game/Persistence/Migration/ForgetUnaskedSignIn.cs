namespace Harborside.Game.Persistence;

/// <summary>Before there were accounts, every save said that its player doesn't want one. Nobody had asked him.</summary>
internal sealed class ForgetUnaskedSignIn : IMigrator
{
    public void Migrate(Dictionary<string, object?> storage)
    {
        if (storage.GetValueOrDefault("Settings") is Dictionary<string, object?> settings)
            settings.Remove("SocialAuthenticationAllowed");
    }
}
