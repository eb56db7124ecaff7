using Harborside.Game.Backend;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.Core;

/// <summary>Advertises other games on the title screen with their icons.</summary>
internal sealed class WelcomeSceneCrossPromoIconsView : Component
{
    private const float IconSize = 100;

    private readonly Component _icons = Row(Near);

    public WelcomeSceneCrossPromoIconsView() => Column(Near, Strong("ad").White(Tone.Blue).Middle(), _icons).Object.Add(this);

    public void ShowMultiple(IEnumerable<CrossPromoAd> games)
    {
        foreach (var game in games)
            ShowSingle(game);
    }

    public void ShowSingle(CrossPromoAd game)
    {
        var icon = new PromotedGame(IconSize, IconSize);
        icon.Show(game);
        icon.Object.SetParent(_icons.Object);
    }
}
