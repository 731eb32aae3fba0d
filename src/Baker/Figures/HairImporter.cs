namespace Ostrelle.Baker;

/// <summary>Grows a haircut on the footballer's head: a template with one skinned renderer, to be bound to his bones.</summary>
[Imports(".hair")]
public sealed class HairImporter : Importer
{
    public override void Import(Source source)
    {
        var style = Recipe.Read<HairStyle>(source);
        if (source.Errors.Count > 0) return;
        var stance = new Stance(Skeleton.Parse(source.Text(ClipImporter.SkeletonFile)));
        var head = new HeadShape(stance);
        var hair = new HairShape(style, head);
        var solid = hair.Solid;
        var assembler = new PartAssembler(new Rig(stance), new Shade(p => MathF.Min(solid.Distance(p), head.Distance(p))));
        var mesh = assembler.Assemble(source.Name, new Color(0.72f, 0.68f, 0.66f), hair.Make(1100));
        var relief = Relief.Make(source.Name + "_Folds", mesh, solid, 512, hair.IsHidden, 0.005f);
        source.Add(mesh);
        source.Add(relief);
        source.AddText(nameof(Material), $"""<material shader="Cloth" _Color="{style.Color}" _FoldMap="{relief.Name}" _Folds="1" _Gloss="0.09" _Polish="0.25" _Rim="0.5"/>""");
        source.AddText(MarkupImporter.Template, FigureTemplate.WriteLoose(mesh, source.Name));
    }
}
