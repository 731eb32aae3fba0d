namespace Ostrelle.Game;

/// <summary>What a button does, for whoever lets the mouse rest on it.</summary>
public sealed class ButtonTip : Component
{
    [Runtime] public string Text { get; set; } = "";
}
