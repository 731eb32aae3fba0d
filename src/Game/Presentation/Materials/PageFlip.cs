/*
 * Shows one cell of a texture sheet at a time by shifting the offset of a single material. OnBegin
 * finds that material and shows a first cell, PlayAnim sets the clock and the size of a cell, and
 * OnFrame turns the time that has run into a step of _Sequence. SetFrame takes the number of a
 * cell, not of a step.
 */
namespace Ostrelle.Game;

/// <summary>Plays the cells of a sheet as a flip-book. Sheets have two rows.</summary>
public sealed class PageFlip : BaseBehaviour
{
    private const float ShortestCycle = 0.001f;

    /// <summary>Looked for on all renderers below; without a name it is one of this renderer's.</summary>
    public string _MaterialName = "";
    public int _MaterialIndex;

    /// <summary>Numbers of cells, row by row.</summary>
    public int[] _Sequence = [];

    /// <summary>Seconds a cell.</summary>
    public float _TimeInterval = 0.5f;

    /// <summary>Below 0 it runs backwards.</summary>
    public float _Speed = 1;
    public float _NumColumns = 2;
    public float _NumRows = 2;
    [Optional] public Texture _Texture;

    private float mCurTime;
    /// <summary>
    /// Length of a whole round. It stays 0 until PlayAnim, so a sheet that began with speed 0
    /// doesn't move when only _Speed is changed.
    /// </summary>
    private float mMaxTime;
    private int mCurrentFrame;
    private Material mMaterial;

    public void PlayAnim(float speed)
    {
        if (!mMaterial || _Sequence.Length == 0) return;
        _Speed = speed;
        mCurTime = 0;
        SetFrame(0);
        mMaxTime = _TimeInterval * _Sequence.Length;
        var scale = mMaterial.MainScale;
        // Shrinks the picture to one cell: two columns give a scale of 0.5. A single column or row
        // keeps the scale that the material has.
        mMaterial.MainScale = new Vector2(_NumColumns == 1 ? scale.X : 1 / _NumColumns, _NumRows == 1 ? scale.Y : 1 / _NumRows);
    }

    public void SetFrame(int cell)
    {
        if (!mMaterial || _NumColumns == 0 || _NumRows == 0 || _Sequence.Length == 0) return;
        mCurrentFrame = cell;
        if (_Texture) mMaterial.MainTexture = _Texture;
        var columns = (int)_NumColumns;
        // Offsets count from the bottom, cells from the top. On two by two, cell 0 lies at (0,
        // 0.5) and cell 3 at (0.5, 0).
        mMaterial.MainOffset = new Vector2(cell % columns / _NumColumns, (1 - cell / columns) / _NumRows);
    }

    protected override void OnBegin()
    {
        if (_MaterialName.Length == 0) mMaterial = renderer.Materials[_MaterialIndex];
        else
            foreach (var other in Object.GetAllInChildren<Renderer>())
                if (MaterialInstances.Find(other, _MaterialName) is { } found && found)
                {
                    mMaterial = found;
                    if (_Texture) mMaterial.MainTexture = _Texture;
                }
        if (_Speed != 0) PlayAnim(_Speed);
        else SetFrame(0);
    }

    protected override void OnFrame()
    {
        if (_Speed == 0 || !mMaterial || _TimeInterval == 0 || _Sequence.Length == 0 || mMaxTime < ShortestCycle) return;
        mCurTime = Maths.Repeat(mCurTime + Clock.Delta * _Speed, mMaxTime);
        var step = (int)(mCurTime / _TimeInterval);
        // Rounding can bring the step up to the length of the sequence, hence the check. The
        // material is touched only when the cell changes.
        if (step < _Sequence.Length && _Sequence[step] != mCurrentFrame) SetFrame(_Sequence[step]);
    }
}
