namespace Ostrelle.Game;

/// <summary>The clips that code plays by name on an <see cref="Anim3D"/> field.</summary>
public sealed class ClipsAttribute(params string[] names) : TemplateRuleAttribute
{
    public override void Check(object value, Action<string> report)
    {
        if (value is not Anim3D clips || !clips) return;
        foreach (var name in names)
            if (!clips._Anims.Exists(clip => clip.IsNamed(name))) report($"needs a clip '{name}'.");
    }
}
