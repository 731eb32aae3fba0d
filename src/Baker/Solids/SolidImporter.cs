/*
 * Turns a recipe into one mesh and hands it to the source. Import reads the recipe and tries Mould
 * first, which covers the bodies with a maker of their own. What Mould leaves as null goes on to
 * the card, the ball, the crystal or the lathe, the only ones here that take the recipe's measures
 * or profile.
 */
namespace Ostrelle.Baker;

/// <summary>A simple body from a few measures: a ball, a crystal with faces cut at random, what a lathe makes, or one of the moulded things.</summary>
[Imports(".solid", With = "Templates Figures/Modelling")]
public sealed class SolidImporter : Importer
{
    public override void Import(Source source)
    {
        var recipe = Recipe.Read<SolidRecipe>(source);
        // A recipe with errors yields no mesh at all, rather than a body from half-read values.
        if (source.Errors.Count > 0) return;
        if (Mould(recipe) is { } mesh) source.Add(mesh);
        else if (recipe.Shape == SolidShape.Card) source.Add(CardShape.Make(recipe.Width, recipe.Height, recipe.Depth));
        else if (recipe.Shape != SolidShape.Turned) source.Add(recipe.Shape == SolidShape.Ball ? Ball(recipe) : Crystal.Cut(recipe));
        else if (Turned.ReadProfile(recipe.Profile) is { } profile) source.Add(Turned.Make(profile));
        else source.Report(1, "A turned body needs a profile: radius and height of each point, from the foot up.");
    }

    /// <summary>
    /// Null means that Import must choose. A new shape without an arm here, or a branch there, ends
    /// up as a crystal, since that is what Import cuts for whatever is neither card, turned nor
    /// ball.
    /// </summary>
    private static Mesh? Mould(SolidRecipe recipe) => recipe.Shape switch
    {
        SolidShape.Bag => BagShape.Closed(),
        SolidShape.OpenBag => BagShape.Open(),
        SolidShape.Padlock => ToyShapes.Padlock(),
        SolidShape.Gift => GiftShape.Make(recipe.Paper, recipe.Ribbon),
        SolidShape.Pin => ToyShapes.Pin(),
        SolidShape.Crown => ToyShapes.Crown(),
        SolidShape.Badge => ToyShapes.Badge(),
        SolidShape.Gate => ToyShapes.Gate(),
        SolidShape.Coin => PrizeShapes.Coin(),
        SolidShape.Cash => PrizeShapes.Cash(),
        SolidShape.Bolt => PrizeShapes.Bolt(),
        SolidShape.Arrow => PrizeShapes.Arrow(),
        SolidShape.Flake => PrizeShapes.Flake(),
        SolidShape.Chest => BoxShapes.Chest(),
        SolidShape.Case => BoxShapes.Case(),
        SolidShape.Snow => SeasonShapes.Snow(),
        SolidShape.Blossom => SeasonShapes.Blossom(),
        SolidShape.Leaf => SeasonShapes.Leaf(),
        SolidShape.Cup => CupShape.Make(),
        _ => null,
    };

    private static Mesh Ball(SolidRecipe recipe)
    {
        var mesh = Primitives.Sphere();
        var size = new Vector3(recipe.Width, recipe.Height, recipe.Depth);
        // Scales each axis by itself, so unequal measures give an ellipsoid: with a width of 2, an
        // x of 0.25 becomes 0.5.
        mesh.Vertices = [.. mesh.Vertices.Select(v => v * size)];
        mesh.Name = "";
        return mesh;
    }
}
