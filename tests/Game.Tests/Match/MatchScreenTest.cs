/*
 * Sets up texts, resources, scoring, scripted input and a widget root before each test, since the
 * screens that Make clones from the match bundle hang under that root.
 */
namespace Ostrelle.Game.Tests;

/// <summary>A match with its shipped screens over it; the test plays the match.</summary>
public abstract class MatchScreenTest : MatchTest
{
    private readonly SceneObject root;

    protected MatchScreenTest()
    {
        (Screen.Width, Screen.Height) = (864, 1536);
        Localization.Source = Startup.ReadTexts;
        ResourceManager.Init();
        ScoringSystem.LoadScoreSetup();
        Step(20);
        Input = ScriptedInput.Install();
        root = WidgetRoot.Create().Object;
        // One root serves as parent for state panels and overlays alike.
        root.Add<GuiManager>(m => (m._Root, m._StatePanels, m._OverlayPanels) = (root, root.Transform, root.Transform));
    }

    protected ScriptedInput Input { get; }

    protected T Make<T>(string template) where T : Component =>
        Bundle.Open(Path.Combine(ShippedData.Files, "match.gpak"), out _).Get<SceneObject>(template).Clone(root).Get<T>();

    /// <summary>The HUD as it stands when the player may flick.</summary>
    protected Hud ShowHud()
    {
        var hud = Make<Hud>("Hud");
        hud._PauseMenu = Make<PauseMenu>("PauseMenu");
        QuestManager.Instance._UiTargetObjective = hud._TargetObjective;
        // Play makes this call too, but this HUD's target display has only now been handed to the
        // manager, so the list is brought up to date again.
        QuestManager.Instance.UpdateCurrentQuestList();
        hud.Show(true);
        StepSeconds(1);
        return hud;
    }

    protected void PressBack()
    {
        Input.Hit(Key.Escape);
        Step(3);
    }
}
