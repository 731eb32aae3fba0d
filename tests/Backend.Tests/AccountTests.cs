/*
 * Plays the game's part towards the service over HTTP, and checks what becomes of accounts, saves,
 * awards and pictures. Post and Get name a player and return the reply's JSON, where code is the
 * outcome and data the content; Send is for replies whose HTTP status or bytes matter. A save
 * answers only true, so tests read the kept state back with another /initGuest, which returns the
 * stored profile once there is one. RestartAsync comes between two checks where something has to
 * outlast the running service.
 */
namespace Ostrelle.Backend.Tests;

public sealed class AccountTests : ServiceTest
{
    /// <summary>
    /// Gold is 10 unless a test says otherwise, so a reply with 77 or 5 can only come from what was
    /// stored, not from the profile just sent. The "x" within CustomData is what the awards test
    /// replaces.
    /// </summary>
    private static string Profile(string id, int gold = 10) => $$"""{"HardCurrency":{{gold}},"CustomData":{"UUID":"x"},"UUID":"{{id}}","FBID":null}""";

    [Fact]
    public async Task The_game_can_ask_whether_the_service_is_there()
    {
        using var reply = await Send(HttpMethod.Get, "/", "", null, "");
        Assert.True(reply.IsSuccessStatusCode);
    }

    [Fact]
    public async Task A_guest_is_kept_and_comes_back_after_a_new_installation()
    {
        Assert.Equal("true", (await Post("/initGuest", "d1", Profile("d1")))["data"]!.ToJsonString());
        Assert.Equal("true", (await Post("/save", "d1", Profile("d1", 77)))["data"]!.ToJsonString());
        var back = await Post("/initGuest", "d1", Profile("d1"));
        Assert.Equal(77, (int)back["data"]!["HardCurrency"]!);
    }

    [Fact]
    public async Task A_guest_of_another_service_has_his_account_from_the_first_save()
    {
        // No /initGuest comes before, so the save alone has to create the account.
        await Post("/save", "d1", Profile("d1", 77));
        Assert.Equal(77, (int)(await Post("/initGuest", "d1", Profile("d1")))["data"]!["HardCurrency"]!);
    }

    [Theory]
    [InlineData("a wrong secret", "d1", "{}", 501)]
    [InlineData(Secret, "", "{}", 501)]
    [InlineData(Secret, "123", "{}", 500)] // a social account that nobody has connected
    [InlineData(Secret, "d1", """{"UUID":"d2"}""", 500)]
    [InlineData(Secret, "d1", """{"UUID":"d1"} and more""", 500)]
    [InlineData(Secret, "d1", """{"UUID":"d1","CareerProgress":[{"index":"\ud83d"}]}""", 500)]
    [InlineData(Secret, "d1", """{"UUID":"d1","CustomData":{"\udc00":1}}""", 500)]
    [InlineData(Secret, "d1", """{"UUID":"d1","CustomData":1,"CustomData":2}""", 500)]
    [InlineData(Secret, "d1", "[]", 500)]
    [InlineData(Secret, "d1", "", 500)]
    public async Task A_save_is_refused(string secret, string caller, string data, int code)
    {
        // The 5 stored here must still be there at the end: a refused save changes nothing.
        await Post("/initGuest", "d1", Profile("d1", 5));
        Assert.Equal(code, (int)(await Post("/save", caller, data, secret))["code"]!);
        Assert.Equal(5, (int)(await Post("/initGuest", "d1", Profile("d1")))["data"]!["HardCurrency"]!);
    }

    /// <summary>Friends see each other's ids, and every copy of the game has the secret.</summary>
    [Fact]
    public async Task An_id_belongs_to_the_game_that_came_with_it_first()
    {
        await Post("/initGuest", "d1", Profile("d1"));
        Assert.Equal(501, await Save("somebody else's"));
        Assert.Equal(501, await Save(""));
        // The operator's key is let in but doesn't take the id over, as the player's own key still
        // works below.
        Assert.Equal(200, await Save(OperatorKey));
        // After this the first key can only be known from storage.
        await RestartAsync();
        Assert.Equal(501, await Save("somebody else's"));
        Assert.Equal(200, await Save("the key of d1"));

        async Task<int> Save(string key) => (int)(await Post("/save", "d1", Profile("d1"), key: key))["code"]!;
    }

    [Fact]
    public async Task A_body_over_the_limit_is_refused()
    {
        // Here the refusal is the HTTP status itself, not a code within the JSON.
        using var reply = await Send(HttpMethod.Post, "/save", "d1", new string('x', 200_000), Secret);
        Assert.Equal(413, (int)reply.StatusCode);
    }

    [Fact]
    public async Task Start_up_tells_the_time_and_the_resets()
    {
        var data = (await Post("/startup", "d1"))["data"]!;
        Assert.Equal("2026-12-20T10:00:00Z", (string)data["isoTime"]!);
        Assert.Equal("IN", (string)data["userCountry"]!);
        Assert.Equal("127.0.0.1", (string)data["userIpAddress"]!);
        Assert.Equal(14 * 3600, (long)data["dailyLBReset"]!);
        // Sunday is day 0, so the reset is 7 days after the last midnight: 604,800 seconds less
        // the 36,000 gone by at ten o'clock.
        Assert.Equal(568_800, (long)data["weeklyLBReset"]!); // a Sunday: a whole week ahead
    }

    /// <summary>A game that ended before it had shown an award used to lose it. A second grant came under the first one's id, and no game took it.</summary>
    [Fact]
    public async Task Awards_are_handed_out_under_the_same_id_until_they_are_collected()
    {
        Assert.Equal("[]", await Awards("d1"));
        await Post("/" + AwardPath, "d1", """{"rewardName":"ServerAwards"}""");
        await Post("/" + AwardPath, "d1", """{"rewardName":"ServerMessage","id":"gift_1"}""");
        // The same id again adds no second award, so the list below has two entries, and none for
        // the grant to d2.
        await Post("/" + AwardPath, "d1", """{"rewardName":"ServerMessage","id":"gift_1"}""");
        await Post("/" + AwardPath, "d2", """{"rewardName":"ServerMessage"}""");
        var both = await Awards("d1");
        Assert.Matches("""^\[{"rewardName":"ServerAwards","id":"award \w+"},{"rewardName":"ServerMessage","id":"gift_1"}]$""", both);
        Clock.Now += TimeSpan.FromDays(20);
        await RestartAsync();
        Assert.Equal(both, await Awards("d1"));
        // Cut at its quotation marks, the list has the first award's id as piece 7, after
        // rewardName, ServerAwards and id at 1, 3 and 5.
        var id = both.Split('"')[7];
        // A profile that lists Award- and the id as settled collects that award. The other entries
        // come close to gift_1 but differ by a sign, by case, at the end or at the start, so it
        // must stay.
        await Post("/initGuest", "d1", Profile("d1").Replace("\"x\"", $"""
            "x","SettledPurchases":"\nAward-{id}\nAward-gift-1\nAward-Gift_1\nAward-gift_12\nReAward-gift_1"
            """));
        Assert.Equal("""[{"rewardName":"ServerMessage","id":"gift_1"}]""", await Awards("d1"));
        await Post("/" + AwardPath, "d1", """{"rewardName":"ServerAwards"}""");
        // The piece compared is the first award with its id but without its closing brace. A new
        // grant needs a new id, or the game would take it for the settled one.
        Assert.DoesNotContain(both[1..both.IndexOf('}')], await Awards("d1"));

        async Task<string> Awards(string player) => (await Get("/requestAwardStatus", player))["data"]!.ToJsonString();
    }

    [Fact]
    public async Task Only_a_picture_is_stored_as_a_picture()
    {
        var png = Convert.ToBase64String(Picture);
        Assert.Equal(500, (int)(await Post("/storeUserImage", "d1", png))["code"]!); // no such account
        await Post("/initGuest", "d1", Profile("d1"));
        Assert.Equal("true", (await Post("/storeUserImage", "d1", png))["data"]!.ToJsonString());
        Assert.Equal("true", (await Post("/storeUserImage", "d1", png))["data"]!.ToJsonString());
        Assert.Equal("false", (await Post("/storeUserImage", "d1", "bm8gcGljdHVyZQ=="))["data"]!.ToJsonString());
        Assert.Equal(Picture, await Http.GetByteArrayAsync(Address + "/userImages/d1.png"));
        // From a time when more was allowed.
        using (var database = TestDatabase.Open(Options.Database)) await database.WriteAsync("UPDATE images SET png = $0", (byte[])[.. Picture, .. new byte[310_000]]);
        // With 310,000 bytes added the picture is over PlayerPicture.LargestFile, 307,200, so d1
        // gets what a player without a picture gets.
        Assert.Equal(await Http.GetByteArrayAsync(Address + "/userImages/nobody.png"), await Http.GetByteArrayAsync(Address + "/userImages/d1.png"));
    }

    [Theory]
    [InlineData("1000000000000017", "1000000000000017", 200)]
    [InlineData("1000000000000017", "18", 404)]
    [InlineData("d1", "d1", 404)] // guests' faces aren't found by number
    public async Task Everybody_sees_the_picture_of_a_social_account(string owner, string asked, int status)
    {
        await Post("/initGuest", owner, Profile(owner));
        await Post("/storeUserImage", owner, Convert.ToBase64String(Picture));
        using var reply = await Send(HttpMethod.Get, $"/{asked}/picture?type=large", "", null, "");
        Assert.Equal(status, (int)reply.StatusCode);
        if (status == 200) Assert.Equal(Picture, await reply.Content.ReadAsByteArrayAsync());
    }

    /// <summary>Only so many: each face that is asked for is kept.</summary>
    [Theory]
    [InlineData("10", 200)]
    [InlineData("99", 200)]
    [InlineData("100", 404)]
    [InlineData("010", 404)]
    [InlineData("..", 404)]
    public async Task Friends_who_do_not_play_have_faces(string number, int status)
    {
        // 10 and 99 are the ends of the range. 010 would be a second name for a face that 10
        // already has.
        using var reply = await Send(HttpMethod.Get, $"/faces/p50x50/{number}.jpg", "", null, "");
        Assert.Equal(status, (int)reply.StatusCode);
    }

    [Fact]
    public async Task Many_saves_at_once_all_arrive()
    {
        await Task.WhenAll(Enumerable.Range(0, 200).Select(i => Post("/initGuest", "p" + i, Profile("p" + i, i))));
        var kept = await Task.WhenAll(Enumerable.Range(0, 200).Select(i => Post("/initGuest", "p" + i, Profile("p" + i))));
        // WhenAll keeps the order of its tasks, not that of the answers, so place i must hold the
        // gold of player i.
        Assert.Equal(Enumerable.Range(0, 200), kept.Select(reply => (int)reply["data"]!["HardCurrency"]!));
    }
}
