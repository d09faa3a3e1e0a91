namespace DuridaRuvir;

/// <summary>Parts of the grid before the batsman; in the last one a ball is wide.</summary>
public enum ePitchRegions { Corners = 0, Edges = 1, Middle = 2, Ball = 3, Count = 4 }
