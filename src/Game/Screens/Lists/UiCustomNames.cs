namespace Ostrelle.Game;

/// <summary>The list of names to print on a jersey.</summary>
public sealed class UiCustomNames : ZVUIMenu;
