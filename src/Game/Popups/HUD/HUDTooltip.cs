using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Explains a counter of the HUD, and can offer a button that leads to a solution.</summary>
public sealed class HUDTooltip : Component
{
    private const float CloseTooltipDelay = 10, TextWidth = 400;

    private readonly Image _icon = Build.Icon("", 84);
    private readonly QVBText _title = Build.Strong();

    public HUDTooltip(Component counter)
    {
        var content = Build.Row(Build.Near, _icon, Build.Column(2, _title, Description).Wide(TextWidth), ShopButton);
        Hint = new HUDHint(counter, content, CloseTooltipDelay);
        content.Object.Add(this);
    }

    public HUDHint Hint { get; }

    public QVBText Description { get; } = Build.Body().Wrapped();

    public QVBButton ShopButton { get; } = Build.Button("show_me");

    public void Show(Sprite? icon, ILocalizedString title, ILocalizedString description, bool hasShopButton)
    {
        _icon.Sprite = icon;
        _title.LocalizedString = title;
        Description.LocalizedString = description;
        ShopButton.Object.IsActive = hasShopButton;
        Hint.Open();
    }
}
