using Xunit.Abstractions;
using Xunit.Sdk;

namespace Ostrelle.Tests;

/// <summary>
/// Lets several processes share the test classes out among themselves: class-level state keeps the tests of one process
/// from running side by side. Whoever comes to a class first leaves a file of its name in the queue's folder and runs
/// it; the others find none of its tests. Without a folder, as under a plain "dotnet test", one process runs all.
/// </summary>
public sealed class TestQueue : ITestCaseOrderer, ITestCollectionOrderer
{
    /// <summary>The collection of classes that run for many seconds. They come first: the others would have to wait for one that began last.</summary>
    public const string Long = "long";

    private static readonly string folder = Environment.GetEnvironmentVariable("OSTRELLE_TEST_QUEUE") ?? "";

    /// <summary>Two projects may run the same classes.</summary>
    private static readonly string project = typeof(TestQueue).Assembly.GetName().Name!;

    public IEnumerable<T> OrderTestCases<T>(IEnumerable<T> testCases)
        where T : ITestCase
    {
        var cases = testCases.ToList();
        return folder.Length == 0 || IsFirst(Path.Combine(folder, $"{project} {cases[0].TestMethod.TestClass.Class.Name}")) ? cases : [];
    }

    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> testCollections) =>
        testCollections.OrderByDescending(static collection => collection.DisplayName == Long);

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
