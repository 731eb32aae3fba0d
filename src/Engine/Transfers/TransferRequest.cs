using System.Text;

namespace Ostrelle.Engine;

/// <summary>What a transfer asks for. Headers go out in their order.</summary>
/// <param name="Limit">The most bytes that an answer of the network may have, see <see cref="AnswerLimit"/>.</param>
public sealed record TransferRequest(string Method, string Address, IReadOnlyList<(string Name, string Value)> Headers, byte[]? Body, int Limit = AnswerLimit.Record)
{
    public string BodyText => Body is null ? "" : Encoding.UTF8.GetString(Body);
}
