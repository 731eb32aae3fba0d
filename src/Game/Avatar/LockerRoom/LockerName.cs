namespace Ostrelle.Game;

/// <summary>Writes the name from the player's shirt over his place.</summary>
public sealed class LockerName : Component
{
    /// <summary>The board's, in metres, without its margins.</summary>
    private const float Width = 0.7f;

    private TextMesh text;

    protected override void OnWake() => text = Get<TextMesh>();

    protected override void OnFrame()
    {
        if (JerseyManager.jerseyName.Length == 0 || text.Text.Equals(JerseyManager.jerseyName, StringComparison.OrdinalIgnoreCase)) return;
        text.Text = JerseyManager.jerseyName.InCapitals();
        Transform.LocalScale = new Vector3(MathF.Min(1, Width / text.Width));
    }
}
