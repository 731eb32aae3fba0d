namespace Ostrelle.Engine;

/// <summary>Lays out the widgets that changed.</summary>
internal static class WidgetSystem
{
    public static void Layout()
    {
    }
}
