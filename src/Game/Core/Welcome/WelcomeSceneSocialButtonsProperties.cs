using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

public sealed class WelcomeSceneSocialButtonsProperties(IPropertyDictionary node)
{
    /// <summary>The buttons of the welcome scene, from left to right.</summary>
    public IReadOnlyList<SocialMediaType> Buttons { get; } = node.GetPropertyList<SocialMediaType>("buttons");
}
