/*
 * Opens the PostgreSQL database that belongs to a file's path, and makes it when the server
 * answers that there is none by that name.
 */
using Npgsql;
using Ostrelle.Backend.Storage;
using Ostrelle.Cluster.Storage;
using Ostrelle.Cluster.Tests;

namespace Ostrelle.Backend.Tests;

/// <summary>Stands in for the file that the service's tests name.</summary>
internal static class TestDatabase
{
    public static IDatabase Open(string file)
    {
        var name = NameOf(file);
        try
        {
            return new PostgresDatabase(LocalServers.Connection(name));
        }
        catch (PostgresException e) when (e.SqlState == PostgresErrorCodes.InvalidCatalogName)
        {
            LocalServers.MakeDatabase(name);
            return new PostgresDatabase(LocalServers.Connection(name));
        }
    }

    /// <summary>
    /// The folder is part of the name, so /tmp/a/game becomes "a game" and equal file names in
    /// different folders stay apart.
    /// </summary>
    public static string NameOf(string file) => $"{Path.GetFileName(Path.GetDirectoryName(file))} {Path.GetFileName(file)}";
}
