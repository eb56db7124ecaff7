using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.Device;

/// <summary>Creates the picture on the community page of the settings: characters on a shore, one of whom speaks.</summary>
internal static class CommunityPicture
{
    // With these sizes the speech balloon takes two lines in every language, and fits above the heads.
    private const float PersonHeight = 335, Width = 480, Tail = 0.26f;

    private static readonly (string Name, float X)[] People =
        [("juna-welcome", 0.27f), ("suvi-laugh", 0.75f), ("hetty-proud", 0.51f), ("marlo-sly", 1), ("dot-welcome", 0)];

    public static Component Create(UIText words)
    {
        var shore = Shore();
        shore.With(Picture(Resources.Pictures["lighthouse"], 150, 230), 0.87f, 0.3f);
        foreach (var (name, x) in People)
            shore.Over(Person(name, PersonHeight), x, 1);

        // The tail points at Dot, who stands on the right in right-to-left languages.
        var tail = TextDirection.IsRightToLeft ? 1 - Tail : Tail;
        var speech = Framed(Surfaces.SpeechFromBelowAt(tail), Strong(words).Middle().Wrapped(), new Insets(Far, Near, Far, Near)).Wide(Width);
        return Scene(shore.Over(speech, 0, 0, Far, Near)).Align(UI.CrossAlignment.Fill);
    }
}
