namespace Ostrelle.Backend.Storage;

internal static partial class Schema
{
    /// <summary>Tells which of the profiles that lie aside are worth their room.</summary>
    private const string Aside = """
        ALTER TABLE profiles_aside ADD COLUMN goals INTEGER NOT NULL DEFAULT 0;
        UPDATE profiles_aside SET goals = CAST(coalesce(profile ->> 'TotalGoals', 0) AS INTEGER);
        """;
}
