using Ostrelle.Game.Tests;

// The test runner does not come here: this is the game that a test starts and kills.
if (args is ["save", var folder]) ProfileSaver.Run(folder);
