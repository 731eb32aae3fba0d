/*
 * Loads a screen from markup held in two constants, so that the template loader and the widgets
 * can be looked at together. Build registers the parts in a library, then loads the screen with
 * that library and with Find, which supplies the fonts, meshes, materials and pictures that the
 * markup names. Messages from both steps go through Report to the log.
 */
namespace Ostrelle.Desktop;

/// <summary>Every widget on one screen: type at many sizes, pictures, controls, a list.</summary>
internal static class WidgetScene
{
    /// <summary>
    /// A plain raw string, so the braces reach the library as text. A row hands over its own text
    /// and on; "Music" sets no on and falls back to false.
    /// </summary>
    private const string Parts = """
        <parts>
          <style name="title" font="ProximaNovaExtrabold_89" fs="72" color="#FFFFFF"/>
          <style name="row" font="ProximaBold" fs="34" color="#0E1B33" align="left"/>
          <part name="row-check">
            <sprite img="row" size="760,92">
              <label style="row" text="{text}" at="left" pos="32,0" size="540,60"/>
              <check at="right" pos="-24,0" size="64,64" img="box" tick="tick" on="{on=false}"/>
            </sprite>
          </part>
        </parts>
        """;

    /// <summary>
    /// Eight rows of 92 with gaps of 12 come to 820, more than the 640 of the scroll, so the list
    /// has something to scroll. The tag row-check is the part's name from Parts, and both have to
    /// change together.
    /// </summary>
    private const string Screen = """
        <scene>
          <box name="[UI]" layer="UI">
            <Camera Clear="Color" Background="#16305F"/> <WidgetRoot/> <WidgetCamera/>
            <label style="title" text="Settings" at="top" pos="0,-36"/>
            <label text="Tap to play" font="ProximaItalic" fs="40" color="#B6F03C" at="top" pos="0,-124"/>
            <label text="GOAL! +1,250" font="ProximaNovaExtrabold_89" fs="96" color="#FFC533" outline="6" outline-color="#0A1326" shadow="0,-6" at="top" pos="0,-176"/>
            <sprite img="card" size="824,720" at="top" pos="0,-310">
              <scroll at="top" pos="0,-30" size="780,640">
                <table gap="0,12" at="top">
                  <row-check text="Sound effects" on="true"/>
                  <row-check text="Music"/>
                  <row-check text="Announcer, who talks rather a lot while you aim" on="true"/>
                  <row-check text="Notifications"/>
                  <row-check text="Vibration" on="true"/>
                  <row-check text="Left-handed"/>
                  <row-check text="Colour-blind kits"/>
                  <row-check text="Battery saver"/>
                </table>
              </scroll>
            </sprite>
            <slider size="560,36" img="bar" at="bottom-left" pos="52,456" Value="0.4"><sprite name="Fill" img="bar-fill-lime" at="left" size="fill"/><sprite name="Thumb" img="round-blue" size="60,64"/></slider>
            <bar size="560,28" img="bar" at="bottom-left" pos="52,412" Value="0.62"><sprite name="Fill" img="bar-fill-lime" at="left" size="fill"/></bar>
            <model size="110,110" at="bottom-right" pos="-72,404">
              <object name="Ball" scale="110" euler="20,30,0"><MeshRenderer Mesh="ball" SharedMaterial="orange"/></object>
            </model>
            <input img="input" size="700,88" at="bottom" pos="0,310" fs="36" text-color="#0E1B33" text="Señor Bend-It" limit="16"/>
            <button img="button-lime" size="340,110" at="bottom" pos="-180,170"><label text="PLAY" font="ProximaNovaExtrabold_89" fs="48" color="#0E1B33"/></button>
            <button img="button-orange" size="340,110" at="bottom" pos="180,170" Enabled="false"><label text="SHOP" font="ProximaNovaExtrabold_89" fs="48" color="#0E1B33"/></button>
            <grid cell="90,80" cols="8" at="bottom" pos="0,50">
              <sprite img="home" size="56,56"/> <sprite img="settings" size="56,56"/> <sprite img="friends" size="56,56"/> <sprite img="mail" size="56,56"/>
              <sprite img="star" size="64,64"/> <sprite img="CoinIcon" size="64,64"/> <sprite img="trophy" size="64,64"/> <sprite img="EnergyIcon" size="64,64"/>
            </grid>
          </box>
        </scene>
        """;

    public static SceneObject Build()
    {
        var library = new TemplateLibrary();
        // The parts go in before the screen is loaded, since the screen uses row-check and the
        // styles.
        Report(library.Add(Parts, "parts"));
        var screen = TemplateLoader.Load(Screen, "widgets", Find, library);
        Report(screen.Messages);
        // When loading yields no root, an empty scene is returned, and the log tells what was
        // reported.
        return screen.Root ?? SceneObject.Template();
    }

    /// <summary>
    /// Each message is logged as an error, whatever its kind; an empty list logs nothing.
    /// </summary>
    private static void Report(IEnumerable<TemplateMessage> messages)
    {
        foreach (var message in messages) Log.Error(message.ToString());
    }

    /// <summary>
    /// The type is asked first, and for meshes and materials the name doesn't matter: "ball" and
    /// "orange" would give the same sphere and the same colour under other names. Types other than
    /// these and fonts are looked up by name in the shared bundle, and the result is null if that
    /// can't be opened.
    /// </summary>
    private static EngineObject? Find(Type type, string name) =>
        type == typeof(Font) ? Font.Find(name)
        : type == typeof(Mesh) ? Primitives.Sphere()
        : type == typeof(Material) ? new Material("Lit").Set("_Color", Color.Parse("#FF8A1F"))
        : Bundle.Open(Path.Combine(ShippedData.Files, Bundle.SharedName), out _) is { } bundle ? bundle.Get(type, name)
        : null;
}
