namespace DuridaRuvir;

/// <summary>Who may put something into the stadium.</summary>
public enum BrandNetwork { None, Native, Adverty, GADSME, Growzee, Adinmo }
