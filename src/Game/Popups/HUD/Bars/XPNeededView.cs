using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>A tap on the level bar tells what the next level takes.</summary>
public sealed class XPNeededView : Component
{
    private const float ShownSeconds = 3;

    private readonly XPLevel _xpLevel;
    private readonly HUDHint _hint;
    private readonly QVBText _text = Build.Strong().Middle();

    public XPNeededView(Component levelBar, XPLevel xpLevel)
    {
        (_xpLevel, _hint) = (xpLevel, new HUDHint(levelBar, _text, ShownSeconds));
        FocusRing.Around(levelBar.Object.Add(new Button())).Clicked += OnClicked;
        UpdateText();
        levelBar.Object.Add(this);
    }

    public void UpdateText() => _text.LocalizedString = _xpLevel.HasReachedMaxLevel
        ? Localization.Key("highest_level_text")
        : Localization.Format(Localization.Key("xp_needed"), Localization.Integer(_xpLevel.GetRemainingXpUntilLevelUp()));

    private void OnClicked()
    {
        UpdateText();
        if (_hint.IsVisible)
            _hint.Hide();
        else
            _hint.Open();
    }
}
