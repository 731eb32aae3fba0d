namespace Ostrelle.Game;

/// <summary>A member of the social network.</summary>
public class User
{
    public string ID;
    public string FirstName;
    public string LastName;
    public string UrlToPicture;
    public Texture Picture;
}
