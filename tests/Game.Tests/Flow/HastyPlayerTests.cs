namespace Ostrelle.Game.Tests;

/// <summary>
/// He doesn't wait to see what a press does: in the same fifth of a second he presses what else he has just seen, also on the
/// map. <c>tools/haste-soak</c> sends many more of his kind.
/// </summary>
public sealed class HastyPlayerTests : RestlessPlayer
{
    private static readonly string[] modes = ["map", "shop", "level", "locker room", "cards", "blitz", "lessons", "anywhere", "next level", "in turn"];

    /// <summary>These are lit whatever happens: where nothing else is, the game stands still.</summary>
    private static readonly string[] bystanders = ["/TopBar/", "/CareerHud/", "/PauseGroup/", "/Hud/", "/_PowerupPanel/"];

    /// <summary>Where nothing leads on he sometimes waits until something does, as long as others may take to end their match.</summary>
    private bool isPatient;

    private static CareerMap Map => CareerMap.pInstance;

    [Theory]
    [InlineData("level", 2)]
    [InlineData("map", 8)]
    [InlineData("map", 48)]
    [InlineData("shop", 1)]
    [InlineData("anywhere", 7)]
    public void Never_gets_stuck(string mode, int seed)
    {
        // Some have a slow machine.
        if (seed % 3 == 0) FramesASecond = 15;
        Play(mode, isOnline: seed % 4 != 0, seed);
    }

    /// <summary>For the tool: each seed in another part of the game.</summary>
    internal static void PlayAll(int firstSeed, int lastSeed)
    {
        for (var seed = firstSeed; seed <= lastSeed; seed++)
        {
            using var player = new HastyPlayerTests { isPatient = true };
            try
            {
                player.Never_gets_stuck(modes[seed % modes.Length], seed);
            }
            catch (Exception e)
            {
                Console.WriteLine($"Seed {seed}, {modes[seed % modes.Length]}: {e}\n");
            }
        }
    }

    /// <summary>On a busy machine no frame is as long as the last one.</summary>
    protected override float NextFrame() => isPatient && FramesASecond < 60 ? 0.02f + 0.31f * Chance.NextSingle() : base.NextFrame();

    protected override float ChoosePause() => Chance.NextSingle() * (Chance.Next(2) == 0 ? 0.2f : 1.5f);

    protected override void Press(List<(string Name, Vector2 Place)> buttons)
    {
        if (isPatient && Chance.Next(4) == 0 && !buttons.Exists(LeadsOn))
        {
            WaitUntil(_ => CanKick || Choices.Lesson is not null || FindButtons().Exists(LeadsOn), patience: 90);
            return;
        }
        for (var left = Chance.Next(1, 4); left > 0; left--)
        {
            var (name, place) = buttons[Chance.Next(buttons.Count)];
            PressAt(name, place, Chance.Next(1, 4), (int)(Chance.NextSingle() * 0.15f * FramesASecond));
            if (Chance.Next(6) == 0) PressEscape();
        }
    }

    /// <summary>What lies on the map has a name, and all else a path.</summary>
    private static bool LeadsOn((string Name, Vector2 Place) button) =>
        button.Name.Contains('/') ? !Array.Exists(bystanders, button.Name.Contains) : MapClickableItem.pAllowClick;

    protected override List<(string Name, Vector2 Place)> FindButtons()
    {
        var found = base.FindButtons();
        if (!Map || !Map.Object.Active) return found;
        foreach (var item in Scenes.FindAll<MapClickableItem>())
        {
            var place = Map._CameraAnim.Get<Camera>().WorldToScreen(item.Transform.ToWorld(new(0, 1.5f, 0)));
            var pixel = new Vector2(place.X, place.Y);
            if (new Rect(0, 0, Screen.Width, Screen.Height).Contains(pixel) && !WidgetCamera.ObjectAt(pixel)) found.Add((item.Name, pixel));
        }
        return found;
    }

    /// <summary>No match goes on behind the menu. The screen is covered as long as anything loads, and not longer.</summary>
    protected override void CheckMenu()
    {
        Assert.False(CanKick, Tell());
        var cover = GuiManager.Instance._TransitionPanel;
        UiLoadingCursor.Show(true);
        UiLoadingCursor.Show(true);
        UiLoadingCursor.Show(false);
        var isCovered = cover.isShown;
        UiLoadingCursor.Show(false);
        // The way to the menu stays covered for its first frames.
        for (var frame = 0; frame < 10 && cover.isShown; frame++) Step(1, 1f / FramesASecond);
        Assert.True(isCovered && !cover.isShown, (isCovered ? "A load was never over.\n" : "A load was over twice.\n") + Tell());
    }
}
