namespace Ostrelle.Engine;

/// <summary>A renderer whose quads are made anew for each camera in each frame.</summary>
public abstract class QuadRenderer : Renderer
{
    protected QuadRenderer()
    {
        CastsShadows = false;
        ReceivesShadows = false;
    }

    /// <summary>Moves on once a frame, in game time.</summary>
    internal abstract void Advance(float delta);

    internal abstract void Fill(QuadBatch quads);

    protected override void OnSwitchedOn()
    {
        base.OnSwitchedOn();
        RenderWorld.Effects.Add(this);
    }

    protected override void OnSwitchedOff()
    {
        base.OnSwitchedOff();
        RenderWorld.Effects.Remove(this);
    }
}
