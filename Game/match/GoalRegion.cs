namespace DuridaRuvir;

/// <summary>The third of the goal mouth that a kick went to.</summary>
public enum GoalRegion { Left = 0, Center = 1, Right = 2 }
