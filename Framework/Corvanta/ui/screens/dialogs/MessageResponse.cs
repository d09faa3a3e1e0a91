/*
 * Tells how a message was answered; Cancel includes the back key.
 */
namespace DuridaRuvir;

public enum MessageResponse { OK, Cancel, Yes, FB, Google, Apple, No }
