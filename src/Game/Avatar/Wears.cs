namespace Ostrelle.Game;

/// <summary>For templates of footballers: puts on hair, gloves and whatever else is a model of its own.</summary>
public sealed class Wears : Component, ITemplated
{
    public List<SceneObject> Parts = [];

    public void OnTemplateRead(Action<string> report)
    {
        foreach (var part in Parts) Footballer.Wear(Object, part);
    }
}
