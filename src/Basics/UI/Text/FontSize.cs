namespace Harborside.Game.UI;

/// <summary>The sizes of texts. Labels whose text is too long use the next smaller one.</summary>
public enum FontSize
{
    None = 0,
    Size18 = 18,
    Size20 = 20,
    Size24 = 24,
    Size30 = 30,
    Size36 = 36,
    Size40 = 40,
    Size48 = 48,
    Size60 = 60,
    Size72 = 72,
    Size120 = 120,
}
