namespace Ostrelle.Baker;

/// <summary>What footballers leave lying about.</summary>
internal sealed partial class RoomBuilder
{
    private static readonly Color white = Color.Parse("#F4F4F0");

    private void AddThings(float x, int number)
    {
        var seat = Seat + 0.05f;
        switch (((number % 4) + 4) % 4)
        {
            case 0:
                AddTrophy(new(x + 0.4f, Shelf + 0.035f, Wall + 0.2f));
                AddBoots(new(x - 0.24f, 0, Wall + 0.3f), Color.Parse("#F0384B"));
                break;
            case 1:
                AddBottle(new(x - 0.36f, seat, Wall + 0.24f), Color.Parse("#3FA9F5"));
                AddTowel(new(x + 0.2f, seat, Wall + 0.26f), white);
                AddBoots(new(x + 0.1f, 0, Wall + 0.32f), Color.Parse("#FFC533"));
                break;
            case 2:
                AddBag(new(x + 0.05f, seat, Wall + 0.25f), Color.Parse("#17181C"));
                AddBoots(new(x - 0.2f, 0, Wall + 0.3f), white);
                break;
            default:
                AddTowel(new(x - 0.16f, seat, Wall + 0.26f), Color.Parse("#B6F03C"));
                AddBottle(new(x + 0.3f, seat, Wall + 0.22f), Color.Parse("#FF8A1F"));
                AddBoots(new(x + 0.04f, 0, Wall + 0.3f), Color.Parse("#17181C"));
                break;
        }
    }

    private void AddTrophy(Vector3 foot)
    {
        Clay.Drum(foot, 0.05f, 0.04f, 0.03f, 14, Color.Parse("#17181C"));
        Clay.Drum(foot + new Vector3(0, 0.03f, 0), 0.014f, 0.014f, 0.05f, 10, style.Metal);
        Clay.Drum(foot + new Vector3(0, 0.08f, 0), 0.02f, 0.055f, 0.09f, 14, style.Metal);
    }

    private void AddBottle(Vector3 foot, Color color)
    {
        Clay.Drum(foot, 0.036f, 0.036f, 0.15f, 12, color);
        Clay.Drum(foot + new Vector3(0, 0.15f, 0), 0.034f, 0.014f, 0.03f, 12, white);
        Clay.Drum(foot + new Vector3(0, 0.18f, 0), 0.012f, 0.01f, 0.03f, 8, Color.Parse("#17181C"));
    }

    private void AddTowel(Vector3 foot, Color color)
    {
        for (var layer = 0; layer < 3; layer++)
            Clay.Lump(foot + new Vector3(0, 0.025f + layer * 0.036f, 0), new(0.17f - layer * 0.006f, 0.026f, 0.12f), color * (1 - layer * 0.03f), layer, 0.05f);
    }

    private void AddBag(Vector3 foot, Color color)
    {
        Clay.Lump(foot + new Vector3(0, 0.12f, 0), new(0.29f, 0.13f, 0.14f), color, 3, 0.06f);
        Clay.Lump(foot + new Vector3(0, 0.17f, 0.02f), new(0.2f, 0.1f, 0.135f), style.Cushion, 4, 0.04f);
    }

    private void AddBoots(Vector3 foot, Color color)
    {
        for (var side = -1; side <= 1; side += 2)
        {
            var place = foot + new Vector3(side * 0.075f, 0, 0);
            Clay.Lump(place + new Vector3(0, 0.04f, 0.07f), new(0.045f, 0.035f, 0.09f), color, side, 0.04f);
            Clay.Lump(place + new Vector3(0, 0.06f, -0.04f), new(0.042f, 0.055f, 0.055f), color, side + 5, 0.04f);
            Clay.Lump(place + new Vector3(0, 0.012f, 0.02f), new(0.048f, 0.014f, 0.13f), white, 0, 0);
        }
    }
}
