/*
 * Names the runs from a ball, valued as the runs themselves.
 */
namespace DuridaRuvir;

public enum eRunsScoredType { None = 0, One = 1, Two = 2, Three = 3, Four = 4, Six = 6 }
