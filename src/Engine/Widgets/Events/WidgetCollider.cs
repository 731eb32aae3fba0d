namespace Ostrelle.Engine;

/// <summary>The touch area of a widget: as large as the widget until it is given a size of its own.</summary>
public sealed class WidgetCollider : BoxCollider
{
    [Authored] private Vector3? ownSize;

    public override Vector3 Size
    {
        get => ownSize ?? (Transform is WidgetTransform area ? new Vector3(area.Size, 1) : Vector3.One);
        set
        {
            ownSize = value;
            ChangeShape();
        }
    }

    /// <summary>Drops a size that was set and follows the widget again.</summary>
    public void Fit()
    {
        ownSize = null;
        ChangeShape();
    }
}
