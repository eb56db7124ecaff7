using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>What a bar of the city has to say, and perhaps a way to help.</summary>
public sealed class HUDProgressBarTooltip : Component
{
    private const float CloseTooltipDelay = 10, TextWidth = 400;

    public required HUDHint Hint { get; init; }

    public required Image Icon { get; init; }

    public required QVBText TitleLabel { get; init; }

    public required QVBText DescriptionLabel { get; init; }

    public required QVBButton ShopButton { get; init; }

    public static HUDProgressBarTooltip Create(Component bar)
    {
        var (icon, title, description) = (Build.Icon("", 84), Build.Strong(), Build.Body().Wrapped());
        var button = Build.Button("show_me");
        var content = Build.Row(Build.Near, icon, Build.Column(2, title, description).Wide(TextWidth), button);
        return content.Object.Add(new HUDProgressBarTooltip
        {
            Hint = HUDHint.Create(bar, content, CloseTooltipDelay),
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
