using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>How all events announce themselves. What the green button leads to is up to the kind of event.</summary>
public abstract class AnnouncementPopup<TRequest> : Popup<TRequest>
    where TRequest : AnnouncementPopupRequest
{
    private Action? _closeCallback;

    protected EventStage Stage { get; private set; } = null!;

    protected Core.Game Game { get; private set; } = null!;

    protected Image Picture { get; private set; } = null!;

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        Game = stage.Game;
    }

    /// <summary>Builds the screen.</summary>
    /// <param name="beside">What else stands below the picture.</param>
    protected Popup OnStage(Component? beside = null)
    {
        Picture = Build.Picture(null, 760, 600);
        Stage = EventStage.Create(Build.Column(Build.Near, Picture, beside));
        Stage.CloseButton.Clicked += OnCloseClicked;
        Stage.Button.Clicked += () =>
        {
            OnButtonPressed();
            OnCloseClicked();
        };
        return this.In(Stage.Sky, Picture, Stage.Button);
    }

    protected override void OnPopupOpen(TRequest request)
    {
        _closeCallback = request.CloseCallback;
        var asset = request.LoadedAsset;
        Picture.Sprite = asset.GetImage(AnnouncementPopupRequest.BackgroundImageKey);
        Stage.Say(
            asset.GetText("Title", out _), asset.GetText("Subtitle", out _), asset.GetText("Description", out _),
            asset.TryGetText("Speaker", out var speaker, out _, out _) ? speaker.Translate() : "");
        Stage.Button.Texts[0].LocalizedString =
            asset.TryGetText("Button", out var button, out _, out _) ? button : Localization.Key("play_now");
        Stage.CountDown(request.EndTime);
    }

    /// <summary>The player wants to go where the event is. The popup closes by itself.</summary>
    protected virtual void OnButtonPressed()
    {
    }

    protected override void OnPopupClosed()
    {
        Stage.CountDown(null);
        base.OnPopupClosed();
        _closeCallback?.Invoke();
        _closeCallback = null;
    }
}

public sealed class BasicAnnouncementPopup : AnnouncementPopup<BasicAnnouncementPopupRequest>, IPopupTemplate
{
    public override string AnalyticsScreenName => Request?.AnalyticsScreenName ?? "";

    public static Popup Create() => new BasicAnnouncementPopup().OnStage();
}
