namespace Ostrelle.Game;

/// <summary>Marks a stage as standing still. The drawing itself joins what is alike.</summary>
public sealed class StaticBatcher : Component
{
    protected override void OnBegin() => Freeze(Object);

    private static void Freeze(SceneObject part)
    {
        part.IsStatic = true;
        foreach (var child in part.Children) Freeze(child);
    }
}
