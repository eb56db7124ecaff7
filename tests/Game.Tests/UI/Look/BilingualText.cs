using Harborside.Game.UI;

namespace Harborside.Game.Tests;

/// <summary>A text in the two directions of reading, for pictures of screens that have no texts yet.</summary>
internal sealed record BilingualText(string English, string Arabic) : ILocalizedString
{
    public static UIText Say(string english, string arabic) => new(new BilingualText(english, arabic));

    public string Translate() => TextDirection.IsRightToLeft ? Arabic : English;
}
