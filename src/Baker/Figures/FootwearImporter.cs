/*
 * Bakes one shoe recipe into a mesh, a texture, a material and a template that find one another by
 * name, and stops before any shape is made if the recipe has errors.
 */
namespace Ostrelle.Baker;

/// <summary>Shoes with a shape of their own: a template to be worn in place of the usual boots.</summary>
[Imports(".footwear")]
public sealed class FootwearImporter : Importer
{
    public override void Import(Source source)
    {
        var style = Recipe.Read<FootwearStyle>(source);
        if (source.Errors.Count > 0) return;
        var stance = new Stance(Skeleton.Parse(source.Text(ClipImporter.SkeletonFile)));
        var shoe = new ShoeShape(stance, style);
        var right = shoe.Make(600);
        // Only the right shoe is modelled, so a point is mirrored before its distance is measured;
        // one shape then shades both feet.
        var assembler = new PartAssembler(new Rig(stance), new Shade(p => shoe.Distance(Shape.Mirrored(p))));
        var mesh = assembler.Assemble(source.Name, new Color(0.34f, 0.34f, 0.40f), right, right.Mirrored());
        source.Add(mesh);
        source.Add(GarmentPainter.Paint(source.Name, style));
        source.AddText(nameof(Material), $"""<material shader="Cloth" _MainTex="{source.Name}" _Gloss="0.35" _Polish="0.55"/>""");
        source.AddText(MarkupImporter.Template, FigureTemplate.WriteLoose(mesh, source.Name));
    }
}
