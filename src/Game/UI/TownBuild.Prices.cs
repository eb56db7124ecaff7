using Harborside.Game.Economy;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.UI;

public static partial class TownBuild
{
    extension(Build)
    {
        /// <summary>A button with a price. Its colour depends on the currency.</summary>
        /// <param name="above">An optional line above the price that says what the player gets.</param>
        public static CurrencyButton Price(UIText above = default)
        {
            var icon = Icon("", 52);
            var amount = Heading().Middle();
            var note = Note(above);
            var price = Row(6, icon, amount);
            var button = Priced(price, note, [amount], note == null ? [] : [note]);
            return new CurrencyButton(button, Show(price, button, amount, icon));
        }

        /// <summary>A button with a reduced price beside the old one.</summary>
        public static CurrencySaleButton SalePrice(UIText above = default)
        {
            var icon = Icon("", 44);
            var before = Small().Struck();
            var amount = Strong().Middle();
            var note = Note(above);
            var price = Row(10, icon, before, amount);
            var button = Priced(price, note, [amount], note == null ? [before] : [before, note]);
            var view = Show(price, button, amount, icon);
            var old = new CurrencyView(new CurrencyAmountStrikethroughView(before, view.GetCurrencyComponent<CurrencyAmountView>()!));
            var prices = price.Object.Add(new ComparisonCurrencyViews(view, before.Object.Add(old)));
            var sale = Burst(size: 68);
            sale.Hide();
            return button.With(sale, 0, 0.24f, 14).Object.Add(new CurrencySaleButton(button, prices, sale));
        }

        /// <summary>An amount of a currency, which the view sets later.</summary>
        public static CurrencyView Amount(Image icon, QVBText number) =>
            Row(6, icon, number).Object.Add(new CurrencyView(new CurrencyAmountView(number), new CurrencyIconView(icon)));
    }

    private static QVBText? Note(UIText text) => text.IsEmpty ? null : Text(text, new TextSize(20, true)).Middle();

    // The currency icon isn't passed, so that it keeps its colour when the button is grey: the keys differ only in colour.
    private static QVBButton Priced(Component price, QVBText? note, IReadOnlyList<QVBText> texts, IReadOnlyList<QVBText> notes) =>
        note == null
            ? Pressable(Tone.Green, price, 22, 68, texts, icons: [], notes)
            : Pressable(Tone.Green, Column(-3, note, price.Centred()), 22, 100, texts, icons: [], notes);

    private static CurrencyView Show(Component price, QVBButton button, QVBText amount, Image icon) => price.Object.Add(new CurrencyView(
        new CurrencyAmountView(amount) { ZeroHandling = ZeroHandling.Free },
        new CurrencyIconView(icon) { HidesZero = true },
        new ButtonCurrencyViewComponent(button)));
}
