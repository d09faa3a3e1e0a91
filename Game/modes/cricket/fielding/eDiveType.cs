/*
 * Names the ways a fielder can dive; None means no dive.
 */
namespace DuridaRuvir;

public enum eDiveType { None = 0, Left = 1, Right = 2, Front = 3 }
