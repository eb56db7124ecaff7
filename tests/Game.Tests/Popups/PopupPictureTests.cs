using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Popups;

[Collection("Window")]
public sealed class PopupPictureTests
{
    private static readonly Dictionary<string, Func<PopupStage, PopupRequest>> Requests = new()
    {
        ["language"] = _ => new LanguageSelectPopupRequest(),
        ["support"] = _ => new SupportFormPopupRequest(),
        ["spinner"] = _ => new SpinnerPopupRequest("test", Localization.Key("support_form.hint")),
        ["question"] = stage => new GenericPopupRequest("test")
            .SetTexts(Localization.Key("demolish"), Localization.Key("destroy_building_confirm"))
            .SetIcon(
                stage.Model.Game!.Properties.BuildingPropertiesList.GetBuildingProperties("cottage")!,
                smallIcon: Resources.Pictures["icon-bin"])
            .SetLeftButton(Currency.GoldCurrency(35), null, ButtonStyleType.RectangleLarge_Gold, Localization.Key("demolish"))
            .SetRightCancelButton(),
        ["error"] = _ => GenericPopupRequest.TavrinErrorPopup(),
    };

    private static readonly (string, int, int)[] Sizes = [("wide", 1920, 1080), ("43", 1024, 768), ("small", 854, 480)];

    public static TheoryData<string> Names => [.. Requests.Keys];

    [Theory]
    [MemberData(nameof(Names))]
    public void Every_popup_fits_into_every_window_in_every_language(string name)
    {
        foreach (var (size, width, height) in Sizes)
        {
            using var stage = new PopupStage(width, height);
            stage.Popups.RequestSinglePopup(Requests[name](stage));
            foreach (var culture in Localization.AvailableCultures)
            {
                Localization.CurrentCulture = culture;
                stage.Look.Show($"{name}-{size}-{culture.Identifier}");
                stage.Look.AssertTextsFit();
            }
        }
    }
}
