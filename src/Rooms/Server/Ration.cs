namespace Ostrelle.Rooms;

/// <summary>What a user has taken of the server. It outlasts his connections, or he would only have to come anew.</summary>
internal sealed class Ration(RoomLimits limits, Allowance network)
{
    /// <summary>What a message costs beside its bytes, once for each who gets it.</summary>
    private const int EachMessage = 32;

    /// <summary>So small a part of what he may send is more than any honest game needs.</summary>
    private const double Modest = 1 / 8.0;

    /// <summary>In all arenas.</summary>
    private const int SecondsOfMatch = 60;

    /// <summary>So much can be saved up, for opponents may give up at once.</summary>
    private const int SecondsAtOnce = 5 * SecondsOfMatch;

    /// <summary>So long he may stay away and still hear what has become of his match.</summary>
    private const double SecondsOfNews = 24 * 60 * 60;

    private readonly Allowance sent = new(limits.BytesAtOnce, limits.BytesPerSecond);
    private readonly Allowance sentModestly = new(limits.BytesAtOnce * Modest, limits.BytesPerSecond * Modest);
    private readonly Allowance corrections = new(limits.BytesAtOnce, limits.BytesPerSecond);
    private readonly Allowance entries = new(limits.EntriesPerMinute, limits.EntriesPerMinute / 60.0);
    private readonly Allowance finals = new(SecondsAtOnce, perSecond: 1);
    private int places;

    /// <summary>What all behind his address may send together.</summary>
    public Allowance Network { get; set; } = network;

    /// <summary>His one connection.</summary>
    public Session? Session { get; set; }

    /// <summary>His one seat.</summary>
    public Seat? Seat { get; set; }

    /// <summary>The one that he has opened last.</summary>
    public Room? LastRoom { get; set; }

    /// <summary>His last room whose players had all lost it at once, if there was one: nobody has won there.</summary>
    public EarlierServer? CalledOff { get; set; }

    public bool HasPlace => Volatile.Read(ref places) < limits.PlacesPerPlayer;

    public void TakePlace() => Interlocked.Increment(ref places);

    public void ReturnPlace() => Interlocked.Decrement(ref places);

    /// <summary>False when he sends more than anybody may, or much where others behind his address do so, too.</summary>
    public bool Spend(int bytes, int receivers, double now)
    {
        var cost = bytes + receivers * EachMessage;
        var (isModest, hasNetwork) = (sentModestly.Take(cost, now), Network.Take(cost, now));
        return sent.Take(cost, now) && (isModest || hasNetwork);
    }

    /// <summary>False when he has been told too often what holds in place of what he may not write.</summary>
    public bool MayBeCorrected(int bytes, double now) => corrections.Take(bytes, now);

    /// <summary>Whoever enters a room is told all that is in it.</summary>
    public bool MayEnter(double now) => entries.Has(1, now);

    public void NoteEntry(double now) => entries.Take(1, now);

    /// <summary>What somebody plays until a tournament of so many is over: a final of eight players is the third match.</summary>
    public static int SecondsOf(int players) => players < 8 ? SecondsOfMatch : 3 * SecondsOfMatch;

    /// <summary>False when nobody can have played so many.</summary>
    /// <param name="players">In the whole tournament.</param>
    public bool EnterFinal(int players, double now) => finals.Has(SecondsOf(players), now) && finals.Take(SecondsOf(players), now);

    /// <summary>Nothing of it need be remembered.</summary>
    public bool IsUnused(double now) => Session is null && Seat is null && places == 0 && !(now - CalledOff?.Life < SecondsOfNews) && sent.IsUntouched(now) && corrections.IsUntouched(now) && entries.IsUntouched(now) && finals.IsUntouched(now);
}
