/*
 * Holds a type and its data as strings, writable after construction.
 */
namespace Ostrelle.Game;

public sealed class RealTimeCustomStats(string type, string data)
{
    public string type = type;
    public string pub_data = data;
}
