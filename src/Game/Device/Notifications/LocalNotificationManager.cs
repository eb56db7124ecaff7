namespace Harborside.Game.Device;

/// <summary>Reminds the player of the game while it is closed.</summary>
public sealed class LocalNotificationManager
{
    private readonly List<INotificationProvider> _providers = [];

    public void RegisterNotificationProvider(INotificationProvider provider)
    {
        if (_providers.Contains(provider))
            Log.Warning($"{provider.GetType().Name} is already registered.");
        else
            _providers.Add(provider);
    }

    public void UnregisterNotificationProvider(INotificationProvider provider) => _providers.Remove(provider);
}
