using Harborside.Game.Persistence;

namespace Harborside.Game.Social;

[BalancePropertyClass("friends", IsBaseKey = true)]
public sealed class FriendsProperties(IPropertyDictionary group) : IPropertyGroup<FriendsProperties>
{
    /// <summary>The levels of suggested players, relative to the player's own. The maximum is exclusive.</summary>
    [BalanceProperty("suggestionsRange")]
    public Range<int> SuggestionsRange { get; } = group.GetProperty<Range<int>>("suggestionsRange");

    public static FriendsProperties Create(IPropertyDictionaryRoot root, Properties properties) => new(root.GetPropertyDictionary("friends"));
}
