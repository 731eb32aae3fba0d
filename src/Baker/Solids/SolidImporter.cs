namespace Ostrelle.Baker;

/// <summary>A simple body from a few measures: a ball, a crystal with faces cut at random, what a lathe makes, or a kit bag.</summary>
[Imports(".solid")]
public sealed class SolidImporter : Importer
{
    public override void Import(Source source)
    {
        var recipe = Recipe.Read<SolidRecipe>(source);
        if (source.Errors.Count > 0) return;
        if (recipe.Shape == SolidShape.Bag) source.Add(BagShape.Make());
        else if (recipe.Shape != SolidShape.Turned) source.Add(recipe.Shape == SolidShape.Ball ? Ball(recipe) : Crystal.Cut(recipe));
        else if (Turned.ReadProfile(recipe.Profile) is { } profile) source.Add(Turned.Make(profile));
        else source.Report(1, "A turned body needs a profile: radius and height of each point, from the foot up.");
    }

    private static Mesh Ball(SolidRecipe recipe)
    {
        var mesh = Primitives.Sphere();
        var size = new Vector3(recipe.Width, recipe.Height, recipe.Depth);
        mesh.Vertices = [.. mesh.Vertices.Select(v => v * size)];
        mesh.RecalculateBounds();
        mesh.Name = "";
        return mesh;
    }
}
