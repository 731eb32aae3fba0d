using System.Collections;

namespace Ostrelle.Desktop;

/// <summary>Screens that open by themselves once the game's data has been read. The last word of the scene's name says which: "league-up".</summary>
internal abstract class ScreenShow : Component
{
    /// <summary>Screens lie below it.</summary>
    public SceneObject Root = null!;

    public string Part = "";

    /// <summary>Nobody is there to press anything.</summary>
    public bool IsPicture;

    public static SceneObject Build<T>(string part, bool isPicture) where T : ScreenShow, new()
    {
        var scene = SceneObject.Template();
        var root = ScreenStage.AddRoot(scene, "#2C4F8F");
        new SceneObject("Show", scene).Add<T>(show => (show.Root, show.Part, show.IsPicture) = (root, part, isPicture));
        return scene;
    }

    protected override void OnBegin() => StartRoutine(Open());

    protected abstract IEnumerator Open();

    /// <summary>The player's money above the screens of a state.</summary>
    protected void AddTopBar(string state)
    {
        new SceneObject("States").Add<GraskFSM>(machine => machine._states = [new GraskFiniteState(state, 0)]);
        Bring("mainmenu.gpak", "TopBar");
    }

    /// <summary>
    /// The figures stand between the background and the screens. Whatever the player comes to from the menu has its evening. That comes
    /// with the first screen: a picture's time begins with the first thing to see.
    /// </summary>
    protected void AddBackground(bool isEvening = false)
    {
        var root = new SceneObject("Background", Object.Parent, widget: true) { Layer = Layers.Number("Background") };
        root.Add<Camera>(static camera => (camera.Clear, camera.Depth) = (ClearMode.Color, -10));
        root.Add<WidgetRoot>();
        root.Add<WidgetCamera>();
        var picture = new SceneObject("Stadium", root, widget: true) { Layer = root.Layer };
        picture.Add<TextureWidget>(t => t.Texture = isEvening ? FigureScene.Open("mainmenu.gpak").Get<Texture>("Evening") : FigureScene.Open(Bundle.SharedName).Get<Texture>("background"));
        ((WidgetTransform)picture.Transform).Size = new(3700, 1536);
        picture.Add<Cover>();
        Root.Get<Camera>()!.Clear = ClearMode.DepthOnly;
        if (isEvening) StartRoutine(BringWithScreen(picture));
    }

    private static IEnumerator BringWithScreen(SceneObject background)
    {
        background.SetActive(false);
        yield return Wait.Until(static () => GuiPanel.activePanels.Count > 0);
        background.SetActive(true);
    }

    /// <summary>The player's own, who has had his picture taken and waits until a screen wants him, and those whom he meets.</summary>
    protected Wait AddFootballers()
    {
        var players = FigureScene.Open(Footballer.Bundle);
        ScreenStage.AddSkins(Object.Parent);
        var player = players.Get<SceneObject>("Avatar")!.Clone(Object.Parent);
        player.Get<Mannequin>()!.LoadOutfitDataFromDatabase();
        player.SetActive(false);
        new SceneObject("Opponents", Object.Parent).Add<ChallengerMannequin>(m => m._ChallengerTemplate = players.Get<SceneObject>("Challenger")!);
        FigureScene.Open("main.gpak").Get<SceneObject>("Photographer")!.Clone(Object.Parent);
        UserData.pInstance.LoadPicture();
        return Wait.Until(static () => !UserData.pIsTakingPicture);
    }

    protected SceneObject Bring(string bundle, string screen) => FigureScene.Open(bundle).Get<SceneObject>(screen)!.Clone(Root);
}
