/*
 * Presses keys during a level and records which boosters they ask for, first behind the pause menu
 * and then after Enter has closed it.
 */
namespace Ostrelle.Game.Tests;

/// <summary>One hand on the mouse, the other one on the keys.</summary>
public sealed class LevelKeysTests : PlayedLevelTest
{
    [Fact]
    public void Keys_pause_a_level_and_ask_for_boosters_but_not_behind_the_pause()
    {
        Enter(KickLevel);
        var keys = ScriptedInput.Install();
        var asked = new List<PowerupType>();
        PowerUpPanel.OnPowerUpClicked.Add((type, _) => asked.Add(type));
        keys.Hit(Key.P);
        PlayUntil(static () => Find<PauseMenu>().isInteractive, 3);
        StepSeconds(1);
        // Booster keys pressed now must be dropped, not kept for later: the final list holds only
        // the press after the pause.
        keys.Hit(Key.D1).Hit(Key.R);
        StepSeconds(0.5f);
        Assert.Empty(asked);

        keys.Hit(Key.Enter);
        PlayUntil(static () => !Find<PauseMenu>().isShown, 3);
        StepSeconds(1);
        keys.Hit(Key.D1);
        StepSeconds(0.5f);
        Assert.Equal([PowerupType.MultiBall], asked);
    }
}
