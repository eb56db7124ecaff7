using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>Shows the archived saves, whose towns the player has replaced by others.</summary>
public sealed class CloudSaveArchivePopupRequest(IReadOnlyList<TavrinCloudSaveData> towns) : PopupRequest
{
    public IReadOnlyList<TavrinCloudSaveData> Saves => towns;
}

/// <summary>Shows a line for each save. Its button opens the popup in which the player chooses between that town and the current one.</summary>
internal sealed class CloudSaveArchivePopup : ToggleableInteractionPopup<CloudSaveArchivePopupRequest>
{
    private readonly GameStage _stage;
    private readonly Component _lines = Build.Column(Build.Tight);

    public CloudSaveArchivePopup(GameStage stage)
    {
        _stage = stage;
        var window = Build.PopupFrame("account_drawer", Tone.Blue, Build.Column(Build.Near, Build.Body("account_drawer_text").Wrapped(), _lines));
        window.Object.Add(CanvasGroup);
        this.In(window);
    }

    public override string AnalyticsScreenName => "town_drawer";

    protected override void OnPopupOpen(CloudSaveArchivePopupRequest request)
    {
        base.OnPopupOpen(request);
        foreach (var save in request.Saves)
            CreateLine(save).Object.SetParent(_lines.Object);
    }

    protected override void OnPopupClosed()
    {
        foreach (var line in _lines.Object.Children.ToArray())
            line.Destroy();
        base.OnPopupClosed();
    }

    private PaddingBox CreateLine(TavrinCloudSaveData save)
    {
        var (star, lookButton, time) = (Build.Star(size: 64), Build.SmallButton("account_look"), save.PushedDateTime.LocalDateTime);
        star.Words!.LocalizedString = Localization.Integer(save.PlayerLevel);
        lookButton.Clicked += () => Open(save);
        return Build.Line(star, Build.Strong(new UIText(Localization.Join(
            Localization.LiteralWhiteSpace, Localization.ShortDate(time), Localization.TimeOfDay(time)))), lookButton).High(84);
    }

    private void Open(TavrinCloudSaveData save)
    {
        if (ConflictResolver.IsNewer(save.GameVersion))
        {
            _stage.Game.PopupManager.RequestInActiveSequence(SaveChoice.NewerGameNotice());
            return;
        }
        Interactable = false;
        _stage.Game.GameServer.TavrinServer.CloudStorage.Archive.Get(
            save,
            complete =>
            {
                ClosePopup();
                SaveChoice.AskAboutArchive(_stage, complete);
            },
            () =>
            {
                Interactable = true;
                _stage.Game.SocialLoginManager.ShowError("ACCOUNT_ERROR");
            });
    }
}
