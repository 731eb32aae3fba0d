using System.Globalization;
using System.Text;
using System.Text.Json;
using Ostrelle.Backend.Accounts;
using Ostrelle.Backend.Protocol;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Boards;

/// <summary>
/// The boards have two addresses, one for those of the whole world and one for the leagues. A request names its
/// "target"; it and its answer are scrambled.
/// </summary>
internal sealed class BoardEndpoints(BoardStore boards, Rounds rounds, LeagueRules rules, LeaguePlayers players, PlayerKeys keys, string scrambleKey)
{
    public void Map(EndpointMap endpoints)
    {
        endpoints.Post("/globalLeaderboard", call => AnswerAsync(call, static request => Board.Global(request.Required("leaderboard_name"))));
        endpoints.Post("/zonedLeaderboard", call => AnswerAsync(call, static request => Board.Zoned(request.Required("leaderboard_name"), request.Required("zone"))));
        endpoints.Post("/testLB", ResetLeaguesAsync);
    }

    private async Task<string> AnswerAsync(Call call, Func<BoardRequest, Board> find)
    {
        var request = BoardRequest.Read(call.Data, scrambleKey);
        var board = find(request);
        if (!rules.Has(board) && !call.IsOperators) throw new RefusedException(500, "The game has no such board");
        await rounds.CatchUpAsync();
        var answer = await AnswerAsync(call, request, board);
        return Quote(Encoding.UTF8.GetBytes(Scrambling.Apply(answer, scrambleKey)));
    }

    private async Task<string> AnswerAsync(Call call, BoardRequest request, Board board)
    {
        switch (request.Text("target"))
        {
            case "rankUser" or "rankUserSafeOff":
                await PostAsync(call, request, board);
                return EndpointMap.True;
            case "getRank":
                // His game may not have seen the award yet that took him up: without a rank it would begin the week anew.
                if (board.Zone.Length > 0 && players.FindZone(call.CallerId) is { } zone) board = Board.Zoned(request.Text("leaderboard_name"), zone);
                return boards.Find(board, call.CallerId)?.Rank.ToString(CultureInfo.InvariantCulture) ?? EndpointMap.False;
            case "getTopUsers":
                return boards.From(board, (Math.Clamp(request.Number("page"), 1, int.MaxValue) - 1) * BoardStore.PageSize + 1, BoardStore.PageSize);
            case "getNearbyUsers":
                return boards.Around(board, call.CallerId);
            case "getFriends":
                return Write(boards.Among(board, call.Take(request.Texts("friend_uuid_list"))));
            case "getPastWinners":
                return Write(boards.LastWinners(request.Text("leaderboard_name"), call.CallerId));
            case "deleteMember":
                await RemoveAsync(call, board, request.Required("UUID"));
                return EndpointMap.True;
            case "deleteLeaderboard":
                call.RequireOperator();
                await boards.EmptyAsync(name => name == board.Name);
                rounds.LetRivalsReturn();
                return EndpointMap.True;
            case "setBlacklist":
                call.RequireOperator();
                await Task.WhenAll(AllOfName(request, board).Select(one => boards.ExileAsync(one, call.CallerId)));
                return EndpointMap.True;
            case "clearBlacklist":
                call.RequireOperator();
                await Task.WhenAll(AllOfName(request, board).Select(one => boards.PardonAsync(one, call.CallerId)));
                return EndpointMap.True;
            default:
                throw new RefusedException(500, "Unknown target");
        }
    }

    /// <summary>
    /// Winnings, for the leagues, and medals count as far as they can be true. To the boards of countries only developers' tools send anything, maybe the
    /// score of the round alone: there are hundreds, and a stranger would fill the disk with them.
    /// </summary>
    private async Task PostAsync(Call call, BoardRequest request, Board board)
    {
        var score = board.Zone.Length > 0 ? request.Number("totalWinnings") : request.FindNumber("score") ?? request.Number("roundScore");
        if (rules.IsCountrys(board)) call.RequireOperator();
        if (!call.IsOperators)
        {
            if (!board.CanHold(score)) throw new RefusedException(500, "Nobody can have reached that");
            if (board.Zone.Length > 0)
            {
                (var zone, score) = await players.JudgeAsync(call.CallerId, board.Zone, score);
                board = Board.Zoned(request.Text("leaderboard_name"), zone);
            }
            else if (rules.CountsMedals(board)) score = players.JudgeMedals(call.CallerId, score);
        }
        await boards.PostAsync(board, call.CallerId, score, new MemberData(
            PlayerName.Shorten(request.Text("name"))!, request.Text("picUrl"), request.Text("country"), request.Count("goals"), request.Count("levels")));
    }

    /// <summary>Players take themselves off: a guest who has logged in moves his scores to his social account.</summary>
    private Task RemoveAsync(Call call, Board board, string member)
    {
        if (!keys.AreOneGame(call.CallerId, member)) call.RequireOperator();
        return boards.RemoveAsync(board, member);
    }

    /// <summary>Who is banned from a board is banned from that of the country, too, and from the leagues: operators have one word for all.</summary>
    private static Board[] AllOfName(BoardRequest request, Board board)
    {
        var name = request.Text("leaderboard_name");
        return [board, Board.Global($"{name}_{request.Text("country")}"), Board.Zoned(name, "")];
    }

    private async Task<string> ResetLeaguesAsync(Call call)
    {
        call.RequireOperator();
        await boards.EmptyAsync(static name => Board.IsZoned(name));
        rounds.LetRivalsReturn();
        return EndpointMap.True;
    }

    /// <summary>As a text in base 64. Pages are long, and asked for all the time.</summary>
    private static string Quote(byte[] answer) => string.Create((answer.Length + 2) / 3 * 4 + 2, answer, static (text, answer) =>
    {
        text[0] = text[^1] = '"';
        Convert.TryToBase64Chars(answer, text[1..^1], out _);
    });

    private static string Write(List<BoardEntry> entries) => JsonSerializer.Serialize(entries);
}
