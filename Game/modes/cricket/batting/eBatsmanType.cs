/*
 * Tells which hand a batsman plays with; right is the default.
 */
namespace DuridaRuvir;

public enum eBatsmanType { RightHanded = 0, LeftHanded = 1 }
