/*
 * Creates the table that holds one binary digest for each id.
 */
namespace Ostrelle.Backend.Storage;

internal static partial class Schema
{
    private const string Keys = "CREATE TABLE keys (id TEXT PRIMARY KEY, digest BLOB NOT NULL) WITHOUT ROWID";
}
