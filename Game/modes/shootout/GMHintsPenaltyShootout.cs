/*
 * Takes its behaviour from GMHintsPenaltyStrSavBase and gives the shoot-out display a type to
 * attach.
 */
namespace DuridaRuvir;

public sealed class GMHintsPenaltyShootout : GMHintsPenaltyStrSavBase;
