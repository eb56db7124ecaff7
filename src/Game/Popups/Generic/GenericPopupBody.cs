using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Shows the contents of a <see cref="GenericPopupRequest"/>, in any scene.</summary>
public sealed class GenericPopupBody : Component
{
    private const float SingleButtonWidth = 320, ButtonHeight = 76, ButtonHeightWithUpperText = 100;

    private readonly GenericPopupImage _image = new();
    private readonly QVBText _body = Build.Strong().Middle().Wrapped(), _body2 = Build.Strong().Middle().Wrapped();
    private GenericPopupRequest? _request;
    private Action<GenericPopupRequest>? _closePopupCallback;
    private bool _isAnswered;

    public GenericPopupBody()
    {
        Window = Build.PopupFrame(
            default,
            Tone.Blue,
            Build.Row(Build.Far, _image, Build.Column(Build.Near, _body, _body2).Grow().Centred()),
            Build.Row(Build.Near, LeftButton, RightButton),
            width: Build.Narrow);
        LeftButton.Button.Clicked += () => OnButtonClicked(_request?.LeftButton);
        RightButton.Button.Clicked += () => OnButtonClicked(_request?.RightButton);
        Window.Object.Add(this);
    }

    public PopupFrame Window { get; }

    public GenericPopupButton LeftButton { get; } = new();

    public GenericPopupButton RightButton { get; } = new();

    public string AnalyticsScreenName => _request?.AnalyticsScreenName ?? "";

    /// <param name="request">The message to show.</param>
    /// <param name="closePopupCallback">Closes the popup that contains this view.</param>
    public void Show(GenericPopupRequest request, Action<GenericPopupRequest> closePopupCallback)
    {
        _request = request;
        _closePopupCallback = closePopupCallback;
        _isAnswered = false;
        Window.Header.TitleText.ApplySettings(request.Title);
        Window.Header.SubtitleText.ApplySettings(request.Subtitle);
        Window.Header.ApplyStyle(request.PopupHeaderStyleType);
        _image.ApplySettings(request.IconSettings);
        _body.ApplySettings(request.Body);
        _body2.ApplySettings(request.Body2);

        // The texts are beside the picture, if there is one.
        var anchor = request.IconSettings == null ? TextAnchor.MiddleCenter : TextAnchor.MiddleLeft;
        (_body.Format, _body2.Format) = (_body.Format with { Anchor = anchor }, _body2.Format with { Anchor = anchor });
        SetButtons(request.LeftButton, request.RightButton);
        Window.CloseButton!.Object.IsActive = request.ShowCloseButton;
    }

    /// <summary>Called by the close button. Unlike Escape and a click on the background, it also runs the action of the request.</summary>
    public void OnCloseClicked() => Answer(_request?.ClosedAction);

    // Two buttons share the width. A single one doesn't fill it, because it would be too large.
    private void SetButtons(ButtonSettings? left, ButtonSettings? right)
    {
        LeftButton.SetButton(left);
        RightButton.SetButton(right);
        var isSingle = left == null || right == null;
        var hasUpperText = left?.UpperText != null || right?.UpperText != null;
        foreach (var button in (ReadOnlySpan<GenericPopupButton>)[LeftButton, RightButton])
        {
            Placement.Of(button).Share = isSingle ? 0 : 1;
            button.High(hasUpperText ? ButtonHeightWithUpperText : ButtonHeight).AtLeast(isSingle ? SingleButtonWidth : 0);
        }
        var hasButton = left != null || right != null;
        LeftButton.Object.Parent!.IsActive = hasButton;
        Window.EnterButton = hasButton ? null : Window.CloseButton;
    }

    private void OnButtonClicked(ButtonSettings? settings)
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        Answer(settings?.Action);
    }

    // The action runs first, and only once, because it may open another popup in front or close this one itself.
    private void Answer(Action? action)
    {
        var request = _request;
        if (request == null || _isAnswered)
            return;
        _isAnswered = true;
        action?.Invoke();
        _closePopupCallback?.Invoke(request);
    }
}
