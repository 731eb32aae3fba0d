namespace Ostrelle.Backend.Protocol;

/// <summary>One signed request: who calls, from which network address, and the text of the form's field "data".</summary>
public sealed record Call(string CallerId, string Address, string Token, string Data)
{
    /// <summary>Came with the operator's key: it may concern anybody.</summary>
    public bool IsOperators { get; init; }

    public void RequireOperator()
    {
        if (!IsOperators) throw new RefusedException(RefusedException.Expected, "Only operators may do this");
    }
}

/// <summary>A request that is refused; the reply still has the HTTP status 200, since clients retry any other.</summary>
public sealed class RefusedException(int code, string message) : Exception(message)
{
    /// <summary>For refusals that belong to normal play: clients don't log this one.</summary>
    public const int Expected = 508;

    public static RefusedException NoAccount => new(500, "There is no such account");

    public int Code { get; } = code;
}
