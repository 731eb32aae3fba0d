namespace Ostrelle.Game;

/// <summary>Stands beside a table on a card: the card is as high as what the table holds, with a margin below it.</summary>
public sealed class CardBody : Component
{
    public float _Margin = 48;

    private Table table;

    protected override void OnWake()
    {
        table = Get<Table>();
        table.Repositioned.Add(this, Fit);
    }

    private void Fit()
    {
        var card = (WidgetTransform)table.Area.Parent;
        card.Size = card.Size with { Y = table.Area.Size.Y - table.Area.LocalPosition.Y + _Margin };
    }
}
