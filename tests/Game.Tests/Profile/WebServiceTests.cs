/*
 * Follows a web request from the call in WebService to the answer that its caller hears. The
 * constructor routes the traffic to a ScriptedService; a test queues the replies it wants before
 * it sends, and without any the service answers with success and the data true. Step and
 * StepSeconds let frames pass, in which replies arrive, requests are repeated or time out. Hear
 * writes each answer down as the event and its data, and the tests compare that list, the calls
 * and the log.
 */
namespace Ostrelle.Game.Tests;

public sealed class WebServiceTests : GameTest
{
    private readonly ScriptedService service;
    private readonly List<string> answers = [];

    public WebServiceTests()
    {
        service = new ScriptedService();
        ProductConfig.ServiceAddress = "http://service";
        WebServiceConfig.SetDefaults();
    }

    private void Hear(WebServiceEvent inEvent, string inData, object inUserData) => answers.Add($"{inEvent} {inData}");

    [Fact]
    public void A_request_is_signed_and_its_headers_stand_in_order()
    {
        // A form would read a bare + as a space and = as a separator, so these characters show
        // whether the body is escaped on its way.
        WebService.InitGuest(Hear, """{"a":"ü+/="}""", null);
        WebService.InitGuest(Hear, "{}", null);
        var (call, next) = (service.Calls[0], service.Calls[1]);
        Assert.Equal("http://service/initGuest", call.Address);
        Assert.Equal("""{"a":"ü+/="}""", ScriptedService.Data(call));
        Assert.Equal(
            ["Content-Type", "Tolv-Timer", "Tolv-Secure", "Tolv-GameID", "Tolv-Platform", "Tolv-AppVer", "Tolv-BuddyCode", "Tolv-UUID", "Tolv-Key"],
            call.Headers.Select(h => h.Name));
        var headers = call.Headers.ToDictionary(h => h.Name, h => h.Value);
        // The signature is the MD5 of the device's id, the secret key and the timer, in this
        // order, so the timer must be sent along for the service to repeat the sum.
        Assert.Equal(WebRequest.GetMd5Hash(Device.Id + ProductSettings.pInstance._SecretKey + headers["Tolv-Timer"]), headers["Tolv-Secure"]);
        // The timer goes up by one with each request, even within the same frame, so two requests
        // don't share a signature. Index 1 is the timer in the order checked above.
        Assert.Equal(long.Parse(headers["Tolv-Timer"]) + 1, long.Parse(next.Headers[1].Value));
    }

    /// <summary>Who has no such host stays with his service.</summary>
    [Theory]
    [InlineData("", "http://service/initGuest")]
    [InlineData("http://developers", "http://developers/initGuest")]
    public void The_developers_switch_leads_to_their_host(string host, string address)
    {
        // The value 0 already turns the switch on.
        Preferences.Set("wsdbg", 0);
        WebRequest.DeveloperHost = host;
        WebService.InitGuest(Hear, "{}", null);
        Assert.Equal(address, service.Calls[0].Address);
    }

    [Theory]
    [InlineData("""{"code":200,"data":"a\"b"}""", "COMPLETE \"a\"b\"")]
    [InlineData("""{"code":200,"data":true}""", "COMPLETE true")]
    [InlineData("""{"code":200,"data":{"x":[1, 2]}}""", """COMPLETE {"x":[1, 2]}""")]
    [InlineData("""{"code":501,"message":"Hash Check Failed"}""", "ERROR Hash Check Failed", true)]
    [InlineData("""{"code":508,"message":"No such friend"}""", "ERROR No such friend")]
    [InlineData("""{"code":200}""", "ERROR Empty response", true)]
    [InlineData("<html>", "ERROR Empty response", true)]
    [InlineData("[]", "ERROR Empty response", true)]
    [InlineData("""{"code":200,"data":"\ud800"}""", "ERROR Empty response", true)]
    public void A_reply_reaches_the_caller(string reply, string answer, bool isLogged = false)
    {
        // Data that is a string arrives without its outer quotes and escapes, so a\"b becomes a"b;
        // other data arrives as the text it was, spaces included. A code other than 200 gives its
        // message as an error. Whatever holds no readable data, even with code 200, ends as "Empty
        // response".
        service.Replies.Enqueue(new TransferReply(reply));
        WebService.Startup(Hear, null);
        Step(2);
        Assert.Equal([answer], answers);
        // A refusal such as 508 is an error for the caller only, while a failed hash check and an
        // empty response are logged too.
        Assert.Equal(isLogged, Logged.Any(line => line.Text.StartsWith("WebService Error!!")));
    }

    /// <summary>Such a request used to come up again in every frame, and those behind it never.</summary>
    [Fact]
    public void A_caller_who_fails_over_the_answer_hears_it_once_and_holds_nobody_up()
    {
        WebService.Startup((_, data, _) =>
        {
            answers.Add("failing");
            throw new InvalidOperationException(data);
        }, null);
        WebService.InitGuest(Hear, "{}", null);
        // Five frames give a request that was not taken off the queue time to come up again.
        Step(5);
        Assert.Equal(["failing", "COMPLETE true"], answers);
        Assert.Single(Logged, line => line.Kind == LogKind.Exception);
    }

    [Fact]
    public void A_board_that_is_not_scrambled_is_no_answer()
    {
        service.Replies.Enqueue(new TransferReply("""{"code":200,"data":{"board":[]}}"""));
        new WebRequest(ProductConfig.pInstance.GlobalLeaderboard, Hear, null).Execute(WebRequestType.POST);
        Step(3);
        Assert.Equal(["ERROR Empty response"], answers);
    }

    [Fact]
    public void The_secret_award_address_stays_out_of_the_log()
    {
        WebService.AwardAddress = "http://service/0123456789abcdef";
        // Four failures are enough for every try; if they ran out, the service would say yes and
        // the answer would be COMPLETE.
        for (var i = 0; i < 4; i++) service.Replies.Enqueue(TransferReply.Failure("gone"));
        WebService.AddAwardStatus(Hear, "{}", null);
        Step(8);
        Assert.Equal(["ERROR gone"], answers);
        Assert.DoesNotContain(Logged, line => line.Text.Contains("0123456789abcdef"));
    }

    [Fact]
    public void Only_transport_errors_are_tried_again()
    {
        for (var i = 0; i < 3; i++) service.Replies.Enqueue(TransferReply.Failure("gone"));
        WebService.Startup(Hear, null); // one retry
        Step(6);
        Assert.Equal(["ERROR gone"], answers);
        // Two calls are the first try and its one retry. The third failure stays in the queue.
        Assert.Equal(2, service.Calls.Count);
    }

    [Fact]
    public void A_silent_server_times_out_in_game_time()
    {
        // This reply never comes within the test, so only the time limit can end the request.
        service.Replies.Enqueue(new TransferReply("{}", frames: int.MaxValue));
        WebService.Startup(Hear, null);
        StepSeconds(19.9f);
        // At scale 0 game time stands still, so these five seconds don't count. The limit of 20 is
        // passed only below, at 19.9 + 0.2 = 20.1.
        Clock.Scale = 0;
        StepSeconds(5);
        Assert.Empty(answers);
        Clock.Scale = 1;
        StepSeconds(0.2f);
        Assert.Equal(["ERROR ZV system internal error : Timed out"], answers);
        // A timeout is final: unlike a failed transport it is not tried again.
        Assert.Single(service.Calls);
    }

    [Fact]
    public void Dropped_requests_are_never_answered()
    {
        WebService.Startup(Hear, null);
        WebService.InitGuest((_, _, _) => answers.Add("guest"), "{}", null);
        WebRequestProcessor.KillAll();
        Step(2);
        // The guest's callback is not called at all, not even with an error, while the startup
        // request is still answered.
        Assert.Equal(["COMPLETE true"], answers);

        answers.Clear();
        string group = null;
        WebRequestProcessor.OnGroupKilled.Add(this_ => group = this_);
        WebService.InitGuest(Hear, "{}", null);
        WebService.RequestAwardStatus(Hear, null);
        // Only the request of this group is dropped and its name announced; the award status, a
        // GET, still gets its answer.
        WebRequestProcessor.KillGroup("Guest");
        Step(2);
        Assert.Single(answers);
        Assert.Equal("Guest", group);
        Assert.Equal("GET", service.Calls[^1].Method);
    }

    [Fact]
    public void An_unchanged_body_is_answered_at_once_and_not_sent()
    {
        WebService.Save(Hear, """{"gold":1}""", null);
        Step(2);
        WebService.Save(Hear, """{"gold":1}""", null);
        // The second answer is there without a step, and it carries the caller's own body instead
        // of the service's true.
        Assert.Equal(["COMPLETE true", """COMPLETE {"gold":1}"""], answers);
        Assert.Single(service.Calls);
    }

    [Fact]
    public void An_address_belongs_to_the_first_endpoint_that_ends_it()
    {
        // The end of the address decides and the host plays no part. An address that no endpoint
        // ends gives null, not a default.
        Assert.Equal("Guest", WebServiceConfig.GetConfig("http://x/syncGuest").Group);
        Assert.Equal("FB", WebServiceConfig.GetConfig("http://x/sync").Group);
        Assert.Null(WebServiceConfig.GetConfig("http://x/save"));
    }
}
