namespace DuridaRuvir;

/// <summary>Which buttons a message has.</summary>
public enum MessageBoxType { OK, Cancel, OKCancel, YesNo, YesNoCancel, SocialSignIn, None }
