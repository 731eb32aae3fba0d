/*
 * Compiles a handful of one-line sources under made-up paths, runs RoomAnalyzer over them and
 * counts the errors with the id OST002. A case puts the class Tested into one folder and gives it
 * members that name types declared under Economy or Profile, or a member of its own. The sources
 * have to compile first, so that a wrong count can't stem from a mistake in them.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Ostrelle.Analyzers;

namespace Ostrelle.Engine.Tests;

public sealed class RoomAnalyzerTests
{
    /// <summary>On the top floor, it may use any room but one that has no place yet.</summary>
    private const string Door = "class Door { Tested room; }";

    /// <summary>One member of the profile; a part of it lives with the shop, which fills in a method for the profile.</summary>
    private const string Player = "partial class Player { int gold; partial void Refresh(); }";
    /// <summary>
    /// Debt is declared under Economy, though the class is also declared under Profile. So
    /// player.Debt costs one error in Screens/Balance.cs, while a Debt that Tested declares itself
    /// costs none.
    /// </summary>
    private const string ShopPart = "partial class Player { public int Debt; partial void Refresh() { gold = Debt; } }";

    [Theory]
    [InlineData("Shell/Menu.cs", "Shop shop;", 0)]
    [InlineData("Career/Album.cs", "Shop shop; Player player;", 0)]
    [InlineData("Avatar/Wardrobe.cs", "Shop shop;", 0)]
    [InlineData("Lessons/Hint.cs", "Shop shop;", 1)]
    [InlineData("Attic/Trunk.cs", "Shop shop;", 1)]
    [InlineData("Screens/Buttons/BuyButton.cs", "Shop shop;", 1)]
    [InlineData("Foundation/Files.cs", "Player player;", 1)]
    [InlineData("Screens/Balance.cs", "int Read(Player player) => player.Debt;", 1)]
    [InlineData("Screens/Balance.cs", "int Debt; int Read() => Debt;", 0)]
    public async Task A_room_knows_its_own_floor_and_those_below(string file, string members, int errors)
    {
        // The count covers this whole compilation, so a case that expects 0 also demands that the
        // four fixed sources raise no OST002.
        var compilation = CSharpCompilation.Create("Test",
            [
                Parse("Economy/Shop.cs", "class Shop { Player customer; }"), Parse("Economy/Player.Shop.cs", ShopPart),
                Parse("Profile/Player.cs", Player), Parse("Shell/Door.cs", Door), Parse(file, $"class Tested {{ {members} }}"),
            ],
            [MetadataReference.CreateFromFile(typeof(object).Assembly.Location)], new CSharpCompilationOptions(OutputKind.DynamicallyLinkedLibrary));
        Assert.Empty(compilation.GetDiagnostics().Where(static d => d.Severity == DiagnosticSeverity.Error));
        var found = await compilation.WithAnalyzers([new RoomAnalyzer()]).GetAnalyzerDiagnosticsAsync();
        Assert.Equal(errors, found.Count(static d => d is { Id: "OST002", Severity: DiagnosticSeverity.Error }));
    }

    /// <summary>
    /// The path is absolute, with folders ahead of the room, so the room can't simply be the first
    /// folder.
    /// </summary>
    private static SyntaxTree Parse(string file, string source) => CSharpSyntaxTree.ParseText(source, path: "/home/me/src/Game/" + file);
}
