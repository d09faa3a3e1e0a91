/*
 * Tells right-arm bowlers from left-arm ones by fixed numbers.
 */
namespace DuridaRuvir;

public enum eBowlerType { RightArm = 0, LeftArm = 1 }
