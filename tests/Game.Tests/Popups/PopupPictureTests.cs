using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Popups;

[Collection("Window")]
public sealed class PopupPictureTests
{
    private static readonly Dictionary<string, Func<PopupRequest>> Requests = new()
    {
        ["language"] = () => new LanguageSelectPopupRequest(),
        ["support"] = () => new SupportFormPopupRequest(),
        ["spinner"] = () => new SpinnerPopupRequest("test", Localization.Key("support_form.hint")),
        ["error"] = () => GenericPopupRequest.TavrinErrorPopup(),
    };

    private static readonly (string, int, int)[] Sizes = [("wide", 1920, 1080), ("43", 1024, 768), ("small", 854, 480)];

    public static TheoryData<string> Names => [.. Requests.Keys];

    [Theory]
    [MemberData(nameof(Names))]
    public void Every_popup_has_its_picture(string name)
    {
        foreach (var (size, width, height) in Sizes)
        {
            foreach (var language in (ReadOnlySpan<string>)["English", "Arabic"])
            {
                using var stage = new PopupStage(width, height, language);
                stage.Popups.RequestSinglePopup(Requests[name]());
                stage.Look.Show($"{name}-{size}-{language}");
            }
        }
    }
}
