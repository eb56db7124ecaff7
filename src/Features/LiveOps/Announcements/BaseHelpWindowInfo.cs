using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

public enum FooterTypes
{
    None = 0,
    Regular = 1,

    /// <summary>Highlighted, and with a second line if there is a text for it.</summary>
    Special = 2,
}

/// <summary>What a step of an event's help shows.</summary>
/// <param name="FooterText">The text below the picture.</param>
public sealed record HelpWindowInfoSettings(Sprite? Image = null, ILocalizedString? FooterText = null)
{
    /// <summary>The building that the player can get. It is shown instead of the image, with its name.</summary>
    public BuildingProperties? BuildingReward { get; init; }

    /// <summary>Whether an arrow leads from the step before to this one.</summary>
    public bool ShowArrow { get; init; }

    public FooterTypes FooterType { get; init; } = FooterText == null ? FooterTypes.None : FooterTypes.Regular;

    /// <summary>The second line of a special footer.</summary>
    public ILocalizedString? FooterRewardText { get; init; }

    /// <summary>The colours behind the footer.</summary>
    public BannerGradientType GradientType { get; init; }

    /// <summary>Creates the last step, which shows the main reward.</summary>
    public static HelpWindowInfoSettings Reward(BuildingProperties building, ILocalizedString footerText) => new(FooterText: footerText)
    {
        BuildingReward = building,
        ShowArrow = true,
        FooterType = FooterTypes.Special,
        GradientType = BannerGradientType.Default_Purple,
    };
}

/// <summary>A step of an event's help, as a card.</summary>
public sealed class BaseHelpWindowInfo : Component
{
    private const float Width = 390, Height = 500, TextMargin = 14;

    private readonly UIText _number;
    private readonly BuildingPicture _picture = Build.Building(330, 270);
    private readonly Image _arrow = Build.Icon("arrow", 72);
    private readonly QVBText _footerText = Build.Strong().White().Middle().Wrapped(), _footerRewardText = Build.Body().White().Middle().Wrapped();
    private readonly BannerGradient _footer;
    private readonly Tweener _arrowTweener = new(Tween.Shift(new(-4, 0), new(4, 0)).Over(0.8f, Ease.ThereAndBack)) { Loop = true };

    /// <param name="number">The title, unless the step shows a reward.</param>
    public BaseHelpWindowInfo(int number)
    {
        _number = UIText.Literal($"{number}");
        _footer = Build.Band(Build.Column(2, _footerText, _footerRewardText), BannerGradientType.None, TextMargin).Wide(Width);
        Card = Build.Card(_number, Tone.Blue, _picture, _footer).Wide(Width).High(Height);
        Card.With(_arrow, 0, 0.4f, -Build.Near / 2);
        _arrow.Object.Add(_arrowTweener);
        Card.Object.Add(this);
    }

    public FrameViewWithHeader Card { get; }

    public void Initialize(HelpWindowInfoSettings settings)
    {
        var building = settings.BuildingReward;
        if (building == null)
        {
            _picture.Show(settings.Image!, shadow: null);
            Card.Style = CardStyle.Of(Tone.Blue, hasLawn: false);
        }
        else
        {
            _picture.Show(building, imageData: null);
            Card.Style = CardStyle.Of(Tone.Gold, hasLawn: true).On(building.SurfaceType);
        }
        Card.Name.LocalizedString = building?.LocalizedName ?? _number.Value;

        _footer.Object.IsActive = settings.FooterType is not FooterTypes.None;
        _footer.ApplyStyle(settings.GradientType);
        _footerText.LocalizedString = settings.FooterText;
        _footerText.ApplyStyle(settings.FooterType is FooterTypes.Special ? TextStyleType.Gradient_EventYellow : TextStyleType.None);
        _footerRewardText.LocalizedString = settings.FooterRewardText;
        _footerRewardText.Object.IsActive = settings.FooterType is FooterTypes.Special && settings.FooterRewardText != null;

        _arrow.Object.IsActive = settings.ShowArrow;
        _arrow.Transform.SetFlipped(TextDirection.IsRightToLeft);
        if (settings.ShowArrow)
            _arrowTweener.PlayFromStart();
    }
}
