namespace Ostrelle.Baker;

/// <summary>What a ".room" file can say: the colours of a dressing room. Its back wall is a row of open lockers.</summary>
internal sealed class RoomStyle
{
    public Color Wood { get; set; } = Color.Parse("#B9793F");
    public Color DarkWood { get; set; } = Color.Parse("#6E4324");
    public Color Wall { get; set; } = Color.Parse("#23427F");
    public Color Cushion { get; set; } = Color.Parse("#2F62E0");
    public Color Floor { get; set; } = Color.Parse("#8A5A34");
    public Color Metal { get; set; } = Color.Parse("#E9C23B");
    public Color Lamp { get; set; } = Color.Parse("#FFC98A");

    /// <summary>What light is everywhere.</summary>
    public Color Air { get; set; } = Color.Parse("#6E5A78");

    /// <summary>Lockers beside the middle one, on each side.</summary>
    public float Neighbours { get; set; } = 3;
}
