namespace Ostrelle.Game;

/// <summary>
/// How the stands take each shot. They hold their breath while the player aims, clap him in for the last kick, jump at a
/// goal, with confetti where there is any, and put their hands on their heads at a miss.
/// </summary>
public sealed class CrowdMood : Component
{
    private const float Hold = 3;

    [Optional] public SceneObject _Confetti;

    private readonly Feeling cheer = new("_Cheer", rise: 0.25f, fall: 4);
    private readonly Feeling hush = new("_Hush", rise: 1.2f, fall: 0.3f);
    private readonly Feeling clap = new("_Clap", rise: 0.8f, fall: 0.3f);
    private readonly Feeling woe = new("_Woe", rise: 0.4f, fall: 1.5f);
    private List<Material> crowd;
    private float sinceEnd;

    /// <summary>No kick follows the one that the player aims.</summary>
    public static bool IsLastKick =>
        StageManager.matchStateData is { } match && match.ScenariosPerMatch > 1 && match.currentScenario == match.ScenariosPerMatch - 1;

    /// <summary>Has the stadium celebrate something else than a goal.</summary>
    /// <param name="strength">How loud it is, from 1 to 3.</param>
    public static void Celebrate(int strength)
    {
        if (Scenes.FindFirst<CrowdMood>() is { } stands) stands.Cheer();
        CrowdVoice.Cheer(strength);
    }

    protected override void OnBegin()
    {
        crowd = [.. CrowdManagerAdder.FindMaterials(Object).Distinct()];
        ScenarioLogic.OnAcceptingSwipes.Add(HandleOnAcceptingSwipes);
        ScenarioLogic.OnKick.Add(HandleOnKick);
        Goal.OnCheer.Add(Cheer);
        Goal.OnMiss.Add(HandleOnMiss);
        foreach (var feeling in (Feeling[])[cheer, hush, clap, woe]) feeling.Show(crowd);
    }

    protected override void OnFrame()
    {
        sinceEnd += Clock.Delta;
        if (sinceEnd > Hold) cheer.IsOn = woe.IsOn = false;
        cheer.Follow(crowd);
        hush.Follow(crowd);
        clap.Follow(crowd);
        woe.Follow(crowd);
    }

    private void HandleOnAcceptingSwipes(bool isOpen)
    {
        clap.IsOn = isOpen && IsLastKick;
        hush.IsOn = isOpen && !clap.IsOn;
        if (isOpen) cheer.IsOn = woe.IsOn = false;
    }

    private void HandleOnKick() => hush.IsOn = clap.IsOn = false;

    private void Cheer()
    {
        (cheer.IsOn, sinceEnd) = (true, 0);
        if (!_Confetti || Quality.Level < 2) return;
        foreach (var cannon in _Confetti.GetAllInChildren<ParticleSystem>()) cannon.Play(withChildren: false);
    }

    private void HandleOnMiss() => (woe.IsOn, sinceEnd) = (true, 0);

    /// <summary>A value of the crowd's shader: the share of the fans who feel so.</summary>
    private sealed class Feeling(string name, float rise, float fall)
    {
        private float share;

        public bool IsOn { get; set; }

        public void Follow(List<Material> crowd)
        {
            var goal = IsOn ? 1 : 0;
            if (share == goal) return;
            share = Math.Clamp(share + (IsOn ? Clock.Delta / rise : -Clock.Delta / fall), 0, 1);
            Show(crowd);
        }

        public void Show(List<Material> crowd)
        {
            foreach (var material in crowd) material.Set(name, share);
        }
    }
}
