namespace Ostrelle.Baker;

/// <summary>Colours as the eye sees them, and as amounts of red, green and blue light, which can be added up.</summary>
internal static class LitColor
{
    public static Vector3 ToLight(Color color) => new(MathF.Pow(color.R, 2.2f), MathF.Pow(color.G, 2.2f), MathF.Pow(color.B, 2.2f));

    public static Color ToScreen(Vector3 light, float alpha = 1)
    {
        light = Vector3.Min(light, Vector3.One);
        return new Color(MathF.Pow(light.X, 1 / 2.2f), MathF.Pow(light.Y, 1 / 2.2f), MathF.Pow(light.Z, 1 / 2.2f), alpha);
    }
}
