using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Shows how much experience the next level needs when the player clicks the level bar.</summary>
public sealed class XPNeededView : Component
{
    private const float ShownSeconds = 3;

    private readonly XPLevel _xpLevel;
    private readonly HUDHint _hint;
    private readonly QVBText _text = Build.Strong().Middle();
    private readonly Button _button;

    public XPNeededView(Component levelBar, XPLevel xpLevel)
    {
        (_xpLevel, _hint) = (xpLevel, new HUDHint(levelBar, _text, ShownSeconds));
        _button = FocusRing.Around(levelBar.Object.Add(new Button { IsSwitch = true }));
        _button.Clicked += OnClicked;
        Listen<Action<int>>(_ => UpdateButton(), on => xpLevel.LevelUpEvent += on, on => xpLevel.LevelUpEvent -= on);
        UpdateButton();
        levelBar.Object.Add(this);
    }

    public void UpdateText() => _text.LocalizedString =
        Localization.Format(Localization.Key("xp_needed"), Localization.Integer(_xpLevel.GetRemainingXpUntilLevelUp()));

    public void Show()
    {
        UpdateText();
        _hint.Open();
    }

    public void Hide(bool animated)
    {
        if (animated)
            _hint.Hide();
        else
            _hint.HideInstant();
    }

    private void UpdateButton() => _button.IsInteractable = !_xpLevel.HasReachedMaxLevel;

    private void OnClicked()
    {
        if (_hint.IsVisible)
            Hide(animated: true);
        else
            Show();
    }
}
