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
}
