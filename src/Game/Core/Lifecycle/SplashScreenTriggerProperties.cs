using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

public sealed class SplashScreenTriggerProperties(IPropertyDictionary node)
{
    /// <summary>After a longer absence the splash screen greets the player.</summary>
    public float ShowAfterReturnFromBackgroundSeconds { get; } = node.GetProperty<float>("showAfterReturnFromBackgroundSeconds");
}
