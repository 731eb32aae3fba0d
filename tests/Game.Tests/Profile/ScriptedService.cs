using System.Web;

namespace Ostrelle.Game.Tests;

/// <summary>Answers the game's requests as a test wants it and keeps them.</summary>
internal sealed class ScriptedService
{
    public ScriptedService() => Transfer.Script = Answer;

    public List<TransferRequest> Calls { get; } = [];

    /// <summary>The replies still to come; when they run out, the service says yes to everything.</summary>
    public Queue<TransferReply> Replies { get; } = [];

    public static string Data(TransferRequest call) => HttpUtility.ParseQueryString(call.BodyText)["data"];

    private TransferReply Answer(TransferRequest request)
    {
        if (!Transfer.IsWeb(request.Address)) return null;
        Calls.Add(request);
        return Replies.Count > 0 ? Replies.Dequeue() : new TransferReply("""{"code":200,"message":"Success","data":true}""");
    }
}
