using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Contains the popups of the title screen.</summary>
public sealed class WelcomeScenePopupManagerView : Component
{
    private Model? _model;
    private SceneLoader? _sceneLoader;

    /// <summary>Adds the parent object of the popups, in front of everything that the screen already contains.</summary>
    public WelcomeScenePopupManagerView(SceneObject screen)
    {
        var popups = new SceneObject("Popups", new UIRect(), screen);
        popups.Rect.Fill();
        var background = new PopupModalBackground();
        (SupportFormPopup, GenericPopup) = (new(background), new(background));
        foreach (var part in (ReadOnlySpan<Component>)[background, SupportFormPopup, GenericPopup])
            part.Object.SetParent(popups);
        popups.Add(this);
    }

    public GenericPopupWelcome GenericPopup { get; }

    public SupportFormPopupWelcome SupportFormPopup { get; }

    // Questions are in front of the support form.
    public IBackButtonReceiver? TopPopup => new WelcomePopup[] { GenericPopup, SupportFormPopup }.FirstOrDefault(popup => popup.IsOpen);

    /// <param name="model">Null if the start of the game has failed.</param>
    public void Initialize(Model? model, SceneLoader sceneLoader) => (_model, _sceneLoader) = (model, sceneLoader);

    /// <summary>Shows a message, unless another one is open.</summary>
    public void ShowGenericPopup(GenericPopupRequest request)
    {
        if (!GenericPopup.IsOpen)
            GenericPopup.Open(request);
    }

    public void ShowSupportFormPopup()
    {
        if (!SupportFormPopup.IsOpen)
            SupportFormPopup.Open();
    }

    /// <summary>Tells the player that the game has crashed but the town is safe, and offers to show the crash report.</summary>
    public void ShowCrashReport(string report) => ShowGenericPopup(new GenericPopupRequest("crash_report")
        .SetTexts(Localization.Key("crash_title"), Localization.Key("crash_body"))
        .SetLeftButton(Localization.Key("ok"))
        .SetRightButton(
            Localization.Key("crash_show"), () => Application.Current.Desktop.ShowFolder(Path.GetDirectoryName(report)!),
            ButtonStyleType.RectangleLarge_Blue));

    /// <summary>Tells the player that the start of the game has failed, and offers another try and the support form.</summary>
    public void ShowModelCrashedPopup() => ShowGenericPopup(new GenericPopupRequest("model_crash_notice")
        .SetTexts(
            Localization.Key("oops_something_went_wrong"),
            Localization.Format(Localization.Key("game_loading_failed_notice_body"), QVBUtilities.GameTitleLocalization))
        .SetIcon(Resources.Pictures["icon-warning"])
        .SetLeftButton(
            Localization.Key("contact_us"),
            ShowSupportFormPopup,
            ButtonStyleType.RectangleLarge_Blue,
            icon: Resources.Pictures["icon-support"])
        .SetRightButton(Localization.Key("restart"), () => _sceneLoader?.LoadScene(new WelcomeSceneRequest(_model))));
}
