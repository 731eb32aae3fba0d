namespace Ostrelle.Engine.Tests;

public sealed class ControlTests : WidgetTest
{
    private readonly List<object?> heard = [];

    [Fact]
    public void OneSwitchOfAGroupIsOnAndTicksFollow()
    {
        var boxes = Enumerable.Range(0, 3).Select(i => Add<CheckBox>(new Vector2(60), new Vector2(100 * i, 0), c =>
        {
            c.Group = 1;
            c.Tick = Add<TextureWidget>(c.Object, new Vector2(40));
            c.Changed.Add(value => heard.Add((i, (bool)value!)));
        })).ToArray();
        boxes[0].Value = true;
        Pointer.Tap(Middle + new Vector2(100, 0));
        Play();
        Pointer.Tap(Middle + new Vector2(100, 0));
        Play();
        Assert.Equal([(0, true), (0, false), (1, true)], heard);
        Assert.Equal([false, true, false], boxes.Select(b => b.Tick!.Object.Active));

        heard.Clear();
        boxes[1].SetSilently(false);
        Assert.Empty(heard);
    }

    [Fact]
    public void TextIsTypedSelectedCopiedAndLimited()
    {
        var input = Add<TextInput>(new Vector2(400, 80), default, i => i.Limit = 8);
        input.Changed.Add(heard.Add);
        input.Submitted.Add(text => heard.Add("sent " + text));
        Pointer.Tap(Middle).Type("Goal").Hit(Key.Left).Type("\ns").Hit(Key.Enter);
        Play();
        Assert.Equal(["Goal", "Goasl", "sent Goasl"], heard);

        Pointer.Hold(Key.Control).Hit(Key.A).Hit(Key.C).LetGo(Key.Control).Hit(Key.End).Hold(Key.Control).Hit(Key.V).LetGo(Key.Control);
        Play();
        Assert.Equal("GoaslGoa", input.Value);
        Pointer.Hit(Key.Backspace).Hold(Key.Shift).Hit(Key.Home).LetGo(Key.Shift).Type("x");
        Play();
        Assert.Equal("x", input.Value);

        Pointer.Tap(new Vector2(5, 5)).Type("lost");
        Play();
        Assert.Equal("x", input.Value);
    }

    [Fact]
    public void ABarShowsItsValueAndTellsOfChanges()
    {
        var bar = Add<ProgressBar>(new Vector2(300, 20), default, b => b.Bar = Add<SpriteWidget>(b.Object, new Vector2(300, 20)));
        bar.Changed.Add(heard.Add);
        bar.Value = 0.5f;
        bar.Value = 2;
        Assert.Equal([0.5f, 1f], heard);
        bar.Value = 0.25f;
        Assert.Equal(75, bar.Bar!.Width);
    }

    [Fact]
    public void AButtonShowsWhetherItIsDown()
    {
        var button = Add<TextureWidget>(new Vector2(100), default, t => t.Color = new Color(1, 0.5f, 0)).Object.Add<Button>(b => b.Pressed = Color.Black);
        Pointer.Press(Middle);
        Play();
        StepSeconds(0.2f);
        Assert.Equal((Color.Black, 94f, Vector3.One), (button.Target!.Color, button.Target.Bounds.Size.X, button.Transform.LocalScale));
        Pointer.Release();
        StepSeconds(0.5f);
        Assert.Equal((new Color(1, 0.5f, 0), 100f), (button.Target.Color, button.Target.Bounds.Size.X));

        button.Target.Color = new Color(0, 0, 1, 0.5f);
        Pointer.Tap(Middle).Move(Vector2.Zero);
        Play();
        Assert.Equal(new Color(0, 0, 1, 0.5f), button.Target.Color);
    }
}
