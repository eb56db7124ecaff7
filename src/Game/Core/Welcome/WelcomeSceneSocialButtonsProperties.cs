using Harborside.Game.Device;
using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

[BalancePropertyClass("socialButtons", IsBaseKey = true)]
public sealed class WelcomeSceneSocialButtonsProperties(IPropertyDictionary node) : IPropertyGroup<WelcomeSceneSocialButtonsProperties>
{
    /// <summary>The buttons of the welcome scene, from left to right.</summary>
    [BalanceProperty("buttons")]
    public IReadOnlyList<SocialMediaType> Buttons { get; } = node.GetPropertyList<SocialMediaType>("buttons");

    public static WelcomeSceneSocialButtonsProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("socialButtons"));
}
