/*
 * Numbers the four stages of a batsman's play, 0 to 3.
 */
namespace DuridaRuvir;

public enum eBatsmanState { BAS_START = 0, BAS_LATERAL_MOVEMENT = 1, BAS_SHOT_SELECT = 2, BAS_GENERAL = 3 }
