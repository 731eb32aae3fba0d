namespace Ostrelle.Game;

/// <summary>A member of the social network.</summary>
public sealed class User : IComparable<User>
{
    public string ID = "";
    public string FirstName = "";
    public string LastName = "";

    /// <summary>The network tells it of nobody but the player himself.</summary>
    public string EMail = "";
    public string UrlToPicture;
    public string Gender = "";

    /// <summary>0 when it isn't known.</summary>
    public int YearOfBirth;
    public string Score = "loading...";
    public Texture Picture;

    /// <summary>The higher score comes first. Without two scores there is no order: whoever sorts needs another key then.</summary>
    public int CompareTo(User other) =>
        other is not null && int.TryParse(Score, out var own) && int.TryParse(other.Score, out var others) ? others.CompareTo(own) : 1;

    public override string ToString() => $"Name : {FirstName}, email : {EMail}, ID : {ID}";
}
