using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>A message with up to two buttons, for all that needs no popup of its own. Its setters can be chained.</summary>
public sealed class GenericPopupRequest(string analyticsScreenName) : PopupRequest
{
    public string AnalyticsScreenName => analyticsScreenName;

    public ILocalizedString? Title { get; private set; }

    public ILocalizedString? Subtitle { get; private set; }

    public ILocalizedString? Body { get; private set; }

    public ButtonSettings? LeftButton { get; private set; }

    public ButtonSettings? RightButton { get; private set; }

    /// <summary>The building or other grid object that is pictured beside the text.</summary>
    public (IGridTileProperties Properties, IBuildingImageData? ImageData)? Icon { get; private set; }

    public GenericPopupRequest SetTexts(ILocalizedString title, ILocalizedString body, ILocalizedString? subtitle = null)
    {
        (Title, Body, Subtitle) = (title, body, subtitle ?? Subtitle);
        return this;
    }

    /// <summary>Every button closes the popup; its action runs before that.</summary>
    public GenericPopupRequest SetLeftButton(ILocalizedString text, Action? action = null)
    {
        LeftButton = new ButtonSettings(text, action);
        return this;
    }

    public GenericPopupRequest SetLeftButton(Currency price, Action action)
    {
        LeftButton = new ButtonSettings(Localization.EmptyLocalizedString, action, price);
        return this;
    }

    public GenericPopupRequest SetRightButton(ILocalizedString text, Action? action = null)
    {
        RightButton = new ButtonSettings(text, action);
        return this;
    }

    public GenericPopupRequest SetRightCancelButton(Action? action = null) => SetRightButton(Localization.Key("cancel"), action);

    public GenericPopupRequest SetIcon(IGridTileProperties properties, IBuildingImageData? imageData = null)
    {
        Icon = (properties, imageData);
        return this;
    }
}

/// <param name="Icon">The name of an icon.</param>
public sealed record ButtonSettings(ILocalizedString Text, Action? Action, Currency? Price = null, string? Icon = null);
