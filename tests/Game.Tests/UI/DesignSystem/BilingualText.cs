using Harborside.Game.UI;

namespace Harborside.Game.Tests.UI;

/// <summary>A text in English and in Arabic, for pictures of screens whose texts aren't translated.</summary>
internal sealed record BilingualText(string English, string Arabic) : ILocalizedString
{
    public static UIText Say(string english, string arabic) => new(new BilingualText(english, arabic));

    public string Translate() => TextDirection.IsRightToLeft ? Arabic : English;
}
