using Harborside.Game.Persistence;

namespace Harborside.Game.Social;

[BalancePropertyClass("friends", IsBaseKey = true)]
public sealed class FriendsProperties(IPropertyDictionary group) : IPropertyGroup<FriendsProperties>
{
    /// <summary>How far the levels of suggested players are from the player's own; the upper end isn't meant any more.</summary>
    public Range<int> SuggestionsRange { get; } = group.GetProperty<Range<int>>("suggestionsRange");

    public static FriendsProperties Create(IPropertyDictionaryRoot root, Properties properties) => new(root.GetPropertyDictionary("friends"));
}
