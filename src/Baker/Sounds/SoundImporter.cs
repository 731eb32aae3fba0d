namespace Ostrelle.Baker;

/// <summary>Makes sounds from their recipes: many in one file, since the game asks for names that no file should have.</summary>
[Imports(".sounds")]
public sealed class SoundImporter : Importer
{
    public override void Import(Source source)
    {
        var book = new SoundBook(source.Report);
        book.Read(source.Text());
        if (source.Errors.Count > 0) return;
        Parallel.ForEach(book.Pieces, piece =>
        {
            var clip = Studio.Record(piece);
            source.Add(clip);
            foreach (var (name, original) in book.OtherNames)
                if (original == clip.Name) source.Add(new SoundClip(clip) { Name = name });
        });
    }
}
