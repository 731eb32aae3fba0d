using System.Globalization;

namespace Ostrelle.Game;

/// <summary>The sign before a closed city: how many balls its gate asks for. A tap tells more.</summary>
public sealed class LevelRequirements : BaseBehaviour
{
    private const string OpenClip = "Open";

    /// <summary>Raised with whether the price was paid.</summary>
    public readonly Signal<bool> OnSkip = new();
    public readonly Signal OnUnlockGate = new();

    public List<TextMesh> _TextMeshes = [];

    /// <summary>Say what the number is about, on signs that have room for it.</summary>
    [Optional] public List<TextMesh> _RequiredMeshes = [];

    /// <summary>Its clip ends with <see cref="Vanish"/>.</summary>
    [Clips(OpenClip)] public Anim3D _Gate;
    public SceneObject _Sparks;

    private Stage mStage;
    private bool mLoadingUI;

    public void SetStageData(Stage inStage, StageData inStageData)
    {
        mStage = inStage;
        SetRequiredSheilds(inStageData.RequiredBalls);
    }

    public void SetRequiredSheilds(int inRequiredShields)
    {
        foreach (var text in _TextMeshes) text.Text = inRequiredShields.ToString(CultureInfo.InvariantCulture);
    }

    public void SetRequiredText(string inText)
    {
        foreach (var text in _RequiredMeshes) text.Text = inText;
    }

    public void ShowLevelRequirementsPanel()
    {
        if (GuiPanel._ExclusiveCount > 0 || mLoadingUI) return;
        mLoadingUI = true;
        UnlockGatePanel.ShowFor(mStage, Listen, onFailed: () => mLoadingUI = false);
    }

    /// <summary>The gate makes way, and is gone.</summary>
    public void Open()
    {
        _Sparks.SetActive(true);
        _Gate.Play(OpenClip);
        AudioController.PlaySFX(Sounds.Win);
    }

    public void Vanish() => Object.Destroy();

    /// <summary>A tap on the sign.</summary>
    public void OnPressed()
    {
        if (MapClickableItem.pAllowClick) ShowLevelRequirementsPanel();
    }

    private void Listen(UnlockGatePanel panel)
    {
        mLoadingUI = false;
        panel.OnSkipUnlockGate.AddOnce(OnSkip.Raise);
        panel.OnUnlockGate.AddOnce(OnUnlockGate.Raise);
    }
}
