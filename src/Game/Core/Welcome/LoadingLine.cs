using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.Core;

/// <summary>The text of loading screens: one of several lines about what has to be done before the town opens.</summary>
internal static class LoadingLine
{
    private const int Lines = 3;

    public static Component Above(ProgressBar bar) => Column(
        Near, Heading(new UIText(Localization.Key($"loading_line_{GameRandom.Shared.Next(1, Lines + 1)}"))).White(Tone.Blue).Middle(), bar);
}
