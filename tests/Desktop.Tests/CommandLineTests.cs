namespace Ostrelle.Desktop.Tests;

public sealed class CommandLineTests
{
    /// <summary>What a developer looks at gives cash and levels away, and must not end up in his own progress.</summary>
    [Theory]
    [InlineData("", "Ostrelle", "Deutsch", "English")]
    [InlineData("--offline --size 720x1280", "Ostrelle", "Deutsch", "English")]
    [InlineData("--language Deutsch", "Ostrelle", "Deutsch", "Deutsch")]
    [InlineData("--level 12", "ostrelle-developer", "", "")]
    [InlineData("--state Blitz --language Deutsch", "ostrelle-developer", "Deutsch", "Deutsch")]
    [InlineData("--practice", "ostrelle-developer", "", "")]
    [InlineData("--scene shop-store", "ostrelle-pictures", "", "")]
    [InlineData("--screen common.gpak/Eula", "ostrelle-pictures", "", "")]
    [InlineData("--level 12 --png out.png", "ostrelle-pictures", "", "")]
    [InlineData("--player ann", "ann", "", "English")]
    [InlineData("--scene shop-store --player ann", "ann", "", "English")]
    public void Who_starts_it_how_plays_in_which_folder_and_language(string arguments, string folder, string language, string languageOfWhoChoseEnglish)
    {
        using var system = new GermanSystem();
        var line = CommandLine.Parse(arguments.Split(' ', StringSplitOptions.RemoveEmptyEntries));
        Assert.Null(line.Error);
        Assert.Equal((folder, language, languageOfWhoChoseEnglish), (Path.GetFileName(line.Folder), line.ChooseLanguage(""), line.ChooseLanguage("English")));
        // In the folder for temporary files it belonged to whichever user of the machine came first.
        if (folder != "ann") Assert.Equal(Path.GetDirectoryName(UserFolder.Default), Path.GetDirectoryName(line.Folder));
    }

    /// <summary>Earlier versions stored one where the system had no tables of languages.</summary>
    [Theory]
    [InlineData("Invariant Language (Invariant Country)", "Deutsch")]
    [InlineData("deutsch", "deutsch")]
    public void A_stored_language_without_texts_counts_as_none(string stored, string expected)
    {
        using var system = new GermanSystem();
        Assert.Equal(expected, CommandLine.Parse([]).ChooseLanguage(stored));
    }
}
