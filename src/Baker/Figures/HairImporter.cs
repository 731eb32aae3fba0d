/*
 * Bakes a haircut or a hat into a mesh, a material and a template to be bound to the skeleton.
 * Both kinds share the stance and the head, then part by the file's ending: hair gets its colour
 * from the material and its strands from a relief, while a hat gets its colours from a painted
 * texture. Each path reads its recipe first and adds nothing if there are errors.
 */
namespace Ostrelle.Baker;

/// <summary>Puts a haircut or a hat on the footballer's head: a template with one skinned renderer, to be bound to his bones.</summary>
[Imports(".hair .hat", With = "Art Fonts")]
public sealed class HairImporter : Importer
{
    public override void Import(Source source)
    {
        var stance = new Stance(Skeleton.Parse(source.Text(ClipImporter.SkeletonFile)));
        var head = new HeadShape(stance);
        if (source.Ending == ".hat") MakeHat(source, stance, head);
        else MakeHair(source, stance, head);
    }

    private static void MakeHair(Source source, Stance stance, HeadShape head)
    {
        var style = Recipe.Read<HairStyle>(source);
        if (source.Errors.Count > 0) return;
        var hair = new HairShape(style, head);
        // Kept in a variable because the property builds a new solid at each call, and both
        // shading and relief need it.
        var solid = hair.Solid;
        var assembler = new PartAssembler(new Rig(stance), new Shade(p => MathF.Min(solid.Distance(p), head.Distance(p))));
        var mesh = assembler.Assemble(source.Name, new Color(0.72f, 0.68f, 0.66f), hair.Make(1100));
        // The mesh is wrapped round a coarser solid, so the relief needs both: the finished mesh
        // and the shape with every strand.
        var relief = Relief.Make(source.Name + "_Folds", mesh, solid, 512, hair.IsHidden, 0.005f);
        source.Add(mesh);
        source.Add(relief);
        source.AddText(nameof(Material), $"""<material shader="Cloth" _Color="{style.Color}" _Hair="{style.Color}" _FoldMap="{relief.Name}" _Folds="1" _Gloss="0.09" _Polish="0.25" _Rim="0.5"/>""");
        source.AddText(MarkupImporter.Template, FigureTemplate.WriteLoose(mesh, source.Name));
    }

    private static void MakeHat(Source source, Stance stance, HeadShape head)
    {
        var style = Recipe.Read<HatStyle>(source);
        if (source.Errors.Count > 0) return;
        var hat = new HatShape(style, head);
        // The head counts too, so that it can shade the hat's parts as well as the hat itself.
        var assembler = new PartAssembler(new Rig(stance), new Shade(p => MathF.Min(hat.Distance(p), head.Distance(p))));
        var mesh = assembler.Assemble(source.Name, new Color(0.42f, 0.38f, 0.40f), hat.Make());
        source.Add(mesh);
        source.Add(hat.Paint(source.Name));
        source.AddText(nameof(Material), $"""<material shader="Cloth" _MainTex="{source.Name}" _Hair="{style.Hair}" _Gloss="0.08" _Polish="0.25" _Rim="0.4"/>""");
        source.AddText(MarkupImporter.Template, FigureTemplate.WriteLoose(mesh, source.Name));
    }
}
