/*
 * Bakes a city's recipe in three steps: LevelReader parses it, LevelRules checks it, and AddMatch
 * writes the assets of each level, followed by its quest record. Shots, quest and match refer to
 * each other by name, so a change to a name here must reach all places that use it.
 */
using System.Xml.Linq;

namespace Ostrelle.Baker;

/// <summary>
/// A city's levels: for each a match with its rounds and shots, and a record in "QuestData.xml" that says what it asks for.
/// The file is named as the city.
/// </summary>
[Imports(".levels")]
public sealed class LevelImporter : Importer
{
    public override void Import(Source source)
    {
        var reader = new LevelReader((line, text) => source.Report(line, text));
        reader.ReadLevels(source.Text());
        // The rules expect completely read levels; on half-read ones they would add misleading
        // reports.
        if (source.Errors.Count > 0) return;
        LevelRules.Check(source.Name, reader.Levels, (line, text) => source.Report(line, text));
        // One broken level holds back the whole city, so that no part of it is baked alone.
        if (source.Errors.Count > 0) return;
        for (var i = 0; i < reader.Levels.Count; i++)
        {
            AddMatch(source, reader.Levels[i], i);
            source.AddRecord("QuestData.xml", QuestRecord.Of(reader.Levels[i]));
        }
    }

    private static void AddMatch(Source source, Level level, int index)
    {
        var name = $"{source.Name} {index + 1:00}";
        var rounds = new XElement("_RoundData");
        // Index() pairs each shot with its number, so "shot.Item" is the shot itself here, not its
        // place for an item.
        foreach (var shot in level.Rounds.SelectMany(static round => round.Shots).Index())
        {
            // The number runs on through all rounds, as in "Street 01 Shot 07". The names must be
            // set before the rounds below list them.
            if (shot.Item.Name.Length == 0) shot.Item.Name = $"{name} Shot {shot.Index + 1:00}";
            Add(ShotRecord.Of(shot.Item, level.Keeper), shot.Item.Name);
        }
        foreach (var round in level.Rounds)
            rounds.Add(new XElement("item", new XElement("_Scenarios", round.Shots.Select(static shot => new XElement("item", shot.Name)))));
        Add(new XElement("ZVQuestData", rounds), name);
        // Match and quest share one title and differ by kind, which Add takes from the element's
        // name.
        Add(new XElement("MatchData",
            new XAttribute("id", index), new XAttribute("_StageName", level.Name), new XAttribute("goalieDifficulty", level.Keeper),
            new XAttribute("stage", source.Name), new XAttribute("stageModel", $"{source.Name}.gpak/{source.Name}"),
            new XAttribute("defenderUniformBundleName", level.Outfit.Length > 0 ? "DefenderOutfit_" + level.Outfit : ""), new XAttribute("_QuestData", name)), name);

        void Add(XElement record, string title) => source.AddText(record.Name.LocalName, record.ToString(), title);
    }
}
