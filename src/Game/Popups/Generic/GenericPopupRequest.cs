using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Popups;

/// <summary>A message with up to two buttons, for everything that needs no popup of its own. The setters can be chained.</summary>
public sealed class GenericPopupRequest(string analyticsScreenName) : PopupRequest
{
    public const TextStyleType DefaultBodyStyle = TextStyleType.Shadow_WhiteOnBlack;

    private Func<bool>? _condition;

    public override bool IsValid => _condition?.Invoke() != false;

    public string AnalyticsScreenName => analyticsScreenName;

    public PopupHeaderStyleType PopupHeaderStyleType { get; private set; } = PopupHeaderStyleType.Square_White;

    public TextSettings? Title { get; private set; }

    public TextSettings? Subtitle { get; private set; }

    public TextSettings? Body { get; private set; }

    public TextSettings? Body2 { get; private set; }

    public ButtonSettings? LeftButton { get; private set; }

    public ButtonSettings? RightButton { get; private set; }

    /// <summary>Called by the close button before the popup closes.</summary>
    public Action? ClosedAction { get; private set; }

    public IIconSettings? IconSettings { get; private set; }

    public bool ShowCloseButton { get; private set; } = true;

    /// <summary>Creates a message that a server of the game didn't respond or reported an error.</summary>
    public static GenericPopupRequest TavrinErrorPopup(ILocalizedString? errorText = null) => new GenericPopupRequest("tavrin_error")
        .SetHeaderStyle(PopupHeaderStyleType.Square_Red)
        .SetTexts(Localization.Key("error"), errorText ?? Localization.Key("social_code_error"))
        .SetLeftOkButton();

    /// <summary>Creates a message that the island lacks the surface which a building needs. It leads to the map.</summary>
    public static GenericPopupRequest UnavailableSurfaceTypePopupRequest(
        PopupManager popupManager, IslandsManager islandsManager, IBuildingProperties properties, IBuildingImageData imageData)
    {
        var surface = SurfaceTypeStyleSettingsAssetCollection.GetAsset(properties.SurfaceType).LocalizedName;
        return new GenericPopupRequest("unavailable_surface")
            .SetTexts(
                properties.LocalizedName,
                Localization.Format(Localization.Key("no_x_available_explore"), surface),
                Localization.Format(Localization.Key("has_to_be_built_on_x"), surface))
            .SetIcon(properties, imageData, Resources.Pictures["icon-map"])
            .SetLeftButton(Localization.Key("explore"), () =>
            {
                popupManager.CloseAllOpenPopups(instant: true);
                islandsManager.CloseCurrentIsland();
            })
            .SetRightButton(Localization.Key("perhaps_later"));
    }

    /// <summary>Sets a condition that is checked when the popup is due to open. If it is false, the popup doesn't open.</summary>
    public GenericPopupRequest SetCondition(Func<bool>? isStillTrue)
    {
        _condition = isStillTrue;
        return this;
    }

    /// <summary>Sets how the player can dismiss the popup. If there is no way, the close button is hidden as well.</summary>
    public GenericPopupRequest SetDismissable(PopupDismissableType dismissable, Action? closedAction = null)
    {
        Dismissable = dismissable;
        ShowCloseButton = dismissable != PopupDismissableType.None;
        ClosedAction = closedAction;
        return this;
    }

    /// <summary>Shows the close button even if the player can't dismiss the popup in another way.</summary>
    public GenericPopupRequest SetShowCloseButton()
    {
        ShowCloseButton = true;
        return this;
    }

    public GenericPopupRequest SetHeaderStyle(PopupHeaderStyleType type)
    {
        PopupHeaderStyleType = type;
        return this;
    }

    public GenericPopupRequest SetTexts(
        ILocalizedString title, ILocalizedString body, ILocalizedString? subtitle = null, TextStyleType bodyTextStyle = DefaultBodyStyle)
    {
        (Title, Body) = (new TextSettings(title), new TextSettings(body, bodyTextStyle));
        if (subtitle != null)
            Subtitle = new TextSettings(subtitle);
        return this;
    }

    public GenericPopupRequest SetBody2(ILocalizedString text, TextStyleType textStyleType = DefaultBodyStyle)
    {
        Body2 = new TextSettings(text, textStyleType);
        return this;
    }

    /// <summary>Sets the left button. Like every button, it runs its action and then closes the popup.</summary>
    public GenericPopupRequest SetLeftButton(
        ILocalizedString text,
        Action? action = null,
        ButtonStyleType buttonStyleType = ButtonStyleType.RectangleLarge_Green,
        ILocalizedString? upperText = null,
        Sprite? icon = null)
    {
        LeftButton = new ButtonSettings(text, action, buttonStyleType, upperText, icon);
        return this;
    }

    /// <summary>Sets a left button that shows a price.</summary>
    public GenericPopupRequest SetLeftButton(
        Currency currency,
        Action? action,
        ButtonStyleType buttonStyleType = ButtonStyleType.RectangleLarge_Green,
        ILocalizedString? upperText = null)
    {
        LeftButton = new ButtonSettings(
            Localization.Integer(currency.Value), action, buttonStyleType, upperText,
            CurrencySpriteAssetCollection.GetCurrencySprite(currency, CurrencySpriteType.Default), IsCostly: true);
        return this;
    }

    public GenericPopupRequest SetLeftOkButton(
        Action? action = null,
        ButtonStyleType buttonStyleType = ButtonStyleType.RectangleLarge_Green,
        ILocalizedString? upperText = null,
        Sprite? icon = null) =>
        SetLeftButton(Localization.Key("ok"), action, buttonStyleType, upperText, icon);

    /// <summary>Sets the right button. It is red by default, because it usually changes nothing.</summary>
    public GenericPopupRequest SetRightButton(
        ILocalizedString text,
        Action? action = null,
        ButtonStyleType buttonStyleType = ButtonStyleType.RectangleLarge_Red,
        ILocalizedString? upperText = null,
        Sprite? icon = null)
    {
        RightButton = new ButtonSettings(text, action, buttonStyleType, upperText, icon);
        return this;
    }

    public GenericPopupRequest SetRightCancelButton(
        Action? action = null,
        ButtonStyleType buttonStyleType = ButtonStyleType.RectangleLarge_Red,
        ILocalizedString? upperText = null,
        Sprite? icon = null)
    {
        RightButton = new ButtonSettings(Localization.Key("cancel"), action, buttonStyleType, upperText, icon, IsCancel: true);
        return this;
    }

    public GenericPopupRequest SetIcon(Sprite largeIcon, Sprite? smallIcon = null, bool showBackground = true)
    {
        IconSettings = new ImageIconSettings(largeIcon, smallIcon, showBackground);
        return this;
    }

    /// <summary>Shows a building as it looks on its island.</summary>
    public GenericPopupRequest SetIcon(IBuilding building, Sprite? smallIcon = null) =>
        SetIcon(building.BuildingProperties, new BuildingBuildingImageData(building), smallIcon);

    public GenericPopupRequest SetIcon(IBuildingProperties properties, IBuildingImageData imageData, Sprite? smallIcon = null)
    {
        IconSettings = new BuildingIconSettings(properties, imageData, smallIcon);
        return this;
    }
}

/// <param name="UpperText">A small text above the main text, such as what the player gets.</param>
/// <param name="IsCostly">See <see cref="Button.IsCostly"/>.</param>
/// <param name="IsCancel">Whether Escape clicks it too, if there is no other way to dismiss the popup.</param>
public sealed record ButtonSettings(
    ILocalizedString Text,
    Action? Action,
    ButtonStyleType ButtonStyleType,
    ILocalizedString? UpperText,
    Sprite? Icon,
    bool IsCostly = false,
    bool IsCancel = false);
