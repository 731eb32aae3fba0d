namespace Ostrelle.Game;

/// <summary>The tones of skin.</summary>
public enum SkinType
{
    LightSkin, MediumSkin, DarkSkin, DarkerSkin, BlueAlienSkin, ZombieSkin, GreenAlienSkin, RedAlienSkin, PinkAlienSkin,
}
