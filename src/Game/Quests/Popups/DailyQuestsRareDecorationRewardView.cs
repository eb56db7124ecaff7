using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>The next rare decoration, and how many shovels the player has for it. Those that he wins land here.</summary>
public sealed class DailyQuestsRareDecorationRewardView : Component
{
    private Core.Game _game = null!;
    private RareDecorationBuildingProperties? _building;
    private long _progress;

    public required Image BuildingImage { get; init; }

    public required QVBText NameText { get; init; }

    public required ProgressBarWithText ProgressBar { get; init; }

    public required CurrencyAnimationTarget CurrencyAnimationTarget { get; init; }

    public static DailyQuestsRareDecorationRewardView Create()
    {
        var (image, name) = (Build.Icon("", 100), Build.Strong().White(Tone.Purple));
        var (bar, shovel) = (Build.Progress(ProgressBarType.Default_Gold, 30), Build.Icon("shovel", 72));
        var look = Build.Button("look", Tone.Blue).Wide(214);
        var row = Build.Row(Build.Far, image, Build.Column(6, name, bar).Grow(), shovel, look);
        var frame = Build.Framed(Surfaces.Event, row, new Insets(Build.Near, 12, Build.Far, 12)).High(QuestItemView.Height);
        var view = frame.Object.Add(new DailyQuestsRareDecorationRewardView
        {
            BuildingImage = image,
            NameText = name,
            ProgressBar = bar,
            CurrencyAnimationTarget = CurrencyAnimationTarget.Create(frame, shovel),
        });
        view.CurrencyAnimationTarget.FlyingCurrencyFinishedPlayingEvent += data => view.SetProgress(view._progress + data.Value, animated: true);
        look.Clicked += view.OnViewClicked;
        return view;
    }

    public void Initialize(Core.Game game) => _game = game;

    /// <summary>Nothing is shown when there is nothing left to dig up.</summary>
    public void Show()
    {
        _building = null;
        if (_game.Properties.FeatureFlagProperties.RareDecorationsEnabled)
            _game.BuildingsManager.TryGetFirstLockedRareDecoration(out _building);
        Object.IsActive = _building != null;
        if (_building == null)
            return;
        BuildingImage.Sprite = House.GetPicture(_building, imageData: null);
        SetProgress(_game.Balance.GetValue(_building.UnlockCurrency.Name), animated: false);
    }

    private void SetProgress(long progress, bool animated)
    {
        if (_building is not { UnlockCurrency.Value: var target })
            return;
        _progress = Math.Min(progress, target);
        NameText.LocalizedString = Localization.Format(
            Localization.Key(
                !_building.IsUnlocked(_game.XPLevel.Level) ? "unlock_x_from_level"
                : _progress < target ? "unlock_x_with_daily_quests" : "unlock_x_now"),
            _building.LocalizedName, Localization.Integer(_building.UnlockLevels.First()));
        if (animated)
            ProgressBar.AnimateProgress(_progress, target);
        else
            ProgressBar.SetProgress(_progress, target);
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
