using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>What a quest asks for, in words.</summary>
/// <param name="getLocalization">The text for an amount. It has a place for the amount, then one for each parameter.</param>
public sealed class QuestDescription(Func<long, ILocalizedString> getLocalization, params IReadOnlyList<ILocalizedString> parameters)
{
    public ILocalizedString Translate(long targetAmount) =>
        Localization.Format(getLocalization(targetAmount), [Localization.Integer(targetAmount), .. parameters]);
}
