using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>What a counter of the HUD is about, and perhaps a way to use or mend it.</summary>
public sealed class HUDTooltip : Component
{
    private const float CloseTooltipDelay = 10, TextWidth = 400;

    public required HUDHint Hint { get; init; }

    public required Image Icon { get; init; }

    public required QVBText TitleLabel { get; init; }

    public required QVBText DescriptionLabel { get; init; }

    public required QVBButton ShopButton { get; init; }

    public static HUDTooltip Create(Component counter)
    {
        var (icon, title, description) = (Build.Icon("", 84), Build.Strong(), Build.Body().Wrapped());
        var button = Build.Button("show_me");
        var content = Build.Row(Build.Near, icon, Build.Column(2, title, description).Wide(TextWidth), button);
        return content.Object.Add(new HUDTooltip
        {
            Hint = HUDHint.Create(counter, content, CloseTooltipDelay),
            Icon = icon,
            TitleLabel = title,
            DescriptionLabel = description,
            ShopButton = button,
        });
    }

    public void Show(Sprite? icon, ILocalizedString title, ILocalizedString description, bool hasShopButton)
    {
        Icon.Sprite = icon;
        TitleLabel.LocalizedString = title;
        DescriptionLabel.LocalizedString = description;
        ShopButton.Object.IsActive = hasShopButton;
        Hint.Open();
    }
}
