using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>Brings textures to the graphics card when they are first drawn, and binds them.</summary>
internal sealed class TextureStore(GL gl, GpuTrash trash)
{
    private readonly uint[] bound = new uint[8];

    /// <summary>Where the processor draws, sharper filtering takes longer than all the rest.</summary>
    private readonly bool hasCard = !gl.GetStringS(StringName.Renderer).Contains("llvmpipe", StringComparison.OrdinalIgnoreCase);

    /// <summary>Makes a texture readable at one of the places for a material's textures.</summary>
    public void Bind(Texture texture, int place)
    {
        var id = Id(texture, place);
        if (bound[place] == id) return;
        gl.ActiveTexture(TextureUnit.Texture0 + ShaderProgram.FirstTextureUnit + place);
        gl.BindTexture(TextureTarget.Texture2D, bound[place] = id);
    }

    /// <summary>Others may have bound their own textures since.</summary>
    public void Forget() => Array.Clear(bound);

    /// <summary>A texture that has to be brought first comes through its own place: the others of the material are bound already.</summary>
    private uint Id(Texture texture, int place)
    {
        if (texture is RenderTexture target) return PictureOf(target).Texture;
        var anisotropy = hasCard ? Quality.Lasting.Anisotropy : 1;
        if (texture.Gpu is GpuTexture gpu && texture.ChangedRows.To == 0 && gpu.Anisotropy == anisotropy) return gpu.Id;

        gl.ActiveTexture(TextureUnit.Texture0 + ShaderProgram.FirstTextureUnit + place);
        bound[place] = 0;
        if (texture.Gpu is not GpuTexture known) texture.Gpu = known = new GpuTexture(gl, trash, texture);
        else if (texture.ChangedRows.To > 0) known.Upload(gl, texture, texture.ChangedRows.From, texture.ChangedRows.To);
        else gl.BindTexture(TextureTarget.Texture2D, known.Id);
        known.Filter(gl, anisotropy);
        texture.ChangedRows = default;
        return known.Id;
    }

    public PictureBuffer PictureOf(RenderTexture target)
    {
        if (target.Gpu is not PictureBuffer picture)
        {
            target.Gpu = picture = new PictureBuffer(gl, trash, target.Width, target.Height, Math.Min(4, gl.GetInteger(GLEnum.MaxSamples)));
            bound[0] = 0;
        }
        return picture;
    }
}
