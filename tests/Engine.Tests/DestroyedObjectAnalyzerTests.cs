/*
 * Compiles a small class around each statement, runs the analyzer over it and counts the errors
 * with its id. In C#, ?., ??, ??= and "is null" look at the bare reference and pass by an
 * overloaded ==, so they miss an object that is destroyed but still referenced.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Ostrelle.Analyzers;

namespace Ostrelle.Engine.Tests;

public sealed class DestroyedObjectAnalyzerTests
{
    [Theory]
    [InlineData("_ = o?.Name;", 1)]
    [InlineData("_ = o ?? o;", 1)]
    [InlineData("o ??= o;", 1)]
    [InlineData("_ = o is null;", 1)]
    [InlineData("_ = o.Transform is not null;", 1)]
    [InlineData("_ = t?.Name;", 1)]
    [InlineData("_ = o == null || o != null || (bool)o || o is { Active: true };", 0)]
    [InlineData("_ = text?.Length; _ = text ?? \"\"; _ = text is null;", 0)]
    public async Task Null_tests_that_miss_destroyed_objects_are_errors(string statement, int errors)
    {
        // T stands for generic code over components, which must be caught as well, while a string
        // may be tested in any way.
        var source = $"using Ostrelle.Engine; class C {{ void M<T>(SceneObject o, T t, string text) where T : Component {{ {statement} }} }}";
        var references = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Where(static p => Path.GetFileName(p) is "System.Runtime.dll" or "System.Private.CoreLib.dll" or "Ostrelle.Engine.dll")
            .Select(static p => MetadataReference.CreateFromFile(p));
        var compilation = CSharpCompilation.Create("Test", [CSharpSyntaxTree.ParseText(source)], references,
            new CSharpCompilationOptions(OutputKind.DynamicallyLinkedLibrary));
        // A statement that does not compile could leave the analyzer with nothing to find, and a
        // row that expects 0 would then pass for the wrong reason.
        Assert.Empty(compilation.GetDiagnostics().Where(static d => d.Severity == DiagnosticSeverity.Error));
        var found = await compilation.WithAnalyzers([new DestroyedObjectAnalyzer()]).GetAnalyzerDiagnosticsAsync();
        Assert.Equal(errors, found.Count(static d => d is { Id: "OST001", Severity: DiagnosticSeverity.Error }));
    }
}
