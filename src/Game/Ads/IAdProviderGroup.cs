using System.Collections;

namespace Harborside.Game.Ads;

/// <summary>A service that provides ads of several types. To connect one, pass it to the <see cref="AdProviderPool"/>.</summary>
public interface IAdProviderGroup
{
    /// <summary>Whether all of its providers have an ad.</summary>
    bool HasCachedSuccessfully { get; }

    /// <summary>Connects the service.</summary>
    IEnumerator Initialize()
    {
        yield break;
    }

    void Release()
    {
    }

    void UpdateConsent(bool hasConsent)
    {
    }

    /// <summary>Returns null if the service has no ads of this type.</summary>
    IAdProvider? TryGetAdProvider(AdType type);

    /// <summary>Loads an ad for each provider.</summary>
    IEnumerator StartCaching();

    void ClearCache()
    {
    }
}
