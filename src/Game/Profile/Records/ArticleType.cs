namespace Ostrelle.Game;

/// <summary>What an avatar wears, one article of each kind.</summary>
public enum ArticleType
{
    skin = 0, hair = 1, shirt = 2, shorts = 3, socks = 4, shoes = 5, ball = 6, face = 7,
}
