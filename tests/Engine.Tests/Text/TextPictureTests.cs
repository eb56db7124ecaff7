namespace Harborside.Engine.Tests;

public sealed class TextPictureTests
{
    private const int RowHeight = 150;

    private static readonly (string Text, bool IsRightToLeft)[] Samples =
    [
        ("Your people want more fun: build a park, a café or a cinema. 1,234,567", false),
        ("Light <b>bold</b>, <i>italic</i>, <size=40>large</size> and <color=#F04B3E>red</color>", false),
        ("Je bewoners willen méér plezier! Şehrin İstanbul kadar güzel", false),
        ("يريد سكانك المزيد من المرح: ابنِ حديقة أو مقهى أو سينما (Harborside 2) بسعر 1,250 عملة", true),
        ("مردم شما سرگرمی بیشتری می‌خواهند: ۱۲۳ سکه، ۴۵٪", true),
        ("ชาวเมืองของคุณต้องการความสนุกมากขึ้น สร้างสวนสาธารณะ ร้านกาแฟ หรือโรงภาพยนตร์ 1,250", false),
        ("✗ ✓ ★ ♥ → € 12% – “quoted” … 🎁 💰 🏗️", false),
    ];

    /// <summary>Saves pictures/texts.png beside the test program. Look at it after every change of how text is drawn.</summary>
    [Fact]
    public void Texts_of_every_language_are_drawn_plain_and_as_labels()
    {
        var height = Samples.Length * RowHeight;
        using var canvas = new TextCanvas(1200, height);
        canvas.Fill(new Rect(0, 0, 600, height), Colour.Hex(0xFFF8E6));
        canvas.Fill(new Rect(600, 0, 600, height), Colour.Hex(0x2FA0EE));
        for (var row = 0; row < Samples.Length; row++)
        {
            var (text, isRightToLeft) = Samples[row];
            var format = new TextFormat { IsWrapped = true, HasMarkup = true, IsRightToLeft = isRightToLeft };
            var label = format with { Size = 36, BalancesLines = true };
            var anchor = isRightToLeft ? TextAnchor.MiddleRight : TextAnchor.MiddleLeft;
            var plain = format with { Weight = FontWeight.Regular, Anchor = anchor };
            canvas.Write(text, AreaOf(row, 0), plain, new TextPaint(Colour.Hex(0x5C3519)));
            canvas.Write(text, AreaOf(row, 600), label, TextPaint.Label(Colour.White, Colour.Hex(0x123F66)));
        }
        canvas.Save("texts.png");
        for (var row = 0; row < Samples.Length; row++)
        {
            Assert.InRange(canvas.CountInk(AreaOf(row, 0)), 1000, 20000);
            Assert.InRange(canvas.CountInk(AreaOf(row, 600)), 5000, 60000);
        }

        Rect AreaOf(int row, int left) => new(left + 20, height - ((row + 1) * RowHeight), 560, RowHeight);
    }
}
