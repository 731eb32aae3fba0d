namespace Ostrelle.Game;

/// <summary>One who warms up for the match; in online matches his picture is shown with him.</summary>
public sealed class CutScenePlayer : CutSceneAvatar
{
    [Optional] public UIProfilePicture3D _ProfilePicture;
    public string[] _WarmupAnims = [];

    /// <summary>The clip of the one who came last, -1 before the first: neighbours never do the same.</summary>
    public static int pWarmupAnimIndex { get; set; } = -1;

    public void SetUp(OutfitData outfit)
    {
        _IsDefender = false;
        Initialize(outfit);
        ShowBall(true);
        PlayWarmingUpAnim();
    }

    /// <param name="picture">None for a player whose picture hasn't come.</param>
    public void ShowPicture(Texture picture)
    {
        if (!_ProfilePicture) return;
        _ProfilePicture.Object.SetActive(true);
        _ProfilePicture.SetTexture(picture);
    }

    public void PlayWarmingUpAnim()
    {
        pWarmupAnimIndex = pWarmupAnimIndex < 0 ? Chance.Range(0, _WarmupAnims.Length) : (pWarmupAnimIndex + 1) % _WarmupAnims.Length;
        _Animation.Play(_WarmupAnims[pWarmupAnimIndex]);
    }

    public void PlayAnim() { }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        pWarmupAnimIndex = -1;
    }
}
