namespace Ostrelle.Game;

/// <summary>Writes the name from the player's shirt over his hook.</summary>
public sealed class LockerName : Component
{
    /// <summary>So many fit onto the board at full size.</summary>
    private const float MostLetters = 8;

    private TextMesh text;

    protected override void OnWake() => text = Get<TextMesh>();

    protected override void OnFrame()
    {
        if (JerseyManager.jerseyName.Length == 0 || text.Text.Equals(JerseyManager.jerseyName, StringComparison.OrdinalIgnoreCase)) return;
        text.Text = JerseyManager.jerseyName.InCapitals();
        Transform.LocalScale = new Vector3(MathF.Min(1, MostLetters / text.Text.Length));
    }
}
