using Ostrelle.Backend.Storage;

namespace Ostrelle.Backend.Tests;

/// <summary>The kind of database that this project tests the service with; "tests/Cluster.Tests" runs the same tests on the other kind.</summary>
internal static class TestDatabase
{
    /// <summary>The same file is the same database.</summary>
    public static IDatabase Open(string file) => new Database(file);
}
