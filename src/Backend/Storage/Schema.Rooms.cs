/*
 * Creates the table of room servers, which the later Medals step consults.
 */
namespace Ostrelle.Backend.Storage;

internal static partial class Schema
{
    private const string Rooms = "CREATE TABLE room_servers (number INTEGER PRIMARY KEY, id TEXT NOT NULL UNIQUE, life REAL NOT NULL)";
}
