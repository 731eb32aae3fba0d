/*
 * Checks the helpers in Utilities and AssetUtilities, and AssetInfo: player ids, scrambled texts,
 * number formats, XML data files, and the finding, making and removing of scene objects. Each test
 * sets up what it needs, such as a key or a language, and most compare plain results. Where
 * objects are removed or switched off, frames have to be stepped before the outcome shows.
 */
namespace Ostrelle.Game.Tests;

public class UtilitiesTests : GameTest
{
    [Fact]
    public void A_guests_name_and_buddy_code_end_alike_for_the_whole_run()
    {
        var key = Utilities.GetUniqueKey(useCached: true);
        // The pattern leaves out i, l, o, 0 and 1, which are easily mistaken for one another.
        Assert.Matches("^[a-hjkmnp-z2-9]{7}$", key);
        Assert.NotEqual(key, Utilities.GetUniqueKey(useCached: false));
        // The uncached key made just before must not replace the cached one, or the name would end
        // differently.
        Assert.Equal("Guest-" + key, Utilities.GetGuestName(useCached: true));
    }

    [Fact]
    public void A_player_has_an_id_from_the_first_guest_play_on()
    {
        Assert.Null(Utilities.GetUUID());
        var id = Utilities.GetUniqueID();
        Assert.Equal(id, Utilities.GetUUID());
        Assert.True(Utilities.IsGuestUser(id));
        // "12e4" would pass as a number in exponent form, and the digits below are too many for a
        // 64-bit integer. So the check can't rest on parsing: an id of digits alone is no guest's.
        Assert.True(Utilities.IsGuestUser("12e4"));
        Assert.False(Utilities.IsGuestUser("10213456789012345678901"));
    }

    /// <summary>
    /// Only the last text is remembered for a key, so the second "a" is no change but the one after
    /// "b" is.
    /// </summary>
    [Fact]
    public void Only_a_new_text_counts_as_changed() =>
        Assert.Equal([true, false, true, true], new[] { "a", "a", "b", "a" }.Select(text => Utilities.HasChanged("Save", text)));

    /// <summary>Nobody hides his name, or colours the words behind it.</summary>
    [Theory]
    [InlineData("Bob")]
    [InlineData("[FF000000]Bob")]
    [InlineData("Bob[-][FF0000]")]
    public void A_name_that_stands_out_is_read_as_it_was_typed(string name)
    {
        var stressed = new SceneObject("Sentence", widget: true).Add<Label>(label => label.Text = name.Stress());
        // This label shows brackets as plain text, which gives the width of the name as typed. The
        // stressed one must be just as wide, so no part of the name was taken as a colour code.
        var typed = new SceneObject("Name", widget: true).Add<Label>(label => (label.HasColorCodes, label.Text) = (false, name));
        Assert.Equal(typed.TextSize.X, stressed.TextSize.X, 0.1f);
    }

    [Fact]
    public void Scrambled_texts_come_back_with_or_without_quotes()
    {
        ProductSettings.pInstance = new ProductSettings { _ScrambleKey = "k3y" };
        const string text = "{\"name\":\"Zoë 😀\"}";
        var scrambled = Utilities.EncryptAndEncode(text);
        // Decode undoes only the encoding; the text it gives is still scrambled.
        Assert.DoesNotContain("name", Utilities.Decode(scrambled));
        Assert.Equal(text, Utilities.DecryptAndDecode(scrambled));
        // Quotes around the scrambled text, as a JSON string has them, are removed before
        // decoding.
        Assert.Equal(text, Utilities.DecryptAndDecode($"\"{scrambled}\""));
    }

    /// <summary>
    /// Bytes go in steps of 1000 with one decimal, so 9,999 rounds to 10.0 KB. Amounts stay in full
    /// below 10,000, negative ones included, and are shortened from there on, without a decimal
    /// that is zero.
    /// </summary>
    [Theory]
    [InlineData(999, "999 bytes", "999")]
    [InlineData(1500, "1.5 KB", "1,500")]
    [InlineData(-2_500_000, "-2.5 MB", "-2,500,000")]
    [InlineData(9_999, "10.0 KB", "9,999")]
    [InlineData(10_000, "10.0 KB", "10 K")]
    [InlineData(12_345, "12.3 KB", "12.3 K")]
    [InlineData(2_000_000, "2.0 MB", "2 M")]
    public void Numbers_read(int number, string bytes, string amount)
    {
        Assert.Equal(bytes, Utilities.FormatBytes(number));
        Assert.Equal(amount, Utilities.GetNumInUSFormat(number));
    }

    [Fact]
    public void Numbers_are_written_in_the_players_language()
    {
        // The value of "separators" holds the mark for thousands first and the decimal mark
        // second.
        Localization.Read("KEY,Deutsch\nseparators,\".,\"");
        Assert.Equal(["9.999", "12,3 K", "2 M"], new[] { 9_999, 12_345, 2_000_000 }.Select(static number => Utilities.GetNumInUSFormat(number)));
        // The leaderboard's own version keeps two decimals for thousands, so 12,500 is "12,50 K"
        // and not "12,5 K".
        Assert.Equal(["9.999", "12,50 K", "1,5 M"], new[] { 9_999, 12_500, 1_500_000 }.Select(static number => UiLeaderboardItem.GetNumInUSFormat(number)));
    }

    [Fact]
    public void A_record_for_a_file_says_how_it_is_written()
    {
        var text = Utilities.SerializeToXMLWithUTF8(new IntRange { _Min = 3, _Max = 9 });
        // A .NET string writer names utf-16 by default, so the declaration has to be set on
        // purpose for a file stored as UTF-8.
        Assert.StartsWith("<?xml version=\"1.0\" encoding=\"utf-8\"?>", text);
        Assert.Equal(9, Utilities.Deserialize<IntRange>(text)._Max);
    }

    [Fact]
    public void A_stored_data_file_that_is_broken_is_deleted_and_loaded_again()
    {
        // Nothing is stored under this name yet, so the broken text only gives null. Once a copy
        // is stored, the same call deletes it and throws, which tells the caller to load again.
        Assert.Null(Utilities.DeserializeFromXml<IntRange>("<IntRange>", "Range.xml"));
        Preferences.Set("Range.xml", "<IntRange>");
        Assert.Throws<InvalidOperationException>(() => Utilities.DeserializeFromXml<IntRange>("<IntRange>", "Range.xml"));
        Assert.False(Preferences.Has("Range.xml"));
        // A leading byte order mark, an unknown element and Max before Min are all accepted.
        Assert.Equal(3, Utilities.DeserializeFromXml<IntRange>("\uFEFF<IntRange><Max>9</Max><Other/><Min>3</Min></IntRange>")._Min);
    }

    /// <summary>The whole text used to go into the log, and from there to the log collector.</summary>
    [Fact]
    public void The_consoles_password_stays_out_of_the_log()
    {
        // The root element is never closed, so reading fails after the password has been passed.
        Utilities.DeserializeFromXml<ProductConfig>("<ProductConfig><ConsolePassword>open sesame</ConsolePassword>");
        Assert.Contains(Logged, l => l.Text.StartsWith("Deserialize error = "));
        Assert.DoesNotContain(Logged, l => l.Text.Contains("sesame"));
    }

    [Fact]
    public void Data_files_can_fetch_nothing_from_elsewhere()
    {
        const string text = """<!DOCTYPE r [<!ENTITY x SYSTEM "file:///etc/hostname">]><IntRange><Min>&x;</Min></IntRange>""";
        // The entity points to a file on the machine. The document as a whole gives null, instead
        // of a range with the entity filled in or left empty.
        Assert.Null(Utilities.Deserialize<IntRange>(text));
    }

    [Fact]
    public void Children_are_found_by_name_and_templates_placed_under_a_parent()
    {
        var root = new SceneObject("Root");
        var hidden = new SceneObject("Hidden Panel", root);
        hidden.SetActive(false);
        // Inactive children are skipped unless asked for, even when the name fits. With exactMatch
        // off, a part of the name is enough.
        Assert.Null(Utilities.FindChildTransform(root, "Hidden Panel"));
        Assert.Same(hidden, Utilities.FindChildTransform(root, "Panel", inactive: true, exactMatch: false));

        var template = SceneObject.Template("Timer");
        template.Transform.LocalPosition = Vector3.One;
        template.Add<Ostrelle.Game.Timer>();
        var timer = Utilities.Instantiate<Ostrelle.Game.Timer>(template, "Clock", root);
        Assert.Equal(@"Root\Clock", timer.GetObjectPath());
        // The template stands at (1, 1, 1), but its copy is placed at the parent's origin and
        // takes the name given.
        Assert.Equal(Vector3.Zero, timer.Transform.LocalPosition);
    }

    [Fact]
    public void Objects_switch_off_and_go_after_their_time()
    {
        var (parent, ball) = (new SceneObject("Pitch"), new SceneObject("Ball"));
        var clock = parent.Add<Ostrelle.Game.Timer>();
        // Both routines run on the pitch's component, so switching off the ball does not touch the
        // one that has yet to delete it.
        clock.StartRoutine(Utilities.WaitAndActivate(0.5f, ball, active: false));
        clock.StartRoutine(Utilities.WaitAndDelete(1, ball));
        Assert.True(ball.Active);
        StepSeconds(0.7f);
        // At 0.7 seconds the ball is off but still exists; at 1.4 it has been deleted and converts
        // to false.
        Assert.True(ball && !ball.Active);
        StepSeconds(0.7f);
        Assert.False(ball);
    }

    [Fact]
    public void A_textures_smaller_copies_count_too()
    {
        var texture = new Texture(256, 256, new byte[256 * 256 * 4]);
        // Each smaller copy has a quarter of the pixels, from 256 × 256 down to 1 × 1. The nine
        // levels make 87,381 pixels of 4 bytes, 349,524 in all, against 262,144 without them.
        Assert.Equal(4 * (65536 + 16384 + 4096 + 1024 + 256 + 64 + 16 + 4 + 1), AssetUtilities.CalculateTextureSizeBytes(texture));
        texture.HasMips = false;
        Assert.Equal(4 * 65536, AssetUtilities.CalculateTextureSizeBytes(texture));
    }

    /// <summary>
    /// The last three numbers, 0, 6 and 35, are not known as formats and give 0 instead of an
    /// exception.
    /// </summary>
    [Fact]
    public void Bits_of_a_pixel_are_told_for_the_known_formats_only() =>
        Assert.Equal([8, 24, 32, 4, 8, 2, 4, 0, 0, 0], new[] { 1, 3, 4, 10, 12, 31, 34, 0, 6, 35 }.Select(AssetUtilities.GetBitsPerPixel));

    [Fact]
    public void Copies_of_an_asset_go_together()
    {
        var template = SceneObject.Template("Ball");
        template.Add<Body>();
        var info = new AssetInfo("balls/Ball") { nonBundleAsset = template };
        // One copy is asked for as an object and the other by its component; the info keeps track
        // of both.
        var (first, second) = (info.Instantiate(), info.InstantiateComponent<Body>());
        Assert.Equal(("Ball", true, true), (info.AssetName, (bool)first, (bool)second));
        info.DestroyInstance();
        Step();
        // DestroyInstance takes effect with the step and removes both copies, but not the template
        // they were made from.
        Assert.Equal((false, false, true), (first, second, template));
    }
}
