using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>The text that tells the player what to do in a quest.</summary>
/// <param name="getLocalization">Gets the text for an amount. Its first placeholder is the amount, the others are the parameters.</param>
public sealed class QuestDescription(Func<long, ILocalizedString> getLocalization, params IReadOnlyList<ILocalizedString> parameters)
{
    public ILocalizedString Translate(long targetAmount) =>
        Localization.Format(getLocalization(targetAmount), [Localization.Integer(targetAmount), .. parameters]);
}
