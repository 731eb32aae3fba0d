using System.Xml.Linq;

namespace Ostrelle.Baker;

/// <summary>Gathers the meshes, materials and objects of a template that is made by code.</summary>
internal sealed class Works(Source source)
{
    public XElement Root { get; } = new("object", new XAttribute("name", source.Name));

    /// <param name="values">The material's attributes, as in a ".material.xml" file.</param>
    public void AddMaterial(string name, string shader, string values)
    {
        source.AddText(nameof(Material), $"""<material shader="{shader}" {values}/>""", name);
        Refer(values.Split('"'));
    }

    /// <returns>The object, for more components.</returns>
    public XElement Add(string name, Builder builder, string material, bool castsShadows = false, bool receivesShadows = false)
    {
        AddMesh(name, builder);
        var model = Template.Model(name, material, castsShadows, receivesShadows);
        Root.Add(model);
        return model;
    }

    /// <summary>An object that shows a mesh made elsewhere.</summary>
    public XElement Add(Mesh mesh, string material)
    {
        var model = Template.Model(mesh.Name, material);
        source.Add(mesh);
        Root.Add(model);
        return model;
    }

    public void AddMesh(Mesh mesh) => source.Add(mesh);

    public void AddPicture(Texture picture) => source.Add(picture);

    /// <summary>A mesh that several objects show.</summary>
    public void AddMesh(string name, Builder builder) => source.Add(builder.ToMesh(name));

    public void Finish()
    {
        Refer(Root.Descendants().SelectMany(e => e.Attributes().Select(a => a.Value).Append(e.HasElements ? "" : e.Value)));
        source.AddText(MarkupImporter.Template, Root.ToString());
    }

    private void Refer(IEnumerable<string> names) => source.References.UnionWith(names.Where(n => n.Contains(".gpak/")));
}
