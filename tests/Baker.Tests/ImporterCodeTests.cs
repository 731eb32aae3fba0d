/*
 * Compiles the baker's source in memory with Roslyn and checks that each importer's CodeFolders
 * cover the code it reaches. FindUses maps each file to the files that declare what it names. The
 * test walks that map from the importer's first folder and reports the folders that it reaches but
 * the importer doesn't name.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Ostrelle.Baker.Tests;

public sealed class ImporterCodeTests
{
    /// <summary>
    /// The sources are parsed without their project, so its global usings are supplied here. A
    /// missing one leaves names unresolved and fails the check in FindUses.
    /// </summary>
    private static readonly string[] implicitUsings = ["System", "System.Collections.Generic", "System.IO", "System.Linq", "System.Threading", "System.Threading.Tasks", "System.Numerics", "Ostrelle.Engine"];

    /// <summary>What it doesn't name may change, and its files stay as they were baked before.</summary>
    [Fact]
    public void Each_importer_names_the_folders_whose_code_takes_part()
    {
        var uses = FindUses();
        var missing = new SortedSet<string>();
        foreach (var type in typeof(Importer).Assembly.GetTypes().Where(static t => !t.IsAbstract && t.IsAssignableTo(typeof(Importer))))
        {
            var folders = ((Importer)Activator.CreateInstance(type)!).CodeFolders;
            // The walk starts from the first folder alone, so the order of CodeFolders matters.
            var open = new Stack<string>(uses.Keys.Where(file => IsBelow(file, folders[0])));
            var reached = open.ToHashSet();
            // Add is true only for a file not met before, which ends the walk even where files
            // name each other.
            while (open.TryPop(out var file))
                foreach (var next in uses[file].Where(reached.Add)) open.Push(next);
            // Files directly in the code folder need not be named by an importer.
            missing.UnionWith(reached.Where(file => Path.GetDirectoryName(file) != ContentBaker.CodeFolder && !folders.Any(folder => IsBelow(file, folder)))
                .Select(file => $"{type.Name}: {Path.GetRelativePath(ContentBaker.CodeFolder, Path.GetDirectoryName(file)!)}"));
        }
        Assert.True(missing.Count == 0, string.Join('\n', missing));
    }

    /// <summary>
    /// The separator keeps a folder "Hair" from covering "HairLong".
    /// </summary>
    private static bool IsBelow(string file, string folder) => file.StartsWith(folder + Path.DirectorySeparatorChar, StringComparison.Ordinal);

    /// <summary>For each file of the baker those that declare what it names. Constants aside: they are names of kinds and files.</summary>
    private static Dictionary<string, HashSet<string>> FindUses()
    {
        var files = Directory.GetFiles(ContentBaker.CodeFolder).Concat(Directory.GetDirectories(ContentBaker.CodeFolder)
            .Where(static folder => Path.GetFileName(folder) is not ("bin" or "obj")).SelectMany(static folder => Directory.GetFiles(folder, "*", SearchOption.AllDirectories)));
        var trees = files.Where(static file => file.EndsWith(".cs")).Select(static file => CSharpSyntaxTree.ParseText(File.ReadAllText(file), path: file)).ToList();
        var usings = CSharpSyntaxTree.ParseText(string.Concat(implicitUsings.Select(static name => $"global using {name};")));
        // The baker's own assembly is left out, since its types come from the sources here.
        var libraries = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Where(static file => Path.GetFileName(file) != "Ostrelle.Baker.dll").Select(static file => MetadataReference.CreateFromFile(file));
        var compilation = CSharpCompilation.Create("Baker", [usings, .. trees], libraries, new(OutputKind.ConsoleApplication, allowUnsafe: true));
        // These errors mean unresolved names, which would drop out of the map unnoticed.
        Assert.Empty(compilation.GetDiagnostics().Where(static d => d.Id is "CS0103" or "CS0246" or "CS0234"));
        return trees.ToDictionary(static tree => tree.FilePath, tree =>
        {
            var model = compilation.GetSemanticModel(tree);
            // Symbols from libraries have no declaring syntax and fall away; a partial type brings
            // in each file that holds a part of it.
            return tree.GetRoot().DescendantNodes().OfType<SimpleNameSyntax>().Where(name => !IsForConstant(name, model))
                .Select(name => model.GetSymbolInfo(name).Symbol).Where(static symbol => symbol is INamedTypeSymbol or IMethodSymbol or IPropertySymbol or IFieldSymbol)
                .SelectMany(static symbol => symbol!.DeclaringSyntaxReferences).Select(static part => part.SyntaxTree.FilePath).ToHashSet();
        });
    }

    /// <summary>
    /// For a constant behind a type's name the whole access is looked up, so neither the type nor
    /// the constant counts as a use. Members of enums do count.
    /// </summary>
    private static bool IsForConstant(SimpleNameSyntax name, SemanticModel model) =>
        model.GetSymbolInfo(name.Parent is MemberAccessExpressionSyntax access ? access : name).Symbol is IFieldSymbol { IsConst: true, ContainingType.TypeKind: not TypeKind.Enum };
}
