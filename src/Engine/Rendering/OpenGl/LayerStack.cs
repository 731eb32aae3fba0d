using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>Draws what fades together into a picture of its own first, so that nothing shines through its parts.</summary>
internal sealed class LayerStack(GL gl, PictureBuffers pictures)
{
    /// <summary>The outermost first. Only the screen's cameras have any, one after the other: all of them draw into the same ones.</summary>
    private readonly List<PictureBuffer> sheets = [];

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

    /// <summary>Has things show only in a part of the view, given in fractions, or in all of it again.</summary>
    public void ShowIn(Rect? window, PictureBuffer view)
    {
        if (window is { } area) LimitTo(area, Now(view));
        else gl.Disable(EnableCap.ScissorTest);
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

    /// <summary>Makes what is missing to draw a layer: that takes as long as to draw.</summary>
    /// <returns>Whether all was there.</returns>
    public bool FitSheets(CanvasLayer? layer, PictureBuffer view)
    {
        var hasAll = true;
        for (var place = 0; layer is not null; layer = layer.Outer) hasAll &= FitSheet(place++, view);
        return hasAll;
    }

    /// <returns>Whether it was there.</returns>
    private bool FitSheet(int place, PictureBuffer view)
    {
        var known = place < sheets.Count ? sheets[place] : null;
        var fitting = pictures.Fit(known, view.Width, view.Height, view.Samples);
        if (known is null) sheets.Add(fitting);
        else sheets[place] = fitting;
        return ReferenceEquals(fitting, known);
    }

    private void Open(CanvasLayer? layer, PictureBuffer view)
    {
        if (layer is null || ReferenceEquals(layer, current)) return;
        Open(layer.Outer, view);
        FitSheet(depth, view);
        current = layer;
        var sheet = sheets[depth++];
        sheet.Bind(IsFlat);
        LimitTo(layer.Area, sheet);
        gl.DepthMask(true);
        gl.ClearColor(0, 0, 0, 0);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
        gl.Disable(EnableCap.ScissorTest);
    }

    private void Close(PictureBuffer view)
    {
        var sheet = sheets[--depth];
        sheet.Finish();
        Now(view).Bind(IsFlat);
        LimitTo(current!.Area, Now(view));
        var pass = pictures.PassOf(sheet.Texture, current.Alpha);
        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        pass.Draw();
        gl.Disable(EnableCap.ScissorTest);
        current = current.Outer;
    }

    private PictureBuffer Now(PictureBuffer view) => depth > 0 ? sheets[depth - 1] : view;

    private void LimitTo(Rect area, PictureBuffer picture)
    {
        var (width, height) = (picture.DrawnWidth, picture.DrawnHeight);
        var (left, bottom) = ((int)(area.X * width), (int)(area.Y * height));
        var (right, top) = ((int)MathF.Ceiling((area.X + area.Width) * width), (int)MathF.Ceiling((area.Y + area.Height) * height));
        gl.Enable(EnableCap.ScissorTest);
        gl.Scissor(left, bottom, (uint)Math.Max(right - left, 0), (uint)Math.Max(top - bottom, 0));
    }
}
