namespace Ostrelle.Game;

/// <summary>Pictures that have to be loaded first. Rows of a list are used again, so only the picture asked for last counts.</summary>
public partial class ZVWidget
{
    private string mTexturePath;

    /// <summary>Shows a texture of a bundle.</summary>
    public void SetTextureFromBundle(string path)
    {
        if (!CanShowTexture(path)) return;
        ResourceManager.Load<Texture>(path, picture => ShowTexture(path, picture));
    }

    /// <summary>Shows a picture from an address.</summary>
    public void SetTexture(string url)
    {
        if (!CanShowTexture(url)) return;
        ResourceManager.LoadRaw<Texture>(url, picture => ShowTexture(url, picture));
    }

    private bool CanShowTexture(string path)
    {
        if (string.IsNullOrEmpty(path)) ZVDebug.LogWarning("Trying to set texture from null/empty url.");
        else if (_Texture)
        {
            mTexturePath = path;
            return true;
        }
        return false;
    }

    private void ShowTexture(string path, Texture picture)
    {
        if (!picture) ZVDebug.LogError("Error loading Texture :" + path);
        else if (_Texture && path == mTexturePath) _Texture.Texture = picture;
    }
}
