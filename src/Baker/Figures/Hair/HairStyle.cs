namespace Ostrelle.Baker;

/// <summary>A haircut in numbers; lengths in millimetres.</summary>
internal sealed class HairStyle
{
    public Color Color { get; set; } = Color.Parse("#2E2018");

    /// <summary>How far hair stands off on top of the head, and on its sides and back.</summary>
    public float Top { get; set; } = 14;
    public float Sides { get; set; } = 5;

    /// <summary>What the hair above the forehead rises further, and how far it hangs over it.</summary>
    public float Front { get; set; }
    public float Fringe { get; set; }

    /// <summary>The width over which hair rises from the hair line.</summary>
    public float Edge { get; set; } = 14;

    /// <summary>The depth of the grooves between strands, and how many there are, as a factor.</summary>
    public float Strands { get; set; } = 1.6f;
    public float Density { get; set; } = 1;

    /// <summary>The radius of a ball of hair round the whole head.</summary>
    public float Ball { get; set; }

    /// <summary>The height of curly locks and their size.</summary>
    public float Curls { get; set; }
    public float CurlSize { get; set; } = 14;

    /// <summary>Strands that stand up on top.</summary>
    public float Spikes { get; set; }

    /// <summary>A parting so far to his left; 0 for none.</summary>
    public float Parting { get; set; }

    /// <summary>Half the width of a crest in the middle; the rest is shaved.</summary>
    public float Crest { get; set; }

    /// <summary>The radius of a knot on the crown.</summary>
    public float Knot { get; set; }

    /// <summary>How far hair falls below the nape.</summary>
    public float Length { get; set; }
}
