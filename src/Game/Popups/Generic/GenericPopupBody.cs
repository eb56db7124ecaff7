using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Shows a <see cref="GenericPopupRequest"/>, wherever it may be.</summary>
public sealed class GenericPopupBody : Component
{
    private const float SingleButtonWidth = 320, ButtonHeight = 76, ButtonHeightWithUpperText = 100;

    private GenericPopupRequest? _request;
    private Action<GenericPopupRequest>? _closePopupCallback;
    private bool _isAnswered;

    public required WindowView Window { get; init; }

    public required GenericPopupImage Image { get; init; }

    public required QVBText BodyText { get; init; }

    public required QVBText Body2Text { get; init; }

    public required GenericPopupButton LeftButton { get; init; }

    public required GenericPopupButton RightButton { get; init; }

    public string AnalyticsScreenName => _request?.AnalyticsScreenName ?? "";

    public static GenericPopupBody Create()
    {
        var subtitle = Build.Strong().Middle().Wrapped();
        var image = GenericPopupImage.Create();
        var (body, body2) = (Build.Strong().Middle().Wrapped(), Build.Strong().Middle().Wrapped());
        var (left, right) = (GenericPopupButton.Create(), GenericPopupButton.Create());
        var window = Build.Window(
            default,
            Tone.Blue,
            Build.Column(Build.Near, subtitle, image, body, body2),
            Build.Row(Build.Near, left, right),
            width: Build.Narrow);
        window.Header.SubtitleText = subtitle;
        var view = window.Object.Add(new GenericPopupBody
        {
            Window = window,
            Image = image,
            BodyText = body,
            Body2Text = body2,
            LeftButton = left,
            RightButton = right,
        });
        left.Button.Clicked += () => view.OnButtonClicked(view._request?.LeftButton);
        right.Button.Clicked += () => view.OnButtonClicked(view._request?.RightButton);
        return view;
    }

    /// <param name="request">What to show.</param>
    /// <param name="closePopupCallback">How the popup around it closes.</param>
    public void Show(GenericPopupRequest request, Action<GenericPopupRequest> closePopupCallback)
    {
        (_request, _closePopupCallback, _isAnswered) = (request, closePopupCallback, false);
        Window.Header.TitleText.ApplySettings(request.Title);
        Window.Header.SubtitleText!.ApplySettings(request.Subtitle);
        Window.Header.ApplyStyle(request.PopupHeaderStyleType);
        Image.ApplySettings(request.IconSettings);
        BodyText.ApplySettings(request.Body);
        Body2Text.ApplySettings(request.Body2);
        SetButtons(request.LeftButton, request.RightButton);
        Window.CloseButton!.Object.IsActive = request.ShowCloseButton;
    }

    /// <summary>Unlike the back key and the background, the close button also runs the request's own action.</summary>
    public void OnCloseClicked() => Answer(_request?.ClosedAction);

    // A single answer as wide as the window would shout.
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
        LeftButton.Object.Parent!.IsActive = left != null || right != null;
    }

    private void OnButtonClicked(ButtonSettings? settings)
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        Answer(settings?.Action);
    }

    // The action may open another popup on top, or close this one itself: so it runs first, and only once.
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
