using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>A tap on the level bar tells what the next level takes.</summary>
public sealed class XPNeededView : Component
{
    private const float ShownSeconds = 3;

    private XPLevel _xpLevel = null!;

    public required HUDHint Hint { get; init; }

    public required QVBText Text { get; init; }

    public required Button Button { get; init; }

    public static XPNeededView Create(Component levelBar)
    {
        var text = Build.Strong().Middle();
        return levelBar.Object.Add(new XPNeededView
        {
            Hint = HUDHint.Create(levelBar, text, ShownSeconds),
            Text = text,
            Button = FocusRing.Around(levelBar.Object.Add(new Button())),
        });
    }

    public void Initialize(XPLevel xpLevel)
    {
        _xpLevel = xpLevel;
        Button.Clicked += OnClicked;
        UpdateText();
    }

    public void UpdateText()
    {
        Button.IsInteractable = !_xpLevel.HasReachedMaxLevel;
        Text.LocalizedString = Localization.Format(
            Localization.Key("xp_needed"), Localization.Integer(_xpLevel.GetRemainingXpUntilLevelUp()));
    }

    private void OnClicked()
    {
        UpdateText();
        if (Hint.IsVisible)
            Hint.Hide();
        else
            Hint.Open();
    }
}
