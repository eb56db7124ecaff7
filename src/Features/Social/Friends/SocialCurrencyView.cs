using Harborside.Game.Backend;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>Shows what a friend has received.</summary>
public sealed class SocialCurrencyView : Component
{
    private readonly AvatarView _avatar = new(84);
    private readonly QVBText _name = Build.Strong();
    private readonly CurrencyView _currency = Build.Amount(Build.Icon("", 64), Build.Strong());

    public SocialCurrencyView() => Build.Row(Build.Near, _avatar, _name.Grow(), _currency).Object.Add(this);

    public void Initialize(Friend friend, ProfileData profile, Currency currency)
    {
        _currency.Initialize(currency);
        _avatar.UpdateVisuals(profile);
        _name.LocalizedString = Localization.Format(Localization.Key("x_received"), Localization.Literal(friend.DisplayName));
    }
}
