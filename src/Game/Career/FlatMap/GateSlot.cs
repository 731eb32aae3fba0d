namespace Ostrelle.Game;

/// <summary>The gate between a city and the next one. It asks for the same as on the career's map, and opens on both.</summary>
public sealed class GateSlot : BaseBehaviour
{
    /// <summary>Raised with the name of the city behind it.</summary>
    public readonly Signal<string> OnGateUnlocked = new();

    /// <summary>The city before it.</summary>
    [Runtime] public Stage gateOwner;

    public SceneObject lockedSprite;
    public SceneObject unlockedSprite;
    public SceneObject firework;

    [Runtime] public bool locked { get; private set; } = true;

    private Stage Next => StageManager.GetNextStage(gateOwner);

    public void Init()
    {
        firework.SetActive(false);
        UpdateView();
    }

    public void Press() => UnlockGatePanel.ShowFor(Next, Listen);

    private void Listen(UnlockGatePanel panel)
    {
        panel.OnUnlockGate.AddOnce(UnlockGate);
        panel.OnSkipUnlockGate.AddOnce(OnSkipped);
    }

    private void OnSkipped(bool isPaid)
    {
        if (isPaid) UnlockGate();
    }

    private void UnlockGate()
    {
        CareerStage.OpenGate(Next);
        UpdateView();
        firework.SetActive(true);
        OnGateUnlocked.Raise(Next.ToString());
    }

    private void UpdateView()
    {
        locked = !CareerStage.HasOpenGate(Next);
        lockedSprite.SetActive(locked);
        unlockedSprite.SetActive(!locked);
    }
}
