/*
 * Checks what the friend, challenge, gift and bot calls send to the web service. The constructor
 * puts a ScriptedService in place of the network, so each call ends in its list of calls and no
 * server is needed. The table of requests pairs a call with the path and the exact body text that
 * it must lead to, and one theory runs through it.
 */
namespace Ostrelle.Game.Tests;

public sealed class SocialRequestTests : GameTest
{
    private readonly ScriptedService service;

    public SocialRequestTests()
    {
        service = new ScriptedService();
        ProductConfig.ServiceAddress = "http://service";
        WebServiceConfig.SetDefaults();
        new UserData().Country = "I\"N";
        Utilities.GetUniqueID();
    }

    public static TheoryData<Action, string, string> Requests => new()
    {
        { () => WSBuddySystem.SendBuddyRequest(null, "abc1234", null), "/sendBuddyRequest", """["abc1234"]""" },
        { () => WSBuddySystem.AcceptBuddyRequest(null, "agstbdy", true, null), "/acceptBuddyRequests", """{ "buddy_id": "agstbdy", "is_guest": true}""" },
        { () => WSBuddySystem.GetRandomPlayersByLocation(null, 10, false, null), "/getRandomUsersByLocation", """{ "count": 10, "is_guest": false, "country": "I\u0022N"}""" },
        { () => WSBuddySystem.GetGlobalRandomPlayers(null, 25, true, null), "/getRandomUsersGlobal", """{ "count": 25, "is_guest": true}""" },
        { () => WSChallengeSystem.DeleteChallenge(null, "c-1", null), "/deleteChallenge", """["c-1"]""" },
        { () => WSGiftingSystem.GetGiftRequests(null, null), "/getGiftRequests", "{}" },
        { () => WSBots.GetBot(null, 100, 250, null), "/getBot", "[100,250]" },
    };

    [Theory]
    [MemberData(nameof(Requests))]
    public void A_request_carries_its_text(Action send, string path, string body)
    {
        send();
        var call = Assert.Single(service.Calls);
        Assert.Equal(("http://service" + path, body), (call.Address, ScriptedService.Data(call)));
        Assert.Contains(("Tolv-UUID", Device.Id), call.Headers);
    }

    [Fact]
    public void Who_was_asked_to_be_a_friend_is_told_on()
    {
        // This one is sent before the test sets a listener and has to get by without one.
        WSBuddySystem.SendBuddyRequest(null, "first", null);
        string asked = null;
        WSBuddySystem.OnBuddyRequestSent = code => asked = code;
        WSBuddySystem.SendBuddyRequest(null, "second", null);
        Assert.Equal("second", asked);
    }
}
