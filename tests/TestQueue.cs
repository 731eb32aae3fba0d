using Xunit.Abstractions;
using Xunit.Sdk;

namespace Ostrelle.Tests;

/// <summary>
/// Lets several processes share the test classes out among themselves: class-level state keeps the tests of one process
/// from running side by side. Whoever comes to a class first leaves a file of its name in the queue's folder and runs
/// it; the others find none of its tests. Without a folder, as under a plain "dotnet test", one process runs all.
/// </summary>
public sealed class TestQueue : ITestCaseOrderer
{
    private static readonly string folder = Environment.GetEnvironmentVariable("OSTRELLE_TEST_QUEUE") ?? "";

    /// <summary>Two projects may run the same classes.</summary>
    private static readonly string project = typeof(TestQueue).Assembly.GetName().Name!;

    public IEnumerable<T> OrderTestCases<T>(IEnumerable<T> testCases)
        where T : ITestCase
    {
        var cases = testCases.ToList();
        return folder.Length == 0 || IsFirst(Path.Combine(folder, $"{project} {cases[0].TestMethod.TestClass.Class.Name}")) ? cases : [];
    }

    private static bool IsFirst(string file)
    {
        try
        {
            new FileStream(file, FileMode.CreateNew).Dispose();
            return true;
        }
        catch (IOException) when (File.Exists(file))
        {
            return false;
        }
    }
}
