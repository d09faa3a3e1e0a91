/*
 * Gives the saving display its own hint component; all behaviour is inherited.
 */
namespace DuridaRuvir;

public sealed class GMHintsPenaltySave : GMHintsPenaltyStrSavBase;
