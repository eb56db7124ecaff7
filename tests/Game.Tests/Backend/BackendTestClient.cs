using Harborside.Game.Backend;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Backend;

/// <summary>The game's client for the backend, without the rest of the game, connected to a real server.</summary>
internal sealed class BackendTestClient : IDisposable
{
    private readonly TestTime _time = new();

    public BackendTestClient()
    {
        ServerAddresses.Current.UseOnly(Server.Address);
        Webservice = new TavrinWebservice(Credentials, Routines.ServiceRoutineRunner.CreateRuntime("lone client"));
        Users = new TavrinUsersAPI(Webservice, Credentials);
        CloudSaving = new TavrinCloudSavingAPI(apiVersion: 2, Webservice, Credentials);
    }

    public TestServer Server { get; } = new();

    public TavrinCredentialManager Credentials { get; } = new();

    public TavrinWebservice Webservice { get; }

    public TavrinUsersAPI Users { get; }

    public TavrinCloudSavingAPI CloudSaving { get; }

    public void Dispose()
    {
        _time.Dispose();
        Server.Dispose();
    }

    public MasterAccountUserData SignUp(string name)
    {
        Send<CreateAccountUsernamePasswordResponse>(
            (onSuccess, onError) => Users.RegisterAccountWithUsernamePassword(name, "oatmeal", onSuccess, onError));
        return SignIn(name);
    }

    public MasterAccountUserData SignIn(string name) => Send<UserAuthenticateResponse>((onSuccess, onError) =>
        new TavrinAuthenticationAPI(Credentials, Webservice).AuthenticateUsernamePassword(name, "oatmeal", onSuccess, onError))
        .Response!.MasterAccountData!;

    public void MakeAdministrator(string name) => Server.Database.Write("UPDATE accounts SET is_administrator = 1 WHERE name = $1", name);

    public (T? Response, TavrinAPIResponseCode Code) Send<T>(Action<Action<T>, Action<TavrinErrorResponse>> call)
        where T : TavrinBaseAPIResponse
    {
        (T? Response, TavrinAPIResponseCode Code)? result = null;
        call(response => result = (response, response.ResponseCode), error => result = (null, error.ErrorCode));
        Await(() => result != null);
        return result!.Value;
    }

    public void Await(Func<bool> condition) => _time.Await(condition);
}
