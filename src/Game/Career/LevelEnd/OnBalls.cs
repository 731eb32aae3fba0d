namespace Ostrelle.Game;

/// <summary>One of the three balls of a level as a screen shows it: empty, or earned.</summary>
public sealed class OnBalls
{
    public string _OnSpriteName = "";
    public string _OffSpriteName = "";
    [Optional] public SceneObject _Object;
    [Optional] public SpriteWidget _Sprite;
    public Color _OnBkgColor;
    public Color _OffBkgColor;
    [Optional] public SpriteWidget _BkgSprite;
    [Optional] public SceneObject _Effects;

    /// <summary>What isn't earned never looks so, however full it is.</summary>
    private static readonly Color dull = Color.Parse("#6E6E78");

    /// <param name="share">1 for a ball that is earned.</param>
    public void Fill(float share) => (_Sprite.FillAmount, _Sprite.Color) = (share, share >= 1 ? Color.White : dull);
}
