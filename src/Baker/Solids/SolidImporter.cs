namespace Ostrelle.Baker;

/// <summary>A simple body from a few measures: a ball, or a crystal with faces cut at random.</summary>
[Imports(".solid")]
public sealed class SolidImporter : Importer
{
    public override void Import(Source source)
    {
        var recipe = Recipe.Read<SolidRecipe>(source);
        if (source.Errors.Count == 0) source.Add(recipe.Shape == SolidShape.Ball ? Ball(recipe) : Crystal.Cut(recipe));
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
