/*
 * Forwards a player's identity and state to the room client's record, so mPhotonPlayer must be set
 * before they are read. Custom properties are converted between Hashtable and string-keyed
 * dictionary on the way in and out.
 */
using System.Collections;
using Ostrelle.Rooms;

namespace Ostrelle.Game;

/// <summary>A member of a room, by the record that the rooms' client keeps of him.</summary>
public class ZVPhotonNetworkPlayer : ZVNetworkPlayer
{
    public RoomPlayer mPhotonPlayer { get; set; }

    /// <summary>
    /// Assigning does nothing and raises no error; the number comes from the record alone.
    /// </summary>
    public override int ID { get => mPhotonPlayer.Actor; set { } }

    public override string Name { get => mPhotonPlayer.Name; set => mPhotonPlayer.Name = value; }

    public override bool IsLocal { get => mPhotonPlayer.IsLocal; set { } }

    public override bool isInactive { get => mPhotonPlayer.IsInactive; set => mPhotonPlayer.IsInactive = value; }

    /// <summary>A copy.</summary>
    public override Hashtable CustomProperties => GetSystemHash(mPhotonPlayer.Properties);

    public override void SetCustomProperties(Hashtable properties) => RoomNetwork.Client.SetPlayerProperties(GetPhotonHash(properties));

    public virtual void Init() { }

    public static Dictionary<string, object> GetPhotonHash(IDictionary dictionary)
    {
        var table = new Dictionary<string, object>(dictionary.Count);
        // Keys become text, so 1 and "1" end up as one entry, and the one enumerated last wins.
        foreach (DictionaryEntry entry in dictionary) table[$"{entry.Key}"] = entry.Value;
        return table;
    }

    public static Hashtable GetSystemHash(Dictionary<string, object> table) => new(table);
}
