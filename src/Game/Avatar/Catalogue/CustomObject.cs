namespace Ostrelle.Game;

/// <summary>A piece of clothing in a <see cref="SerObj"/>.</summary>
public class CustomObject(string name = "", int? id = null)
{
    public string name = name;
    public int id = id ?? Guid.NewGuid().GetHashCode();
}

public sealed class ShirtObject : CustomObject
{
    public SkinnedRenderer shirtRenderer;
}

public sealed class ShortsObject : CustomObject
{
    public SkinnedRenderer shortsRenderer;
}
