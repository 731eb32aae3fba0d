/*
 * Checks how a selected text field shares the keyboard with the rest of the game. The tests place
 * fields, select them by a tap or by code, send keys through Pointer, and then read the field or
 * what Input still reports as pressed. WasPressed lasts one frame, so it has to be read right
 * after the Step that delivers the key.
 */
namespace Ostrelle.Engine.Tests;

public sealed class TypingTests : WidgetTest
{
    [Fact]
    public void Letters_for_a_text_field_are_no_commands()
    {
        Add<TextInput>(new Vector2(400, 80));
        Key[] keys = [Key.R, Key.D1, Key.Space, Key.F5, Key.Up];
        Assert.Equal(keys, Pressed());
        Pointer.Tap(Middle);
        Play();
        Assert.Equal([Key.F5, Key.Up], Pressed());
        // With Control held, R is a command again even though the field is still selected.
        Pointer.Hold(Key.Control);
        Play();
        Assert.Contains(Key.R, Pressed());

        List<Key> Pressed()
        {
            var seen = new List<Key>();
            foreach (var key in keys)
            {
                Pointer.Hit(key);
                Step();
                if (Input.WasPressed(key)) seen.Add(key);
                // A second frame lets the key come up before the next one is hit.
                Step();
            }
            return seen;
        }
    }

    /// <summary>Escape used to close the whole screen in the middle of a word.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void Escape_leaves_first_what_the_player_has_gone_into(bool byMouse, bool isForTheScreen)
    {
        var field = Add<TextInput>(new Vector2(400, 80));
        if (byMouse) Pointer.Tap(Middle);
        else field.Select();
        Play();
        Assert.True(field.IsSelected);
        // Tuple items are evaluated from left to right, so IsSelected is read after the press. A
        // tapped field uses up the first Escape and is left; one selected by code lets it through
        // and stays selected.
        Assert.Equal((isForTheScreen, isForTheScreen), (Press(), field.IsSelected));
        Assert.True(Press());

        bool Press()
        {
            Pointer.Hit(Key.Escape);
            Step();
            var wasPressed = Input.WasPressed(Key.Escape);
            Play();
            return wasPressed;
        }
    }

    [Fact]
    public void Tab_goes_from_field_to_field_and_replaces_what_is_there()
    {
        TextInput[] fields = [Field(100), Field(0), Field(-100)];
        // Nobody can see this one.
        fields[1].Object.SetActive(false);
        // Selects the top field. The first Tab skips the hidden one and \"7\" lands in the bottom
        // field; the second wraps round to the top, which gets \"Ada\". Appending instead of
        // replacing would give \"old7\".
        Pointer.Tap(Middle + new Vector2(0, 100));
        Play();
        foreach (var text in new[] { "7", "Ada" })
        {
            Pointer.Hit(Key.Tab);
            Step();
            Pointer.Type(text);
            Play();
        }
        Assert.Equal(["Ada", "old", "7"], fields.Select(static field => field.Value));

        TextInput Field(float height) => Add<TextInput>(new Vector2(400, 80), new Vector2(0, height), static field => field.Value = "old");
    }

    /// <summary>It may be the name that he gets if he writes none.</summary>
    [Fact]
    public void The_hint_stays_in_the_field_until_something_is_written()
    {
        var field = Add<TextInput>(new Vector2(400, 80), default, static field => field.Hint = "Ada");
        Pointer.Tap(Middle);
        Play();
        Assert.Equal((true, "Ada"), (field.IsSelected, field.Label!.Text));
        Pointer.Type("G");
        Play();
        Assert.Equal("G", field.Label.Text);
    }
}
