namespace Ostrelle.Engine;

/// <summary>The shape of a thing in a flat world. Ours has three dimensions, so nothing meets it.</summary>
public class FlatCollider : Component;
