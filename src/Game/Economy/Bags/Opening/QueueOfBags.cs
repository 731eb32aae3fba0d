namespace Ostrelle.Game;

/// <summary>A bag that was won together with others.</summary>
public sealed record QueueOfBags(string _RuleKey, string _BagID);
