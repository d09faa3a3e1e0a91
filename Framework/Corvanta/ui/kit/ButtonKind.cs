namespace DuridaRuvir;

/// <summary>
/// What a button is for. Sun: the main action, once a screen. Chalk: pay, shop. Plate: navigation. Blue: inside cards, and Relax. Flame:
/// Turbo. Mist: the quiet second answer on a card.
/// </summary>
public enum ButtonKind { Sun, Chalk, Plate, Blue, Flame, Mist }
