using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The looks of plings: a picture and a number that rise, without any ground.</summary>
internal static class PlingAssetCollection
{
    private const float IconSize = 46;

    public static Pling Create(PlingType plingType)
    {
        var row = plingType switch
        {
            PlingType.Currency => CreateCurrency(),
            PlingType.BuildingProperty => CreateProperty(),
            _ => CreateText(),
        };
        row.Object.Name = $"Pling {plingType}";
        row.Object.Add(new SizeFitter { FitsWidth = true, FitsHeight = true });
        return row.Object.Add(new Pling
        {
            PlingComponent = row.Object.Get<PlingComponent>()!,
            Tweener = row.Object.Add(new Tweener(Tween.Scale(0.3f, 1).Over(0.18f, Ease.BackOut), Tween.Fade(0, 1).Over(0.12f))),
            MoveTweener = row.Object.Add(new Tweener(Tween.Shift(Vector2.Zero, new Vector2(0, 70)).Over(0.9f, Ease.Out))),
        });
    }

    private static Stack CreateCurrency()
    {
        var icon = Build.Icon(size: IconSize);
        var (amount, extra, multiplier) = (Build.Heading().White(), Build.Strong().White(Tone.Gold), Build.Strong().White(Tone.Purple));
        var row = Build.Row(4, icon, amount, extra, multiplier);
        row.Object.Add(new CurrencyPling
        {
            CurrencyView = row.Object.Add(new CurrencyView
            {
                CurrencyComponents =
                [
                    icon.Object.Add(new CurrencyIconView(icon)),
                    amount.Object.Add(new CurrencyAmountView { AmountText = amount, NumberFormatting = NumberFormatting.PlusX }),
                ],
            }),
            ExtraCurrencyAmountView = extra.Object.Add(
                new CurrencyAmountView { AmountText = extra, NumberFormatting = NumberFormatting.PlusX, ZeroHandling = ZeroHandling.Hide }),
            MultiplierText = multiplier,
        });
        return row;
    }

    private static Stack CreateProperty()
    {
        var (icon, text) = (Build.Icon(size: IconSize), Build.Heading().White());
        var row = Build.Row(4, icon, text);
        row.Object.Add(new BuildingPropertyPling { Image = icon, Text = text });
        return row;
    }

    private static Stack CreateText()
    {
        var text = Build.Heading().White();
        var row = Build.Row(0, text);
        row.Object.Add(new TextPling { Text = text });
        return row;
    }
}
