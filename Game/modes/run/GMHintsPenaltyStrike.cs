/*
 * Gives the striking display its own hint component; all behaviour is inherited.
 */
namespace DuridaRuvir;

public sealed class GMHintsPenaltyStrike : GMHintsPenaltyStrSavBase;
