namespace Ostrelle.Game;

/// <summary>Pictures that have to be loaded first. Rows of a list are used again, so only the picture asked for last counts.</summary>
public partial class ZVWidget
{
    private string mTexturePath;

    /// <summary>Shows a texture of a bundle.</summary>
    public void SetTextureFromBundle(string path)
    {
        if (!CanShowTexture(path)) return;
        ResourceManager.Load(path, OnTextureLoaded);
    }

    /// <summary>Shows a picture from an address.</summary>
    public void SetTexture(string url)
    {
        if (!CanShowTexture(url)) return;
        ResourceManager.LoadRaw(url, OnRawTextureLoaded);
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

    private void OnTextureLoaded(ResourceEvent inEvent, string inURL, object inObject, object inUserData)
    {
        if (inEvent == ResourceEvent.ERROR) ZVDebug.LogError("Error loading Texture :" + inURL);
        else if (inEvent == ResourceEvent.COMPLETE) ShowTexture(inURL, inObject);
    }

    private void OnRawTextureLoaded(ResourceEvent inEvent, string inURL, object inObject, object inUserData)
    {
        if (inEvent == ResourceEvent.ERROR) Log.Error("Error loading Texture :" + inURL);
        else if (inEvent == ResourceEvent.COMPLETE) ShowTexture(inURL, inObject);
    }

    private void ShowTexture(string path, object loaded)
    {
        if (_Texture && path == mTexturePath) _Texture.Texture = loaded as Texture;
    }
}
