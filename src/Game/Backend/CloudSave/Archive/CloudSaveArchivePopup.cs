using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>Shows the towns that the player has given up.</summary>
public sealed class CloudSaveArchivePopupRequest(IReadOnlyList<TavrinCloudSaveData> towns) : PopupRequest
{
    public IReadOnlyList<TavrinCloudSaveData> Towns => towns;
}

/// <summary>One line for each town; a look at it leads to the choice between it and the one that is played.</summary>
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
        foreach (var town in request.Towns)
            CreateLine(town).Object.SetParent(_lines.Object);
    }

    protected override void OnPopupClosed()
    {
        foreach (var line in _lines.Object.Children.ToArray())
            line.Destroy();
        base.OnPopupClosed();
    }

    private PaddingBox CreateLine(TavrinCloudSaveData town)
    {
        var (star, look, time) = (Build.Star(size: 64), Build.SmallButton("account_look"), town.PushedDateTime.LocalDateTime);
        star.Words!.LocalizedString = Localization.Integer(town.PlayerLevel);
        look.Clicked += () => Look(town);
        return Build.Line(star, Build.Strong(new UIText(Localization.Join(
            Localization.LiteralWhiteSpace, Localization.ShortDate(time), Localization.TimeOfDay(time)))), look).High(84);
    }

    private void Look(TavrinCloudSaveData town)
    {
        if (ConflictResolver.IsNewer(town.GameVersion))
        {
            _stage.Game.PopupManager.RequestInActiveSequence(SaveChoice.NewerGameNotice());
            return;
        }
        Interactable = false;
        _stage.Game.GameServer.TavrinServer.CloudStorage.Archive.Get(
            town,
            whole =>
            {
                ClosePopup();
                SaveChoice.AskAboutArchive(_stage, whole);
            },
            () =>
            {
                Interactable = true;
                _stage.Game.SocialLoginManager.ShowError("ACCOUNT_ERROR");
            });
    }
}
