using System.Globalization;
using System.Text;
using System.Text.Json;
using Ostrelle.Backend.Protocol;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Boards;

/// <summary>
/// The boards have two addresses, one for those of the whole world and one for the leagues. A request names its
/// "target"; it and its answer are scrambled.
/// </summary>
internal sealed class BoardEndpoints(BoardStore boards, Rounds rounds, string key)
{
    public void Map(EndpointMap endpoints)
    {
        endpoints.Post("/globalLeaderboard", call => AnswerAsync(call, static request => Board.Global(request.Required("leaderboard_name"))));
        endpoints.Post("/zonedLeaderboard", call => AnswerAsync(call, static request => Board.Zoned(request.Required("leaderboard_name"), request.Required("zone"))));
    }

    private async Task<string> AnswerAsync(Call call, Func<BoardRequest, Board> find)
    {
        var request = BoardRequest.Read(call.Data, key);
        var board = find(request);
        await rounds.CatchUpAsync();
        var answer = await AnswerAsync(call, request, board);
        return $"\"{Convert.ToBase64String(Encoding.UTF8.GetBytes(Scrambling.Apply(answer, key)))}\"";
    }

    private async Task<string> AnswerAsync(Call call, BoardRequest request, Board board)
    {
        switch (request.Text("target"))
        {
            case "rankUser" or "rankUserSafeOff":
                await PostAsync(call.CallerId, request, board);
                return EndpointMap.True;
            case "getRank":
                return boards.Find(board, call.CallerId)?.Rank.ToString(CultureInfo.InvariantCulture) ?? EndpointMap.False;
            case "getTopUsers":
                return Write(boards.From(board, (Math.Clamp(request.Number("page"), 1, int.MaxValue) - 1) * BoardStore.PageSize + 1, BoardStore.PageSize));
            case "getNearbyUsers":
                return Write(boards.Around(board, call.CallerId));
            case "getFriends":
                return Write(boards.FindAll(board, request.Texts("friend_uuid_list")));
            case "getPastWinners":
                return Write(boards.LastWinners(request.Text("leaderboard_name"), call.CallerId));
            default:
                throw new RefusedException(500, "Unknown target");
        }
    }

    /// <summary>The leagues count winnings. A country's board may be sent the score of the round alone.</summary>
    private Task PostAsync(string member, BoardRequest request, Board board)
    {
        var score = board.Zone.Length > 0 ? request.Number("totalWinnings") : request.FindNumber("score") ?? request.Number("roundScore");
        return boards.PostAsync(board, member, score, new MemberData(
            request.Text("name"), request.Text("picUrl"), request.Text("country"), request.FindNumber("goals") ?? 0, request.FindNumber("levels") ?? 0));
    }

    private static string Write(List<BoardEntry> entries) => JsonSerializer.Serialize(entries);
}
