using Harborside.Game.UI;

namespace Harborside.Game.Quests;

/// <summary>A star for a completed daily quest. An animation with particles and a sound plays when it is filled.</summary>
public sealed class QuestItemStar : Component
{
    private const float Size = 72;

    private static readonly ParticleEffect Sparkles = new()
    {
        IsLocal = true,
        Duration = 0.1f,
        Bursts = [new ParticleBurst(0, 14)],
        Scatter = 360,
        Speed = (90, 260),
        Drag = 2,
        Lifetime = (0.4f, 0.8f),
        Size = (14, 34),
        Rotation = (0, 360),
        SizeOverLife = [0.4f, 1, 0],
    };

    private readonly Image _icon = Build.Icon("emptyStar", Size);
    private readonly Image _shine = Build.Picture(Resources.Pictures["ui-halo"], 1.9f * Size, 1.9f * Size);
    private readonly ParticleSystem _sparkles = new(Sparkles) { PlaysWhenEnabled = false, Sprites = [Resources.Pictures["effect-sparkle"]] };
    private bool _isFilled;

    public QuestItemStar()
    {
        _icon.Object.Add(FillTweener);
        _shine.Colour = Colour.Hex(0xFFC62E);
        var place = Build.New("Sparkles");
        place.Add(_sparkles);
        Build.Column(0).Wide(Size).High(Size)
            .With(_shine, 0.5f, 0.5f).With(_icon, 0.5f, 0.5f).With(place.Add(new UIParticleRenderer(_sparkles)), 0.5f, 0.5f)
            .Object.Add(this);
    }

    public Tweener FillTweener { get; } = new(
        Tween.Scale(1, 1.7f).Over(0.45f, Ease.ThereAndBack), Tween.Rotation(0, -72).Over(0.45f, Ease.Out));

    /// <summary>Sets the state without an animation.</summary>
    public void Initialize(bool isFilled)
    {
        _isFilled = isFilled;
        FillTweener.StopAndReset();
        Show();
    }

    public void UpdateLook(bool isFilled)
    {
        if (_isFilled == isFilled)
            return;
        _isFilled = isFilled;
        Show();
        if (!isFilled)
            return;
        FillTweener.PlayFromStart();
        _sparkles.Play();
        AudioManager.PlayClip(Clip.CollectCoinsCash);
    }

    private void Show()
    {
        _icon.Sprite = Resources.Pictures[_isFilled ? "icon-experience" : "icon-emptyStar"];
        _shine.Object.IsActive = _isFilled;
    }
}
