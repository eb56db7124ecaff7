using Harborside.Game.Persistence;

namespace Harborside.Game.Backend;

/// <summary>
/// To whom a town on this computer belongs: to a player with an account, or to the guest. That is anybody who plays here while nobody is signed in.
/// </summary>
/// <param name="UserId">The account; empty if the town has none, or if the server has lost it.</param>
/// <param name="Login">
/// The name with which the player has last signed in. It leads to the town if the account was linked to another one or lost. Empty if the town has no account.
/// </param>
/// <param name="HasStrangerPlayed">Whether somebody else has played in the town of an account since its player was signed in.</param>
internal sealed record TownOwner(string UserId = "", string Login = "", bool HasStrangerPlayed = false)
{
    private const string UserIdKey = "UserId", LoginKey = "Login", StrangerKey = "HasStrangerPlayed";

    public bool IsGuest => this is { UserId: "", Login: "" };

    public static TownOwner Read(StorageDictionary town) => new(town.Get(UserIdKey, ""), town.Get(LoginKey, ""), town.Get(StrangerKey, false));

    public void Write(StorageDictionary town)
    {
        town.Set(UserIdKey, UserId);
        town.Set(LoginKey, Login);
        town.Set(StrangerKey, HasStrangerPlayed);
    }

    public bool HasLogin(string login) => login != "" && string.Equals(Login, login, StringComparison.OrdinalIgnoreCase);
}
