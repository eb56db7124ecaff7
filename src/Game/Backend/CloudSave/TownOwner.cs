using Harborside.Game.Persistence;

namespace Harborside.Game.Backend;

/// <summary>
/// To whom a town on this computer belongs: to a player with an account, or to the guest. That is anybody who plays here while nobody is signed in.
/// </summary>
/// <param name="UserId">The account; empty if the town has none, or if the server has lost it.</param>
/// <param name="Login">
/// The name with which the player has last signed in. It leads to the town if the account was linked to another one or lost. Empty if the town has no account.
/// </param>
/// <param name="Name">The name of the account. It is another one than <paramref name="Login"/> if the player has signed in with a code.</param>
/// <param name="HasStrangerPlayed">Whether somebody else has played in the town of an account since its player was signed in.</param>
/// <param name="HasLeft">Whether the player has signed out, so that the guest's town is opened next.</param>
internal sealed record TownOwner(string UserId = "", string Login = "", string Name = "", bool HasStrangerPlayed = false, bool HasLeft = false)
{
    private const string UserIdKey = "UserId", LoginKey = "Login", NameKey = "OwnerName", StrangerKey = "HasStrangerPlayed", LeftKey = "HasLeft";

    public bool IsGuest => this is { UserId: "", Login: "" };

    public static TownOwner Read(StorageDictionary town) =>
        new(town.Get(UserIdKey, ""), town.Get(LoginKey, ""), town.Get(NameKey, ""), town.Get(StrangerKey, false), town.Get(LeftKey, false));

    public void Write(StorageDictionary town)
    {
        town.Set(UserIdKey, UserId);
        town.Set(LoginKey, Login);
        town.Set(NameKey, Name);
        town.Set(StrangerKey, HasStrangerPlayed);
        town.Set(LeftKey, HasLeft);
    }

    public bool HasLogin(string login) => login != "" && new[] { Login, Name }.Contains(login, StringComparer.OrdinalIgnoreCase);
}
