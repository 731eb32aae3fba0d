using System.Text.Json;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Protocol;

/// <summary>
/// One signed request: who calls, from which network address, the text of the form's field "data", and the service's own
/// address as the caller knows it.
/// </summary>
internal sealed record Call(string CallerId, string Address, string Token, string Data, string Service)
{
    public const int LongestId = ForeignId.Longest;

    /// <summary>More than anybody has friends.</summary>
    private const int MostTexts = 5000;

    /// <summary>To see to so many is as much work as a usual request.</summary>
    private const int TextsForOne = 100;

    /// <summary>Came with the operator's key: it may concern anybody.</summary>
    public bool IsOperators { get; init; }

    /// <summary>Takes from the caller's ration what is as much work as so many requests. False if he has had too much.</summary>
    public required Func<int, bool> Spend { private get; init; }

    public void RequireOperator()
    {
        if (!IsOperators) throw new RefusedException(RefusedException.Expected, "Only operators may do this");
    }

    /// <summary>The data as a list of ids or codes.</summary>
    public IReadOnlyList<string> ReadTexts() => Take(Read<string?[]>());

    /// <summary>Every list in a request is taken from it here, and costs as much as it is long.</summary>
    public IReadOnlyList<string> Take(string?[]? texts)
    {
        if (texts is not { Length: <= MostTexts }) throw Unreadable;
        if (!Spend(texts.Length / TextsForOne)) throw RefusedException.TooMuch;
        return [.. texts.OfType<string>().Distinct()];
    }

    /// <summary>The one code in a list.</summary>
    public string ReadText() => ReadTexts() is [var text] ? text : throw Unreadable;

    public T Read<T>() where T : class => Read<T>(Data);

    public static T Read<T>(string json) where T : class
    {
        try
        {
            return JsonSerializer.Deserialize<T>(json) ?? throw Unreadable;
        }
        catch (JsonException)
        {
            throw Unreadable;
        }
    }

    public static RefusedException Unreadable => new(500, "The request can't be read");
}

/// <summary>A request that is refused; the reply still has the HTTP status 200, since clients retry any other.</summary>
public sealed class RefusedException(int code, string message) : Exception(message)
{
    /// <summary>For refusals that belong to normal play: clients don't log this one.</summary>
    public const int Expected = 508;

    public static RefusedException TooMuch => new(429, "Too many requests: wait a moment");

    /// <summary>The operator reads it in the log: a school that begins to play needs another limit than one that plays much.</summary>
    public static RefusedException TooManyPlayers => new(429, "Too many new players: wait a while");

    public static RefusedException NoAccount => new(500, "There is no such account");

    public int Code { get; } = code;
}
