using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>One of the daily rewards: green if it was collected, golden if it is due, and blue if it is in the future.</summary>
public sealed class DailyProgressRewardView : Component
{
    public const float DayHeight = 52, Height = CardHeight + Build.Far + DayHeight;

    private const float CardHeight = 330;

    private readonly FrameViewWithHeader _card;
    private readonly Image _icon = Build.Icon("", 128), _tick = Build.Icon("done", 128);
    private readonly QVBText _amount = Build.Title().White().Middle();

    // The number of the day on the progress bar below.
    private readonly QVBText _day = Build.Text(default, new TextSize(24, true)).White().Middle();
    private readonly Plate _dayPlate = Build.New("Day").Add(new Plate { Radius = DayHeight / 2 });
    private readonly Tweener _unlocking;
    private Tone _tone;

    public DailyProgressRewardView()
    {
        _card = Build.Card(default, Tone.Blue, _icon).High(CardHeight).Align(CrossAlignment.Fill).With(_amount, 0.5f, 0.84f).With(_tick, 0.5f, 0.56f);
        _dayPlate.Object.Add(new PaddingBox(default));
        _day.Object.SetParent(_dayPlate.Object);
        _unlocking = _dayPlate.Object.Add(new Tweener(Tween.Scale(1.7f, 1).Over(0.4f, Ease.BackOut)));
        Build.Column(Build.Far, _card, _dayPlate.Wide(DayHeight).High(DayHeight).Centred()).Object.Add(this);
    }

    /// <param name="isLocked">Whether the number of the day stays grey until <see cref="Unlock"/> is called.</param>
    public void Initialize(DailyProgressReward reward, bool isLocked)
    {
        var (currency, isCollected) = (reward.Reward.Currency, reward.State == DailyRewardState.Collected);
        _tone = reward.State switch
        {
            DailyRewardState.Collected => Tone.Green,
            DailyRewardState.Pending => Tone.Gold,
            _ => Tone.Blue,
        };
        _card.Style = CardStyle.Of(_tone, hasLawn: false);
        _card.IsChosen = reward.State == DailyRewardState.Pending;
        _card.Name.LocalizedString = Localization.Format(Localization.Key("day_x"), Localization.Integer(reward.Target));
        _icon.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(currency, CurrencySpriteType.Special);
        _icon.Object.IsActive = _amount.Object.IsActive = !isCollected;
        _amount.LocalizedString = Localization.Integer(currency.Value);
        _tick.Object.IsActive = isCollected;
        _day.LocalizedString = Localization.Integer(reward.Target);
        ShowDay(isLocked);
        _unlocking.StopAndReset(resetToEnd: true);
    }

    /// <summary>Highlights the day when the progress bar has reached it.</summary>
    public void Unlock()
    {
        ShowDay(isLocked: false);
        _unlocking.PlayFromStart();
    }

    private void ShowDay(bool isLocked) => _dayPlate.Face = Palette.Of(isLocked || _tone == Tone.Blue ? Tone.Gray : _tone);
}
