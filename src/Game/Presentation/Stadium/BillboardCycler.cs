namespace Ostrelle.Game;

/// <summary>Gives advertising boards their pictures, one for all boards of a group.</summary>
public sealed class BillboardCycler : Component
{
    public enum Mode
    {
        RandomEverytime, RandomRepeatingPattern, PreconfigPattern,
    }

    public static readonly Signal<BillboardCycler> OnStart = new();
    public static readonly Signal<BillboardCycler> OnDestroyed = new();

    /// <summary>Shared by all cyclers, so that neighbouring stands go on with the same row of pictures.</summary>
    public static List<Texture> pattern = [];
    public static int lastIndex = -1;

    public List<BillboardAdGroup> billboardGroups = [];
    public string shaderTexName = "_MainTex";

    /// <summary>Which material of each board shows the picture.</summary>
    public int materialIndex;
    public Mode mode = Mode.RandomRepeatingPattern;

    public void FinishStarting()
    {
        foreach (var board in billboardGroups.SelectMany(static g => g.billboards))
        {
            var materials = board.Materials;
            materials[materialIndex] = materials[materialIndex].Copy();
            board.Materials = materials;
        }
        if (mode == Mode.RandomRepeatingPattern && pattern.Count > 1) Utilities.ShuffleList(pattern);
        if (pattern is { Count: > 0 }) ApplyTextures();
        OnStart.Raise(this);
    }

    protected override void OnRemoved() => OnDestroyed.Raise(this);

    private void ApplyTextures()
    {
        foreach (var group in billboardGroups)
        {
            var texture = NextTexture();
            foreach (var board in group.billboards) board.Materials[materialIndex].Set(shaderTexName, texture);
        }
    }

    private Texture NextTexture()
    {
        if (mode == Mode.RandomEverytime) return Chance.Pick(pattern);
        lastIndex = lastIndex + 1 < pattern.Count ? lastIndex + 1 : 0;
        return pattern[lastIndex];
    }
}

/// <summary>Boards that always show the same picture.</summary>
public sealed class BillboardAdGroup
{
    public List<Renderer> billboards = [];
}
