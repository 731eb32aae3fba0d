using System.Collections;

namespace Ostrelle.Game;

/// <summary>A member of a room, whichever service the room is on.</summary>
public class ZVNetworkPlayer
{
    public virtual int ID { get => 0; set { } }

    public virtual string Name { get => ""; set { } }

    public virtual bool IsLocal { get => false; set { } }

    public virtual bool isInactive { get => true; set { } }

    public virtual Hashtable CustomProperties => [];

    public virtual void SetCustomProperties(Hashtable properties) { }
}
