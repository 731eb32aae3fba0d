namespace Ostrelle.Baker;

internal enum SolidShape
{
    Ball, Crystal, Turned, Card, Bag, OpenBag, Padlock, Gift, Crown, Pin, Badge, Gate, Coin, Cash, Bolt, Arrow, Flake, Chest, Case,
    Snow, Blossom, Leaf, Cup,
}

/// <summary>What a ".solid" file can say; the body stands round its middle, a turned one and a bag on their foot.</summary>
internal sealed class SolidRecipe
{
    public SolidShape Shape { get; set; }

    public float Width { get; set; } = 1;

    public float Height { get; set; } = 1;

    public float Depth { get; set; } = 1;

    /// <summary>The outline of a turned body: radius and height of each point, from the foot up.</summary>
    public string Profile { get; set; } = "";

    /// <summary>Corners and edges that are cut off a crystal.</summary>
    public float Cuts { get; set; } = 24;

    /// <summary>How deep the cuts go, as a part of the way to the middle.</summary>
    public float Bite { get; set; } = 0.12f;

    /// <summary>Another number gives other cuts.</summary>
    public float Seed { get; set; } = 1;

    /// <summary>What a gift is wrapped in.</summary>
    public Color Paper { get; set; } = Color.Parse("#F2384E");

    /// <summary>What it is tied up with.</summary>
    public Color Ribbon { get; set; } = Color.Parse("#FFDD4A");
}
