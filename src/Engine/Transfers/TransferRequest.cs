using System.Text;

namespace Ostrelle.Engine;

/// <summary>What a transfer asks for. Headers go out in their order.</summary>
public sealed record TransferRequest(string Method, string Address, IReadOnlyList<(string Name, string Value)> Headers, byte[]? Body)
{
    public string BodyText => Body is null ? "" : Encoding.UTF8.GetString(Body);
}
