using System.Collections;
using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.LiveOps;

/// <summary>Shows the door that the player has clicked, so that they can open it.</summary>
/// <param name="itemIndex">Index of the door, from 0.</param>
/// <param name="onClaimed">Called when the door is open and the reward has been paid out.</param>
public sealed class AdventCalendarEventClaimRewardPopupRequest(
    AdventCalendarEvent adventCalendarEvent, AdventCalendarReward reward, int itemIndex, Action onClaimed)
    : PopupRequest(PopupDismissableType.None, hiddenHudRegions: HUDRegionFlags.All)
{
    public AdventCalendarEvent AdventCalendarEvent => adventCalendarEvent;

    public AdventCalendarReward Reward => reward;

    public int ItemIndex => itemIndex;

    /// <summary>Whether the calendar has more doors than usual, and this is one of them.</summary>
    public bool IsBonusGift => itemIndex > 24;

    public Action OnClaimed => onClaimed;
}

/// <summary>
/// Shows a closed door, and its reward as soon as the player opens it. The reward is claimed only then: if the game ends earlier, the
/// player can choose a door again.
/// </summary>
public sealed class AdventCalendarEventClaimRewardPopup : Popup<AdventCalendarEventClaimRewardPopupRequest>
{
    private const float Middle = 960, DoorBottom = 800, Size = 3.4f;
    private const float BeforeLight = 0.25f, BeforePayment = 0.5f, BetweenPlings = 0.25f;

    private readonly Game _game;
    private readonly CelebrationBackground _sky = Celebration(Tone.Purple, 0.5f, 0.5f, hasConfetti: false);
    private readonly CelebrationBackground _confetti = Celebration(Tone.Purple);
    private readonly Surface _front = EventScreenParts.Plane("Front");
    private readonly QVBText _text = Heading().White().Middle().Wrapped();
    private readonly QVBText _surprise = Strong("doors_surprise_text").White().Middle().Wrapped();
    private Surface? _door;

    public AdventCalendarEventClaimRewardPopup(GameStage stage)
    {
        _game = stage.Game;
        _front
            .With(_text.Wide(900), 0, 0, Middle, 100)
            .With(_surprise.Wide(900), 0, 0, Middle, 170)
            .With(OpenButton, 0, 0, Middle, 940)
            .With(CollectButton, 0, 0, Middle, 940);
        OpenButton.Breathe();
        OpenButton.Clicked += OnOpenClicked;
        CollectButton.Clicked += ClosePopup;
        this.In(_sky.Lay(_confetti, default).Lay(EventScreenParts.Scene(_front, isCentred: true), default), _front);
    }

    public QVBButton OpenButton { get; } = Button("doors_open").Wide(360).High(92);

    public QVBButton CollectButton { get; } = Button("collect").Wide(360).High(92);

    public override string AnalyticsScreenName => "popup_advent_calendar_claim_reward";

    protected override FPSLimitRequestSource? FluidFramesSource => FPSLimitRequestSource.AdventCalendarClaimRewardPopup;

    protected override void OnPopupOpen(AdventCalendarEventClaimRewardPopupRequest request)
    {
        _text.LocalizedString = request.IsBonusGift ? Localization.Key("doors_surprise") : request.AdventCalendarEvent.Assets?.Title;
        _surprise.Object.IsActive = request.IsBonusGift;
        (OpenButton.Object.IsActive, OpenButton.IsInteractable) = (true, true);
        (CollectButton.Object.IsActive, _confetti.Object.IsActive) = (false, false);
        ShowDoor(request, isOpen: false);
    }

    private void ShowDoor(AdventCalendarEventClaimRewardPopupRequest request, bool isOpen)
    {
        var (calendar, reward) = (request.AdventCalendarEvent, request.Reward.Reward);
        _door?.Object.Destroy();
        _door = EventScreenParts.Plane("Door");
        _door.Object.SetParent(_front.Object);
        _door.Object.SiblingIndex = 0;
        _door.Object.Rect.Fill();
        _door.With(EventScreenParts.Halo(900, Colour.Hex(0xFFF3B8, isOpen ? 1 : 0.5f)), 0, 0, Middle, 560);
        _door.PutDoor(calendar, request.ItemIndex, Middle, DoorBottom, Size, isOpen);
        if (!isOpen)
        {
            _door.PutWreath(Middle, DoorBottom, Size);
            return;
        }
        var rewardView = EventScreenParts.RewardPicture(reward, 250, new Vector2(520, 500));
        rewardView.Object.Add(new CurrencyAnimationSource()).Initialize(request.Reward);
        rewardView.Object.Add(new Tweener(Tween.Scale(0.2f, 1).Over(0.4f, Ease.BackOut)) { PlayOnStart = true });
        _door.With(rewardView, 0, 0, Middle, DoorBottom - 230);
        _door.PutOpeningDoor(calendar.GetPresentSpriteForItemIndex(request.ItemIndex), Middle, DoorBottom, Size);
    }

    private void OnOpenClicked()
    {
        OpenButton.IsInteractable = false;
        StartRoutine(OpenRoutine(Request!));
    }

    private IEnumerator OpenRoutine(AdventCalendarEventClaimRewardPopupRequest request)
    {
        AudioManager.PlayClip(Clip.QuestComplete);
        yield return new WaitSeconds(BeforeLight);
        _confetti.Object.IsActive = true;
        _surprise.Object.IsActive = false;
        ShowDoor(request, isOpen: true);
        StartRoutine(PlingRoutine());
        yield return new WaitSeconds(BeforePayment);
        if (!request.AdventCalendarEvent.ClaimReward(request.ItemIndex, request.Reward))
        {
            ClosePopup();
            yield break;
        }
        _game.RewardDistributor.AddPendingReward(
            request.Reward.Reward, BuildingObtainSource.AdventCalendarEvent, CurrenciesEarnedReason.AdventCalendarEvent, earnSource: request.Reward);
        request.OnClaimed();
        if (request.Reward.Reward.Buildings.First() is { } building)
            _text.LocalizedString = building.BuildingProperties.LocalizedName;
        else if (request.Reward.Reward.Roads is [var road, ..])
            _text.LocalizedString = RoadTileAssetCollection.GetAsset(road).LocalizedName;
        (OpenButton.Object.IsActive, CollectButton.Object.IsActive) = (false, true);
    }

    // The sounds that go with the confetti.
    private static IEnumerator PlingRoutine()
    {
        for (var pling = 0; pling < 3; pling++)
        {
            AudioManager.PlayClip(Clip.RewardPling);
            yield return new WaitSeconds(BetweenPlings);
        }
    }
}
