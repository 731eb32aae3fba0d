using Ostrelle.Game.Tests;

// The test runner does not come here: these are the games that tests start and kill, and the players who try out levels.
if (args is ["save", var folder]) ProfileSaver.Run(folder);
if (args is ["buy", var buyersFolder]) KilledBuyer.Run(buyersFolder);
if (args is ["wins", var level, var games]) Playtest.PrintWins(int.Parse(level), int.Parse(games));
if (args is ["reach", var levelToPlay, var times]) Playtest.PrintReach(int.Parse(levelToPlay), int.Parse(times));
if (args is ["powerups", var levelToHelp, var shots]) Playtest.PrintPowerups(int.Parse(levelToHelp), int.Parse(shots));
if (args is ["duels", var learner, var players]) Duels.Print(Learner.All[int.Parse(learner)], int.Parse(players));
if (args is ["careers", var climber, var careers]) Careers.Print(Learner.All[int.Parse(climber)], int.Parse(careers));
if (args is ["soak", var firstSeed, var lastSeed]) RandomMatch.PlayAll(int.Parse(firstSeed), int.Parse(lastSeed));
if (args is ["haste", var firstPlayer, var lastPlayer]) HastyPlayerTests.PlayAll(int.Parse(firstPlayer), int.Parse(lastPlayer));
if (args is ["match-speed"]) MeasuredMatch.Print();
