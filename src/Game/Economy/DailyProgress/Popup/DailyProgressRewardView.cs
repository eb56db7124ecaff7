using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>One reward of the daily row: green when it was taken, golden when it is due, blue while it lies ahead.</summary>
public sealed class DailyProgressRewardView : Component
{
    public const float DayHeight = 52, Height = CardHeight + Build.Far + DayHeight;

    private const float CardHeight = 330, Fading = 0.35f;

    public required Card Card { get; init; }

    public required Image Icon { get; init; }

    public required QVBText AmountText { get; init; }

    /// <summary>The day on the way below.</summary>
    public required QVBText DayText { get; init; }

    public required Plate DayPlate { get; init; }

    public required Image CollectedIcon { get; init; }

    public static DailyProgressRewardView Create()
    {
        var (icon, amount, tick) = (Build.Icon("", 128), Build.Title().White().Middle(), Build.Icon("done", 84));
        var card = Build.Card(default, Tone.Blue, icon).High(CardHeight).Stand(Stand.Fill);
        card.With(amount, 0.5f, 0.84f).With(tick, 0.5f, 0.56f);
        var day = Build.Words(default, new TextSize(24, true)).White().Middle();
        var plate = new SceneObject("Day", new UIRect()).Add(new Plate { Radius = DayHeight / 2 });
        plate.Object.Add(new Inset(default));
        day.Object.SetParent(plate.Object);
        return Build.Column(Build.Far, card, plate.Wide(DayHeight).High(DayHeight).Centred()).Object.Add(new DailyProgressRewardView
        {
            Card = card,
            Icon = icon,
            AmountText = amount,
            DayText = day,
            DayPlate = plate,
            CollectedIcon = tick,
        });
    }

    public void Initialize(DailyProgressReward reward)
    {
        var (currency, isCollected) = (reward.Reward.Currency, reward.State == DailyRewardState.Collected);
        var tone = reward.State switch
        {
            DailyRewardState.Collected => Tone.Green,
            DailyRewardState.Pending => Tone.Gold,
            _ => Tone.Blue,
        };
        Card.Look = CardLook.Of(tone, hasLawn: false);
        Card.IsChosen = reward.State == DailyRewardState.Pending;
        Card.Name.LocalizedString = Localization.Format(Localization.Key("day_x"), Localization.Integer(reward.Target));
        Icon.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(currency, CurrencySpriteType.Special);
        Icon.Colour = Colour.White.WithAlpha(isCollected ? Fading : 1);
        AmountText.Object.IsActive = !isCollected;
        AmountText.LocalizedString = Localization.Integer(currency.Value);
        CollectedIcon.Object.IsActive = isCollected;
        DayText.LocalizedString = Localization.Integer(reward.Target);
        DayPlate.Face = Tints.Of(tone == Tone.Blue ? Tone.Gray : tone);
    }
}
