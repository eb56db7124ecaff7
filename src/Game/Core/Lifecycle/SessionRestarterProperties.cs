using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

public sealed class SessionRestarterProperties(IPropertyDictionary node) : IPropertyGroup<SessionRestarterProperties>
{
    /// <summary>After a longer absence the game starts a new session.</summary>
    public float RestartAfterReturnFromBackgroundSeconds { get; } = node.GetProperty<float>("restartAfterReturnFromBackgroundSeconds");

    public static SessionRestarterProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("sessionRestarter"));
}
