using Harborside.Game.Backend;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Backend;

public sealed class OlderCallFormsTests : IDisposable
{
    private readonly BackendTestClient _client = new();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Older_forms_of_requests_return_the_same_as_the_present_ones()
    {
        var (visiting, leaderboards) = (new TavrinVisitingAPI(_client.Webservice), new TavrinSimpleLeaderboardsAPI(_client.Webservice));
        var wilma = _client.SignUp("Wilma");
        var score = _client.Send<PostLeaderboardScoreResponse>(
            (onSuccess, onError) => leaderboards.PostLeaderboardScore(new(7, 3, 5, 9), onSuccess, onError)).Response!.UpdatedEntry!;
        Assert.Equal((7, 3, 5, 9), (score.XPLevel, score.PrimaryScore, score.SecondaryScore, score.TertiaryScore));
        var around = _client.Send<GetLeaderboardEntriesAroundResponse>(
            (onSuccess, onError) => leaderboards.GetLeaderboardAround40(new(score.TotalScore), onSuccess, onError)).Response!;
        Assert.Contains(around.Entries, entry => entry.UserId == wilma.UserId);

        _client.Send<TavrinBaseAPIResponse>((onSuccess, onError) => visiting.PushVisitingData(wilma.UserId, "islands", 7, onSuccess, onError));
        var code = _client.Send<GetAccountLinkCodeResponseDeprecated>(
            (onSuccess, onError) => _client.Users.GetAccountLinkCode(onSuccess, onError)).Response!.LinkCode!.Code;

        _client.SignUp("Theo");
        var data = _client.Send<TavrinGetVisitingDataResponse>((onSuccess, onError) => visiting.GetVisitingData(wilma.UserId, onSuccess, onError)).Response!;
        Assert.Equal("islands", TavrinStringCompression.Unpack(data.VisitingData!.VisitingDataPayloadBase64));
        var owner = _client.Send<GetAccountLinkMetadataResponseDeprecated>(
            (onSuccess, onError) => _client.Users.GetAccountLinkMetadata(code, onSuccess, onError)).Response!;
        Assert.Equal((code, wilma.DisplayName), (owner.LinkCode, owner.AccountLinkMetaData!.DisplayName));
    }

    [Fact]
    public void Cloud_save_requests_fail_if_the_chosen_API_version_does_not_support_them()
    {
        Assert.Throws<ArgumentOutOfRangeException>("apiVersion", () => new TavrinCloudSavingAPI(apiVersion: 3, _client.Webservice, _client.Credentials));
        TavrinAPIResponseCode? code = null;
        var older = new TavrinCloudSavingAPI(apiVersion: 1, _client.Webservice, _client.Credentials);
        var failure = Assert.Throws<InvalidOperationException>(() => older.GetCloudStorage(_ => { }, error => code = error.ErrorCode));
        Assert.Equal(
            (TavrinAPIResponseCode.Unauthorized, "GetCloudStorage cannot be called when using API version 1, it is only supported between v2 and v3"),
            (code, failure.Message));
    }
}
