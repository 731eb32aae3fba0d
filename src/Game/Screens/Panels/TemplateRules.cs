namespace Ostrelle.Game;

/// <summary>What several screens' templates have to keep to.</summary>
internal static class TemplateRules
{
    /// <summary>A row's or page's template must not stand where its copies go: it would be cleared away with them.</summary>
    public static void CheckOutside(SceneObject template, Component list, Action<string> report)
    {
        if (!template || !list) return;
        for (var o = template.Parent; o; o = o.Parent)
            if (o == list.Object) report($"The template '{template.Name}' has to stand outside '{list.Name}', which it fills.");
    }
}
