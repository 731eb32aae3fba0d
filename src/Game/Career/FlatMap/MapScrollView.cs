namespace Ostrelle.Game;

/// <summary>The row of the cities' pages.</summary>
public sealed class MapScrollView : ScrollView
{
    /// <summary>Hangs over the end of the row as long as cities are closed.</summary>
    public Widget _LockedCloud;
}
