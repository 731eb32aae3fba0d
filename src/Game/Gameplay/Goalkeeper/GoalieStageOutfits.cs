namespace Ostrelle.Game;

/// <summary>What the keeper may wear in a city.</summary>
public sealed class GoalieStageOutfits
{
    public Stage _Stage;
    public List<StageOutfits> _StageOutfitData = [];
}

public sealed class StageOutfits
{
    public List<OutfitData> _Outfit = [];

    /// <summary>What one sees of it across the pitch.</summary>
    public Color _Color;

    /// <summary>An article by its kind and id.</summary>
    public sealed class OutfitData
    {
        public ArticleType _Type;
        public string _ID = "";
    }
}
