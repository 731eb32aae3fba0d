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
        ShowNext();
        OnStart.Raise(this);
    }

    /// <summary>Each group's next picture, once the boards have started.</summary>
    public void ShowNext()
    {
        if (pattern is not { Count: > 0 }) return;
        foreach (var group in billboardGroups)
        {
            var texture = NextTexture();
            foreach (var board in group.billboards) board.Materials[materialIndex].Set(shaderTexName, texture);
        }
    }

    protected override void OnRemoved() => OnDestroyed.Raise(this);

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
