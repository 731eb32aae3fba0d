/*
 * Turns a clip's time into position, rotation, scale, alpha and colour, and writes them to the
 * bound object. Init runs Cache, which finds the targets, and then CalculateLength, which sets the
 * length and the starting time; after that each step of Update calls Pose with mTime. Every track
 * reads the same clock but divides it by its own duration in Share, so tracks of different lengths
 * run side by side. Tracks whose curves have too few keys leave their part of the object alone.
 */
namespace Ostrelle.Game;

/// <summary>The tracks: what a clip changes, and how that looks at a time.</summary>
public partial class AnimBase
{
    private const string TintColor = "_TintColor";

    public float _PositionDuration;
    public Vector3 _FromPosition;
    public Vector3 _ToPosition;
    public Curve _Position = new();

    public float _RotationDuration;
    public Vector3 _FromRotation;
    public Vector3 _ToRotation;
    public Curve _Rotation = new();

    public float _ScaleDuration;
    public Vector3 _FromScale;
    public Vector3 _ToScale;
    public Curve _Scale = new();

    public float _AlphaDuration;
    public float _FromAlpha;
    public float _ToAlpha = 1;
    public Curve _Alpha = new();

    public float _ColorDuration;
    public Color _FromColor = Color.White;
    public Color _ToColor = Color.White;
    public Curve _Color = new();

    /// <summary>
    /// Local position from which offsets count. Cache takes it at binding, and
    /// ReInitDefaultPosition takes it anew.
    /// </summary>
    private Vector3 mDefaultPosition;
    private Panel mPanel;
    private Widget mWidget;
    private TextMesh mTextMesh;
    private List<Material> mMaterials;

    /// <summary>
    /// Built afresh from the four fields at each read, so a new start, end or duration takes effect
    /// only when a whole passage is assigned back. The other tracks work alike.
    /// </summary>
    [Markup("pos")]
    public Passage<Vector3> PositionTrack
    {
        get => new(_FromPosition, _ToPosition, _PositionDuration, _Position);
        set => (_FromPosition, _ToPosition, _PositionDuration, _Position) = value;
    }

    /// <summary>Degrees in the world, not in the parent.</summary>
    [Markup("turn")]
    public Passage<Vector3> RotationTrack
    {
        get => new(_FromRotation, _ToRotation, _RotationDuration, _Rotation);
        set => (_FromRotation, _ToRotation, _RotationDuration, _Rotation) = value;
    }

    [Markup("scale")]
    public Passage<Vector3> ScaleTrack
    {
        get => new(_FromScale, _ToScale, _ScaleDuration, _Scale);
        set => (_FromScale, _ToScale, _ScaleDuration, _Scale) = value;
    }

    [Markup("alpha")]
    public Passage<float> AlphaTrack
    {
        get => new(_FromAlpha, _ToAlpha, _AlphaDuration, _Alpha);
        set => (_FromAlpha, _ToAlpha, _AlphaDuration, _Alpha) = value;
    }

    [Markup("color")]
    public Passage<Color> ColorTrack
    {
        get => new(_FromColor, _ToColor, _ColorDuration, _Color);
        set => (_FromColor, _ToColor, _ColorDuration, _Color) = value;
    }

    private bool Moves => _Position.Count > 1;

    private bool Turns => _Rotation.Count > 1;

    private bool Scales => _Scale.Count > 1;

    private bool Fades => _Alpha.Count > 1;

    private bool Colors => _Color.Count > 1;

    public Vector3 GetPos(float t)
    {
        var position = Utilities.Lerp(_FromPosition, _ToPosition, Share(_Position, t, _PositionDuration));
        // With a default of 100 and a way from 0 to 50, half the way gives 125 as an offset, but
        // 25 otherwise.
        return _UsePositionAsOffset ? mDefaultPosition + position : position;
    }

    /// <summary>
    /// Blends the angles axis by axis before making the quaternion, so 0 to 360 degrees is a full
    /// turn, with 90 at a quarter of the way. Blending two quaternions would show no turn, as both
    /// ends look the same.
    /// </summary>
    public Quaternion GetRotation(float t) =>
        Maths.FromEuler(Utilities.Lerp(_FromRotation, _ToRotation, Share(_Rotation, t, _RotationDuration)));

    public Vector3 GetScale(float t) => Utilities.Lerp(_FromScale, _ToScale, Share(_Scale, t, _ScaleDuration));

    public float GetAlpha(float t) => Utilities.Lerp(_FromAlpha, _ToAlpha, Share(_Alpha, t, _AlphaDuration));

    public Color GetColor(float t)
    {
        var share = Share(_Color, t, _ColorDuration);
        return new Color(
            Utilities.Lerp(_FromColor.R, _ToColor.R, share), Utilities.Lerp(_FromColor.G, _ToColor.G, share),
            Utilities.Lerp(_FromColor.B, _ToColor.B, share), Utilities.Lerp(_FromColor.A, _ToColor.A, share));
    }

    /// <summary>
    /// Takes a time, not an alpha. A panel goes before a widget, so only one of them is faded; text
    /// and materials are faded besides and keep their red, green and blue.
    /// </summary>
    public void SetAlpha(float t)
    {
        var alpha = GetAlpha(t);
        if (mPanel) mPanel.Alpha = alpha;
        else if (mWidget) mWidget.Alpha = alpha;
        if (mTextMesh) mTextMesh.Color = mTextMesh.Color.WithAlpha(alpha);
        if (mMaterials is null) return;
        foreach (var material in mMaterials)
            if (material.Has(TintColor)) material.Set(TintColor, material.GetColor(TintColor).WithAlpha(alpha));
    }

    public void SetColor(float t)
    {
        if (mWidget) mWidget.Color = GetColor(t);
    }

    /// <summary>Shows the start or end values of all tracks; positions count as they stand here.</summary>
    public void Reset(bool toBeginning)
    {
        if (!mTransform) return;
        if (Scales) mTransform.LocalScale = toBeginning ? _FromScale : _ToScale;
        if (Moves) mTransform.LocalPosition = toBeginning ? _FromPosition : _ToPosition;
        if (Turns) mTransform.Rotation = Maths.FromEuler(toBeginning ? _FromRotation : _ToRotation);
        // Alpha goes through the curve, unlike the other tracks, which take their start or end
        // value directly. From 0 to 1 with a curve that ends at 0.5, the end shows 0.5.
        if (Fades) SetAlpha(toBeginning ? 0 : _AlphaDuration);
        if (Colors && mWidget) mWidget.Color = toBeginning ? _FromColor : _ToColor;
    }

    /// <summary>
    /// Makes the present place the new origin, so the clip must be bound and the object at rest.
    /// Called when a clip has moved it from 100 to 125, later plays would count from 125.
    /// </summary>
    public void ReInitDefaultPosition(bool usePositionAsOffset)
    {
        if (!Moves) return;
        _UsePositionAsOffset = usePositionAsOffset;
        mDefaultPosition = mTransform.LocalPosition;
    }

    /// <summary>Finds once what the tracks change.</summary>
    protected virtual void Cache()
    {
        // Must come before CalculateLength, whose Snap may move the object; the offset would
        // otherwise count from the snapped place.
        if (Moves && _UsePositionAsOffset) mDefaultPosition = mTransform.LocalPosition;
        // Colour tracks need the widget too, and do nothing on an object without one.
        if (Fades || Colors) mWidget = mAnimObj.Get<Widget>();
        if (!Fades) return;
        mPanel = mAnimObj.Get<Panel>();
        if (!mWidget) mTextMesh = mAnimObj.Get<TextMesh>();
        // A later binding keeps a list that already exists, so the materials are not copied again.
        mMaterials ??= OwnMaterials(mAnimObj.Object);
    }

    /// <summary>The length is that of the longest track and never gets less.</summary>
    protected virtual void CalculateLength()
    {
        // Without an owner mLengthCalculated stays false, so Advance tries again at its next step.
        if (!mAnimObj) return;
        if (Scales) mLength = Math.Max(mLength, _ScaleDuration);
        if (Moves) mLength = Math.Max(mLength, _PositionDuration);
        if (Turns) mLength = Math.Max(mLength, _RotationDuration);
        if (Fades) mLength = Math.Max(mLength, _AlphaDuration);
        if (Colors) mLength = Math.Max(mLength, _ColorDuration);
        if (_SnapToStart) Snap();
        // A reversed clip starts at the end of its longest track. With tracks of 0.5 and 0.8
        // seconds it starts at 0.8, where the shorter one asks its curve for 0.8 / 0.5 = 1.6.
        mTime = IsReversed ? mLength : 0;
        mLengthCalculated = true;
    }

    private void Snap()
    {
        if (Scales) mTransform.LocalScale = _FromScale;
        if (Moves) mTransform.LocalPosition = _FromPosition;
        if (Turns) mTransform.Rotation = Maths.FromEuler(_FromRotation);
        if (Fades) SetAlpha(mTime);
        if (Colors && mWidget) mWidget.Color = _FromColor;
    }

    private void Pose(float t)
    {
        if (Moves) mTransform.LocalPosition = GetPos(t);
        if (Turns) mTransform.Rotation = GetRotation(t);
        if (Scales) mTransform.LocalScale = GetScale(t);
        if (Fades) SetAlpha(t);
        if (Colors) SetColor(t);
    }

    /// <summary>
    /// Clone needs this because a memberwise copy shares the curve objects, and new keys in one
    /// clip would change the other.
    /// </summary>
    private void CopyCurves()
    {
        _Position = Copy(_Position);
        _Rotation = Copy(_Rotation);
        _Scale = Copy(_Scale);
        _Alpha = Copy(_Alpha);
        _Color = Copy(_Color);
    }

    private static Curve Copy(Curve curve) => new([.. curve.Keys]);

    /// <summary>How much of the way has been gone; may leave 0 to 1 a little.</summary>
    private static float Share(Curve curve, float t, float duration) => curve.At(duration > 0 ? t / duration : 1);

    /// <summary>The materials of an object's renderers as its own, so that others with the same ones don't fade along.</summary>
    private static List<Material> OwnMaterials(SceneObject o)
    {
        var own = new List<Material>();
        foreach (var renderer in o.GetAll<Renderer>())
        {
            if (!renderer.Material) continue;
            var materials = renderer.Materials;
            for (var i = 1; i < materials.Length; i++) materials[i] = materials[i].Copy();
            // Handed back so that the renderer draws with the copies made above, which are also
            // the ones in the list that SetAlpha changes.
            renderer.Materials = materials;
            own.AddRange(materials);
        }
        return own;
    }
}
