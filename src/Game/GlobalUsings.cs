global using static Lockstead.LocksteadExtensions;

// The simulation has tweens of its own, for devices that move.
global using Tween = Gravenmoor.Engine.Tween;
