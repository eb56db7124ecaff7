using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>Shows the next rare decoration and how many shovels the player has for it. New shovels fly here.</summary>
public sealed class DailyQuestsRareDecorationRewardView : Component
{
    private readonly Game _game;
    private readonly Image _image = Build.Icon("", 100), _lock = Build.Icon("lock", 48);
    private readonly QVBButton _look = Build.Button("look", Tone.Blue);
    private readonly Tweener _shaking = new(Tween.Rotation(-10, 10).Over(0.8f, Ease.ThereAndBack)) { Loop = true };
    private readonly QVBText _text = Build.Strong().White(Tone.Purple);
    private readonly ProgressBarWithText _bar = Build.Progress(ProgressBarType.Default_Gold, 30);
    private RareDecorationBuildingProperties? _building;

    public DailyQuestsRareDecorationRewardView(Game game)
    {
        _game = game;
        _image.ApplyMaterial(MaterialType.UI_ClipGreyscale);
        _lock.Object.Add(_shaking);
        _text.LocalizedString = Localization.Format(Localization.Key("unlock_x_with_daily_quests"), Localization.Key("rare_decorations"));
        HoverTooltip.On(_image, () => new UIText(_building!.LocalizedName));
        var shovel = Build.Icon("shovel", 72);
        var row = Build.Row(Build.Far, _image.With(_lock, 0.84f, 0.8f), Build.Column(6, _text, _bar).Grow(), shovel, _look.Wide(214));
        var frame = Build.Framed(Surfaces.Event, row, new Insets(Build.Near, 12, Build.Far, 12)).High(QuestItemView.Height);
        CurrencyAnimationTarget = CurrencyAnimationTarget.Create(frame, shovel);
        CurrencyAnimationTarget.FlyingCurrencyFinishedPlayingEvent += _ => ShowProgress(animated: true);
        _look.Clicked += OnViewClicked;
        frame.Object.Add(this);
    }

    public CurrencyAnimationTarget CurrencyAnimationTarget { get; }

    /// <summary>Shows the next rare decoration, or hides this view if there is none left.</summary>
    public void Show()
    {
        _building = null;
        if (_game.Properties.FeatureFlagProperties.RareDecorationsEnabled)
            _game.BuildingsManager.TryGetFirstLockedRareDecoration(out _building);
        Object.IsActive = _building != null;
        if (_building == null)
            return;
        _image.Sprite = BuildingPicture.GetPicture(
            _building, new ManualBuildingImageData(_game.AccessoryIndexRegistrar.GetNextAccessoryIndex(_building), Level: 0));
        ShowProgress(animated: false);
    }

    // Shows the balance instead of adding up what arrives: shovels that were flying when the popup opened are already part of it.
    private void ShowProgress(bool animated)
    {
        if (_building is not { UnlockCurrency: { Value: var target } price })
            return;
        var progress = Math.Min(_game.Balance.GetValue(price.Name), target);
        _look.IsInteractable = progress == target;
        if (progress == target)
            _shaking.PlayIfStopped();
        else
            _shaking.StopAndReset();
        if (animated)
            _bar.AnimateProgress(progress, target);
        else
            _bar.SetProgress(progress, target);
    }

    private void OnViewClicked()
    {
        if (_building == null)
            return;
        var request = new ShopPopupRequest(_building);
        _game.PopupManager.RequestInActiveSequence(request);
        _game.PopupManager.CloseAllPopupsBelow(request);
    }
}
