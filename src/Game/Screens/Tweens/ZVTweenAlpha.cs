/*
 * Drives the alpha of a set of sprites between two values, starting in Begin from the alpha they
 * show. The set is gathered when value is first used and then kept. Sprites added later, or a
 * change of _Recursive, count only after Cache is called again.
 */
namespace Ostrelle.Game;

/// <summary>Fades the object's picture, or all pictures below it too.</summary>
public sealed class ZVTweenAlpha : ZVUITweener
{
    public float from = 1;
    public float to = 1;
    public bool _Recursive;

    private bool mCached;
    private List<SpriteWidget> mImages = [];

    public float value
    {
        get
        {
            if (!mCached) Cache();
            // The first sprite speaks for all; with none, the object counts as opaque.
            return mImages.Count > 0 ? mImages[0].Alpha : 1;
        }
        set
        {
            if (!mCached) Cache();
            foreach (var image in mImages) image.Alpha = value;
        }
    }

    public static ZVTweenAlpha Begin(SceneObject obj, float duration, float alpha)
    {
        var tween = Begin<ZVTweenAlpha>(obj, duration);
        (tween.from, tween.to) = (tween.value, alpha);
        tween.SkipIfInstant();
        return tween;
    }

    public void Cache()
    {
        mCached = true;
        mImages = _Recursive ? GetAllInChildren<SpriteWidget>(includeInactive: true) : Object.GetAll<SpriteWidget>();
    }

    public override void SetStartToCurrentValue() => from = value;

    public override void SetEndToCurrentValue() => to = value;

    protected override void OnUpdate(float factor, bool isFinished) => value = Maths.Lerp(from, to, factor);
}
