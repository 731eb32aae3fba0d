namespace Ostrelle.Game;

/// <summary>Stamps the multiplier of a goal on the screen, with a glow that stays as long as goals count more than once.</summary>
public sealed class MultiplierPanel : GuiPanel
{
    /// <summary>By the multiplier; no more can be had.</summary>
    private static readonly string[] clips = ["", "OriginalP", "2X", "3X", "4X", "5X"];

    /// <summary>Has the clips "Show" and "Hide".</summary>
    public ZVWidget _BkgSplash;

    /// <summary>The clips below it are named after the multipliers.</summary>
    public SceneObject _Multiplier;

    private List<Anim3D> mMultiplierAnims = [];
    private bool mSplashVisible = true;

    public void MultiplierAnimations(int multiplier)
    {
        if (!Object.Active) return;
        if (multiplier > 0 && multiplier < clips.Length)
            foreach (var anim in mMultiplierAnims) anim.Play(clips[multiplier]);
        var isVisible = multiplier > 1;
        if (isVisible) _BkgSplash.PlayAnim("Show");
        else if (mSplashVisible) _BkgSplash.PlayAnim("Hide");
        mSplashVisible = isVisible;
    }

    protected override void OnBegin()
    {
        mMultiplierAnims = _Multiplier.GetAllInChildren<Anim3D>();
        ScenarioScoreRecord.OnScoreRecorded.Add(HandleOnScore);
        MultiplierAnimations(1);
    }

    protected override void OnShown()
    {
        base.OnShown();
        MultiplierAnimations(1);
    }

    private void HandleOnScore(ScenarioScoreRecord shot) => MultiplierAnimations((int)shot.ScenarioMultiplier);
}
