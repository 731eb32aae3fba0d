using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>Brings textures to the graphics card when they are first drawn, and binds them.</summary>
internal sealed class TextureStore(GL gl, GpuTrash trash)
{
    private readonly uint[] bound = new uint[8];

    /// <summary>Makes a texture readable at one of the places for a material's textures.</summary>
    public void Bind(Texture texture, int place) => Bind(Find(texture, place), place);

    /// <summary>The card's number for a texture, which is brought there through one of the places if need be.</summary>
    public uint Find(Texture texture, int place = 0) =>
        texture is RenderTexture target ? PictureOf(target).Texture
        : IsReady(texture) ? ((GpuTexture)texture.Gpu!).Id
        : Prepare(texture, place).Id;

    /// <summary>Others may have bound their own textures since.</summary>
    public void Forget() => Array.Clear(bound);

    public PictureBuffer PictureOf(RenderTexture target)
    {
        if (target.Gpu is not PictureBuffer picture)
        {
            // The processor would compile all shaders anew for several samples.
            var (samples, fineness) = Quality.IsDrawnByProcessor ? (1, 2) : (Math.Min(4, gl.GetInteger(GLEnum.MaxSamples)), 1);
            target.Gpu = picture = new PictureBuffer(gl, trash, target.Width, target.Height, samples, fineness);
            Forget();
        }
        return picture;
    }

    private static bool IsReady(Texture texture) =>
        texture.Gpu is GpuTexture gpu && texture.ChangedRows.To == 0 && gpu.Anisotropy == Quality.Anisotropy;

    private void Bind(uint id, int place)
    {
        if (bound[place] == id) return;
        Activate(place);
        gl.BindTexture(TextureTarget.Texture2D, bound[place] = id);
    }

    /// <summary>Works at the texture's own place, so that its neighbours stay bound.</summary>
    private GpuTexture Prepare(Texture texture, int place)
    {
        Activate(place);
        bound[place] = 0;
        if (texture.Gpu is not GpuTexture gpu) texture.Gpu = gpu = new GpuTexture(gl, trash, texture);
        else if (texture.ChangedRows.To > 0) gpu.Upload(gl, texture, texture.ChangedRows.From, texture.ChangedRows.To);
        else gl.BindTexture(TextureTarget.Texture2D, gpu.Id);
        gpu.Filter(gl, Quality.Anisotropy);
        texture.ChangedRows = default;
        return gpu;
    }

    private void Activate(int place) => gl.ActiveTexture(TextureUnit.Texture0 + ShaderProgram.FirstTextureUnit + place);
}
