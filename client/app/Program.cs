/*
 * Runs Main in the engine, with StartProblem.Show for start failures.
 */
using Vorrelund;

Game.Run(new Main(), "Vorrelund", 1280, 720, StartProblem.Show);
