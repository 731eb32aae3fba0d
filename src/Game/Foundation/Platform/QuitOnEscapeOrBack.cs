/*
 * Looks for the Escape key in each frame and quits the game.
 */
namespace Ostrelle.Game;

public sealed class QuitOnEscapeOrBack : Component
{
    protected override void OnFrame()
    {
        if (Input.WasPressed(Key.Escape)) Application.Quit();
    }
}
