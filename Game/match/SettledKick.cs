namespace DuridaRuvir;

/// <summary>A kick that is over, as everybody counts it: statistics, achievements, mystery boxes, challenges.</summary>
/// <param name="Goal">The ball went in, whoever kicked.</param>
/// <param name="Region">The third of the goal that it went to.</param>
/// <param name="Struck">By the player; else he kept goal.</param>
/// <param name="Chance">How sure his success was, in percent.</param>
public readonly record struct SettledKick(bool Goal, GoalRegion Region, bool Struck, int Chance = 50)
{
    /// <summary>A goal of the striker, a save of the keeper.</summary>
    public bool Success => Goal == Struck;
    /// <summary>It could not fail.</summary>
    public bool WasSure => Success && Chance >= 100;
    /// <summary>It hardly could succeed.</summary>
    public bool WasLucky => Success && Chance <= 30;
}
