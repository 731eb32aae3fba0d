namespace Ostrelle.Game;

/// <summary>Travels with the search for a friend's picture; the callback gets his id and the picture, or none.</summary>
public sealed class GetImageRequest(string inUUID, Action<string, Texture> inEvent)
{
    public string _UUID = inUUID;
    public Action<string, Texture> _Event = inEvent;
}
