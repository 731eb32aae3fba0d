namespace Ostrelle.Engine;

/// <summary>A picture in a flat world. Ours shows pictures as widgets, so this one draws nothing.</summary>
public class FlatSpriteRenderer : Component;
