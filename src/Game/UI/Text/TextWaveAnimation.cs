using System.Globalization;
using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Makes the letters of a text jump one after the other, and repeats this after a pause.</summary>
public sealed class TextWaveAnimation : Component, IMeshModifier
{
    private const float CharacterYOffset = 12, DelayBetweenCharacters = 0.04f, AnimationDuration = 0.4f, LoopDelay = 3;

    private readonly QVBText _textElement;
    private bool _isPlaying;
    private float _totalAnimatedTime;

    public TextWaveAnimation(QVBText textElement)
    {
        _textElement = textElement;
        textElement.Object.Add(this);
    }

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
            vertices[vertex].Position += new Vector3(0, CharacterYOffset * Ease.ThereAndBack(share), 0);
        }
    }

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
