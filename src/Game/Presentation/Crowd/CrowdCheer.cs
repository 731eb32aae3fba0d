namespace Ostrelle.Game;

/// <summary>Lets the whole stadium jump at a goal and calm down again, with confetti where it has any.</summary>
public sealed class CrowdCheer : Component
{
    private const float Rise = 0.25f;
    private const float Hold = 3;
    private const float Fall = 4;

    [Optional] public SceneObject _Confetti;

    /// <summary>One of them is heard with each goal.</summary>
    public List<string> _Cheers = ["Crowd_Cheer_3", "Crowd_Cheer_4", "Crowd_Cheer_5"];

    private List<Material> mCrowd;
    private float mSinceGoal = float.MaxValue;

    protected override void OnBegin()
    {
        mCrowd = [.. CrowdManagerAdder.FindMaterials(Object).Distinct()];
        Goal.OnGoal.Add(HandleOnGoal);
        SetCheer(0);
    }

    protected override void OnFrame()
    {
        if (mSinceGoal > Rise + Hold + Fall) return;
        mSinceGoal += Clock.Delta;
        SetCheer(Math.Clamp(MathF.Min(mSinceGoal / Rise, (Rise + Hold + Fall - mSinceGoal) / Fall), 0, 1));
    }

    private void HandleOnGoal(Body ball)
    {
        mSinceGoal = 0;
        AudioController.PlaySFX(_Cheers);
        if (!_Confetti || Quality.Level < 2) return;
        foreach (var cannon in _Confetti.GetAllInChildren<ParticleSystem>()) cannon.Play(withChildren: false);
    }

    private void SetCheer(float cheer)
    {
        foreach (var material in mCrowd) material.Set("_Cheer", cheer);
    }
}
