namespace Ostrelle.Game;

/// <summary>Writes the name from the player's shirt over his hook.</summary>
public sealed class LockerName : Component
{
    private TextMesh text;

    protected override void OnWake() => text = Get<TextMesh>();

    protected override void OnFrame()
    {
        if (JerseyManager.jerseyName.Length > 0 && !text.Text.Equals(JerseyManager.jerseyName, StringComparison.OrdinalIgnoreCase)) text.Text = JerseyManager.jerseyName.ToUpper();
    }
}
