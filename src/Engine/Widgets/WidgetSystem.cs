namespace Ostrelle.Engine;

/// <summary>
/// Keeps count of what changed among the widgets, so that a frame in which nothing did costs nothing: the cameras lay
/// out and draw anew only when the counts have risen.
/// </summary>
internal static class WidgetSystem
{
    private static readonly List<Arrangement> pending = [];
    private static readonly List<Label> newlyDrawn = [];

    /// <summary>Rises when anything looks different or stands elsewhere.</summary>
    public static int Changes { get; private set; } = 1;

    /// <summary>Rises when widgets come, go or change their order.</summary>
    public static int Rearrangements { get; private set; } = 1;

    public static List<WidgetCamera> Cameras { get; } = [];

    public static void MarkMoved() => Changes++;

    public static void MarkRearranged()
    {
        Changes++;
        Rearrangements++;
    }

    /// <summary>Has a grid or table place its children before the next drawing.</summary>
    public static void Arrange(Arrangement arrangement) => pending.Add(arrangement);

    /// <summary>Tells a label's subscribers once the drawing is done, so that they may change the tree.</summary>
    public static void AnnounceDrawn(Label label) => newlyDrawn.Add(label);

    /// <summary>Hidden labels look their texts up again when they show.</summary>
    public static void OnLanguageChanged()
    {
        foreach (var camera in Cameras)
            foreach (var node in camera.Root.Widgets.Nodes)
                if (node.Widget is Label label) label.Localize();
    }

    /// <summary>Gives all widgets their places, without drawing.</summary>
    public static void Place()
    {
        for (var i = 0; i < Cameras.Count; i++) Cameras[i].Root.FollowScreen();
        for (var i = 0; i < pending.Count; i++)
            if (pending[i].IsOn) pending[i].RepositionIfDue();
        pending.Clear();
    }

    public static void Layout()
    {
        Place();
        for (var i = 0; i < Cameras.Count; i++) Cameras[i].Refresh();
        for (var i = 0; i < newlyDrawn.Count; i++) newlyDrawn[i].FirstDrawn.Raise(newlyDrawn[i]);
        newlyDrawn.Clear();
    }
}
