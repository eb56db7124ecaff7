using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>Shows a level in a balloon, whose colour changes from red to green between the levels 0 and 10.</summary>
public sealed class LevelLabelView(Image balloon, QVBText label) : Component
{
    private static readonly Colour[] LabelColors =
    [
        Colour.Hex(0xED003D), Colour.Hex(0xF30B00), Colour.Hex(0xFF4E00), Colour.Hex(0xFF7200), Colour.Hex(0xFFBD1F), Colour.Hex(0xFFDC1C),
        Colour.Hex(0xEAE200), Colour.Hex(0xCDE500), Colour.Hex(0xA0E200), Colour.Hex(0x6BD800), Colour.Hex(0x00B72F),
    ];

    public void Initialize(int level)
    {
        label.LocalizedString = Localization.Integer(level);
        balloon.Colour = LabelColors[Math.Clamp(level, 0, LabelColors.Length - 1)];
    }
}
