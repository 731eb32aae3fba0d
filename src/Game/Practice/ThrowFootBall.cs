namespace Ostrelle.Game;

/// <summary>Throws a ball from the camera to where one clicks, to try things out.</summary>
public sealed class ThrowFootBall : Component
{
    [Optional] public Body football;
    public float forceToAdd = 1000;

    protected override void OnFrame()
    {
        if (!Input.WentDown || !Camera.Main) return;
        var ray = Camera.Main.ScreenRay(Input.Pointer);
        football.Sleep();
        football.Transform.Position = ray.Origin;
        football.Object.SetActive(true);
        football.Push(ray.Direction * forceToAdd, ForceKind.Acceleration);
    }
}
