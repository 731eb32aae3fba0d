namespace Ostrelle.Rooms;

/// <summary>What members may write. Any of them may have changed his game, so each key has an owner, and the room knows him.</summary>
internal sealed partial class Room
{
    /// <summary>Whether a player can be reached.</summary>
    private const int IsBack = 0, IsAway = 1;

    /// <summary>How far he is when he has left, and when his match is over. His next one begins below that again.</summary>
    private const int HasExited = 10, HasEnded = 11;

    /// <summary>So long the master can't say that somebody who is away has lost. Honest games give him a second more.</summary>
    private const double Respite = 24;

    /// <summary>The last stage of a tournament. A single match has no other.</summary>
    private const int Final = 1;

    private readonly List<Property> written = [];
    private readonly List<Property> refused = [];

    /// <summary>Calls that are kept and the members' own properties, in bytes.</summary>
    private int keptBeside;

    private int Size => properties.Size + keptBeside;

    /// <summary>
    /// Whoever writes waits for his own write to come back. So he is answered: what he may not write, with the value that holds. Only
    /// who asks for that again and again has changed his game, and hears no more.
    /// </summary>
    private void Change(EventKind kind, PropertyTable table, Seat author, MessageReader reader)
    {
        var message = reader.Rest.ToArray();
        written.Clear();
        refused.Clear();
        PropertyTable.Read(ref reader, written);
        var taken = 0;
        for (var i = 0; i < written.Count; i++)
            if (table == properties && !MayWrite(author, written[i]) || !Keep(author, table.GrowthBy(written[i]), table == properties)) refused.Add(written[i]);
            else
            {
                table.Set(written[taken++] = written[i]);
                if (table == properties && circle is null) ReportFinal(written[i]);
            }
        if (refused.Count == 0)
        {
            Publish(kind, author.Actor, w => w.Raw(message));
            return;
        }
        written.RemoveRange(taken, refused.Count);
        if (taken > 0) Publish(kind, author.Actor, w => PropertyTable.Write(w, written));
        List<Property> holding = [.. refused.Select(static property => property.Key).Distinct().Select(table.Get)];
        if (author.Ration.MayBeCorrected(holding.Sum(static property => property.Value.Length), server.Now))
            Publish(kind, author.Actor, w => PropertyTable.Write(w, holding), receiver: author.Actor);
    }

    /// <summary>
    /// A player writes what is his. The master speaks for bots and for who is gone or away for long; those who are there he only seats, moves on
    /// and welcomes back. Who has just lost his line comes back to what he has left.
    /// </summary>
    private bool MayWrite(Seat author, in Property property)
    {
        var isMaster = author.Actor == master;
        if (!RoomKeys.TryReadPlayers(property.Key, out var view, out var key)) return isMaster || !RoomKeys.IsMasters(property.Key) && !madeWith.Contains(property.Key);
        var owner = ViewIds.OwnerOf(view);
        if (owner == author.Actor || !isMaster) return owner == author.Actor;
        if (seats.Find(seat => seat.Actor == owner) is not { } player || player.IsAway && server.Now - player.AwaySince >= Respite) return true;
        return key switch
        {
            RoomKeys.Stage or RoomKeys.Group => true,
            RoomKeys.AppStatus => ReadNumber(property) is var status && (status == IsBack || player.IsAway && status == IsAway),
            RoomKeys.AwaySince => player.IsAway,
            RoomKeys.Status => player.IsAway && ReadNumber(property) == HasEnded,
            _ => false,
        };
    }

    /// <summary>What is played for was settled when the room was made: a host who loses would make it less.</summary>
    private void ReportFinal(in Property property)
    {
        if (!property.Key.EndsWith(RoomKeys.Stage, StringComparison.Ordinal) || !RoomKeys.TryReadPlayers(property.Key, out var view, out var key)) return;
        if (key != RoomKeys.Stage || ReadNumber(property) != Final || seats.Find(seat => seat.Actor == ViewIds.OwnerOf(view)) is not { } player) return;
        if (player.EnterFinal(madeFor, server.Now)) server.FinalEntered?.Invoke(player.Caller.User, ReadNumber(listed.Get(RoomKeys.Arena)), madeFor);
    }

    private bool IsPlaying(Seat player) =>
        !ViewIds.Of(player.Actor).Any(view => ReadNumber(properties.Get($"{RoomKeys.Player}{view:D4}{RoomKeys.Status}")) >= HasExited);

    /// <summary>-1 if it is none.</summary>
    private static int ReadNumber(in Property property) => new MessageReader(property.Value).Value() is int number ? number : -1;

    /// <summary>
    /// Whether there is room for so much more. What takes less than before always has its place, and so has the first quarter of what each member
    /// may keep, however much the others do.
    /// </summary>
    private bool Keep(Seat author, int bytes, bool isInTable)
    {
        var (own, most) = (author.Kept + bytes, server.Limits.KeptPerPlayer);
        if (bytes > 0 && (own > most || (own > most / 4 && Size + bytes > server.Limits.KeptPerRoom))) return false;
        author.Kept += bytes;
        if (!isInTable) keptBeside += bytes;
        return true;
    }
}
