using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

[BalancePropertyClass("sessionRestarter", IsBaseKey = true)]
public sealed class SessionRestarterProperties(IPropertyDictionary node) : IPropertyGroup<SessionRestarterProperties>
{
    /// <summary>If the player was away for longer than this, a new session begins.</summary>
    [BalanceProperty("restartAfterReturnFromBackgroundSeconds")]
    public float RestartAfterReturnFromBackgroundSeconds { get; } = node.GetProperty<float>("restartAfterReturnFromBackgroundSeconds");

    public static SessionRestarterProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("sessionRestarter"));
}
