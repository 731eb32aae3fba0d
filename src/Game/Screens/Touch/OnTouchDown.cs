namespace Ostrelle.Game;

/// <summary>Sends "OnMouseDown" to the object of one layer that a new touch falls on.</summary>
public sealed class OnTouchDown : Component
{
    public Camera _Camera;
    public string _LayerName = "Map";
    public int _Distance = 1000;

    protected override void OnFrame()
    {
        foreach (var touch in Input.Touches)
            if (touch.Phase == TouchPhase.Began && Physics.Cast(_Camera.ScreenRay(touch.Position), _Distance, out var hit, Layers.Mask(_LayerName)))
                hit.Collider.Object.Send("OnMouseDown");
    }
}
