using Harborside.Game.UI;

namespace Harborside.Game.Device;

/// <summary>Creates a row of buttons that open the game's pages on social media, as far as there are any.</summary>
internal static class SocialMediaButtons
{
    public static Component Create(IEnumerable<SocialMediaType> types)
    {
        var buttons = types.Where(SocialMediaLinks.HasPage).Select(CreateButton).ToArray();
        var row = Build.Row(Build.Near, buttons);
        row.Object.IsActive = buttons.Length > 0;
        return row;
    }

    private static QVBButton CreateButton(SocialMediaType type)
    {
        var button = Build.SmallButton(type is SocialMediaType.FacebookFanGroup ? "facebook_group" : UIText.Literal($"{type}"));
        button.Clicked += () => SocialMediaLinks.OpenUrl(type);
        return button;
    }
}
