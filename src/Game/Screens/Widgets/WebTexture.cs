using System.Collections;

namespace Ostrelle.Game;

/// <summary>Shows a picture of the web.</summary>
[Element("web-texture")]
public class WebTexture : TextureWidget
{
    /// <summary>Shown as long as there is no address.</summary>
    public Texture defaultTexture;

    [Authored] private string _webTextureUrl;

    /// <summary>The picture is still to come. A widget that is hidden meanwhile asks again when it is back.</summary>
    private bool _loadWebTextureWhenEnabled;

    public void SetWebTextureUrl(string inURL)
    {
        if (string.IsNullOrEmpty(inURL))
        {
            Texture = defaultTexture;
            return;
        }
        if (inURL == _webTextureUrl) return;
        _webTextureUrl = inURL;
        _loadWebTextureWhenEnabled = true;
        if (Object.Active) StartRoutine(GetFacebookProfilePicture());
    }

    public IEnumerator GetFacebookProfilePicture()
    {
        var address = _webTextureUrl;
        var download = Transfer.Get(address, limit: AnswerLimit.Picture);
        yield return download;

        // The widget may show somebody else by now, whose picture came sooner.
        if (address != _webTextureUrl) yield break;
        _loadWebTextureWhenEnabled = false;
        if (download.Error.Length > 0) ZVDebug.LogError("Error attempting to load Web Texture: " + download.Error, priority: Priority.Low);
        var picture = download.Error.Length == 0 ? Picture.Decode(download.Bytes, PlayerPicture.Largest) : null;
        if (picture) Texture = picture;
    }

    protected override void OnSwitchedOn()
    {
        base.OnSwitchedOn();
        if (_loadWebTextureWhenEnabled) StartRoutine(GetFacebookProfilePicture());
    }
}
