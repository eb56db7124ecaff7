using System.Globalization;
using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Makes the letters of a text jump one after the other, and repeats this after a pause.</summary>
public sealed class TextWaveAnimation : Component, IMeshModifier
{
    private readonly QVBText _textElement;
    private bool _isPlaying;
    private float _totalAnimatedTime;

    public TextWaveAnimation(QVBText textElement)
    {
        _textElement = textElement;
        textElement.Object.Add(this);
    }

    /// <summary>Whether the animation starts whenever the text appears. It does so after <see cref="Play"/>, until <see cref="Stop"/>.</summary>
    public bool PlayOnEnable { get => _isPlaying; init => _isPlaying = value; }

    /// <summary>The movement of a letter: maps the share of its time to that of the height.</summary>
    public Func<float, float> Curve { get; init; } = Ease.ThereAndBack;

    public float CharacterYOffset { get; init; } = 12;

    /// <summary>In seconds, like the following durations.</summary>
    public float DelayBetweenCharacters { get; init; } = 0.04f;

    public float AnimationDuration { get; init; } = 0.4f;

    public float LoopDelay { get; init; } = 3;

    private float MovingTime => (DelayBetweenCharacters * _textElement.Text.Length) + AnimationDuration;

    public void Play() => (_isPlaying, _totalAnimatedTime) = (true, 0);

    public void Stop()
    {
        (_isPlaying, _totalAnimatedTime) = (false, 0);
        _textElement.Change();
    }

    void IMeshModifier.Modify(UIMesh mesh)
    {
        if (!_isPlaying || _totalAnimatedTime >= MovingTime)
            return;
        var vertices = mesh.Vertices;
        for (var vertex = 0; vertex < vertices.Length; vertex++)
        {
            var start = DelayBetweenCharacters * FindGroupStart(_textElement.Text, _textElement.GetCharacter(vertex));
            var share = Math.Clamp((_totalAnimatedTime - start) / AnimationDuration, 0, 1);
            vertices[vertex].Position += new Vector3(0, CharacterYOffset * Curve(share), 0);
        }
    }

    protected override void OnEnabled() => _totalAnimatedTime = 0;

    protected override void OnUpdate()
    {
        if (!_isPlaying)
            return;
        if (_totalAnimatedTime < MovingTime)
            _textElement.Change();
        _totalAnimatedTime += Application.Current.Clock.Delta;
        if (_totalAnimatedTime >= MovingTime + LoopDelay)
            _totalAnimatedTime = 0;
    }

    // Diacritical marks move with their letter, and connected Arabic letters with the whole word.
    private static int FindGroupStart(string text, int character)
    {
        while (character > 0 && (IsMark(text[character]) || (IsJoined(text[character]) && IsJoined(text[character - 1]))))
            character--;
        return character;
    }

    private static bool IsMark(char letter) => char.GetUnicodeCategory(letter) is UnicodeCategory.NonSpacingMark;

    private static bool IsJoined(char letter) => letter is >= '\u0600' and <= '\u06FF';
}
