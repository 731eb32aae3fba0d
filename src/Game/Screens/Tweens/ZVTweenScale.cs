/*
 * Scales an object between two sizes and, while updateTable is set, has a table above it lay
 * itself out again with each update.
 */
namespace Ostrelle.Game;

public sealed class ZVTweenScale : ZVUITweener
{
    public Vector3 from = Vector3.One;
    public Vector3 to = Vector3.One;

    /// <summary>Has the table above give way while the object grows.</summary>
    public bool updateTable;

    private Table mTable;

    public Vector3 value
    {
        get => Transform.LocalScale;
        set => Transform.LocalScale = value;
    }

    public static ZVTweenScale Begin(SceneObject obj, float duration, Vector3 scale)
    {
        var tween = Begin<ZVTweenScale>(obj, duration);
        (tween.from, tween.to) = (tween.value, scale);
        tween.SkipIfInstant();
        return tween;
    }

    public override void SetStartToCurrentValue() => from = value;

    public override void SetEndToCurrentValue() => to = value;

    public void SetCurrentValueToStart() => value = from;

    public void SetCurrentValueToEnd() => value = to;

    protected override void OnUpdate(float factor, bool isFinished)
    {
        // From 1 to 2, a factor of 0.25 gives 1 * 0.75 + 2 * 0.25 = 1.25 on each axis.
        value = from * (1 - factor) + to * factor;
        if (!updateTable) return;
        // Searched for only when no live table is held; if none is found, updateTable goes off so
        // that later updates skip the search.
        if (!mTable) mTable = GetInParents<Table>();
        if (mTable) mTable.RepositionLater();
        else updateTable = false;
    }
}
