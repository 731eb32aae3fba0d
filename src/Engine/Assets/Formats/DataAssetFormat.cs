/*
 * Creates a data asset by its class name and fills it from its text. AssetFormats needs the
 * parameterless constructor to create the format by reflection, and makes one with the class name
 * for a kind it doesn't know.
 */
namespace Ostrelle.Engine;

/// <summary>A record of the game by its fields. Its kind is the name of its class.</summary>
internal sealed class DataAssetFormat(string className) : TextualFormat<DataAsset>
{
    public DataAssetFormat() : this(nameof(DataAsset)) { }

    public override string Kind => className;

    public override Type AssetType => ComponentTypes.FindData(className) ?? typeof(DataAsset);

    internal override bool StandsAlone => true;

    public override DataAsset? Read(AssetReader reader)
    {
        if (ComponentTypes.FindData(className) is not { } type)
        {
            Log.Error($"{reader.Source}(1): There is no data class '{className}'.");
            return null;
        }
        var asset = (DataAsset)Activator.CreateInstance(type)!;
        // Messages don't discard the asset; it is returned as Fill left it.
        foreach (var message in TemplateLoader.Fill(asset, reader.Text(), reader.Source, reader.Find)) Log.Error(message.ToString());
        return asset;
    }
}
