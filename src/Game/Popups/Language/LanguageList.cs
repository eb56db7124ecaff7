using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>
/// The frame of the popup with all languages except the present one. Each button shows the name of a language in that language.
/// </summary>
internal static class LanguageList
{
    public static PopupFrame Create(Action<Culture> onChosen)
    {
        var present = Build.Heading(new UIText(Localization.CurrentCulture.NativeName)).Middle();
        var languages = LanguageChoice.GetOfferedCultures().Select(culture =>
        {
            var button = Build.Button(new UIText(culture.NativeName), Tone.Blue);
            button.Clicked += () => onChosen(culture);
            return button;
        });
        var grid = Build.Grid(2, Build.Near, [.. languages]);
        grid.CentresLastRow = true;
        return Build.PopupFrame(
            "menu.language",
            Tone.Blue,
            Build.Column(
                Build.Far,
                Build.Row(Build.Tight, Build.Icon("globe", 54), present).Centred(),
                grid),
            width: Build.Narrow);
    }
}
