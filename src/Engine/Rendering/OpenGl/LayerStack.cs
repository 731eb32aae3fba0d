using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>Draws what fades together into a picture of its own first, so that nothing shines through its parts.</summary>
internal sealed class LayerStack(GL gl, PictureBuffers pictures)
{
    private CanvasLayer? current;
    private int depth;

    /// <summary>As for <see cref="PictureBuffer.Bind"/>.</summary>
    public bool IsFlat { get; private set; }

    public void Begin(PictureBuffer view, bool isFlat) => view.Bind(IsFlat = isFlat);

    /// <summary>Has flat pictures follow on things with a depth, or these on them.</summary>
    public void GoOn(PictureBuffer view, bool isFlat)
    {
        if (isFlat == IsFlat) return;
        IsFlat = isFlat;
        Now(view).Bind(isFlat);
    }

    /// <summary>
    /// Has all that follows go into a layer, or back into the view. True if that has changed what is drawn into; the card's
    /// state must then be set anew.
    /// </summary>
    public bool Enter(CanvasLayer? layer, PictureBuffer view)
    {
        if (ReferenceEquals(layer, current)) return false;
        while (current is not null && !current.Holds(layer)) Close(view);
        Open(layer, view);
        return true;
    }

    /// <summary>Makes ready what the first layer takes, and leaves the view as it is.</summary>
    public void Rehearse(PictureBuffer view)
    {
        foreach (var isFlat in (bool[])[false, true])
        {
            Begin(view, isFlat);
            Enter(new CanvasLayer { Alpha = 0 }, view);
            Enter(null, view);
        }
    }

    private void Open(CanvasLayer? layer, PictureBuffer view)
    {
        if (layer is null || ReferenceEquals(layer, current)) return;
        Open(layer.Outer, view);
        if (depth == view.Sheets.Count) view.Sheets.Add(pictures.New(view.Width, view.Height, view.Samples));
        current = layer;
        view.Sheets[depth++].Bind(IsFlat);
        LimitTo(layer.Area, view);
        gl.DepthMask(true);
        gl.ClearColor(0, 0, 0, 0);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
        gl.Disable(EnableCap.ScissorTest);
    }

    private void Close(PictureBuffer view)
    {
        var sheet = view.Sheets[--depth];
        sheet.Finish();
        Now(view).Bind(IsFlat);
        LimitTo(current!.Area, view);
        var pass = pictures.PassOf(sheet.Texture, current.Alpha);
        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        pass.Draw();
        gl.Disable(EnableCap.ScissorTest);
        current = current.Outer;
    }

    private PictureBuffer Now(PictureBuffer view) => depth > 0 ? view.Sheets[depth - 1] : view;

    private void LimitTo(Rect area, PictureBuffer view)
    {
        var (left, bottom) = ((int)(area.X * view.Width), (int)(area.Y * view.Height));
        var (right, top) = ((int)MathF.Ceiling((area.X + area.Width) * view.Width), (int)MathF.Ceiling((area.Y + area.Height) * view.Height));
        gl.Enable(EnableCap.ScissorTest);
        gl.Scissor(left, bottom, (uint)Math.Max(right - left, 0), (uint)Math.Max(top - bottom, 0));
    }
}
