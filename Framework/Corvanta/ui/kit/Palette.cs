namespace DuridaRuvir;

/// <summary>The colours of the interface, each with its one job. Base is the edge that a button of that colour stands on.</summary>
public static class Palette
{
    /// <summary>Text on light, outlines, scrims.</summary>
    public static readonly Color Ink = Color.Rgb(0x0B0E2E);
    /// <summary>HUD plates, navigation buttons.</summary>
    public static readonly Color Plate = Color.Rgb(0x10143F), PlateBase = Color.Rgb(0x060820);
    /// <summary>Active row, heads of tiles.</summary>
    public static readonly Color PlateHigh = Color.Rgb(0x2A3390);
    /// <summary>Cards, text on dark, secondary buttons.</summary>
    public static readonly Color Chalk = Color.Rgb(0xFFFFFF), ChalkBase = Color.Rgb(0xA9B3E6);
    /// <summary>Hover and every second row on a card.</summary>
    public static readonly Color Mist = Color.Rgb(0xE9EDFC), Zebra = Color.Rgb(0xF3F5FE);
    /// <summary>Minor text on dark and on light.</summary>
    public static readonly Color Fog = Color.Rgb(0xC3CBF5), Slate = Color.Rgb(0x515A8C);
    /// <summary>The main action, the best cell, the player's own row, the focus. One Sun button a screen.</summary>
    public static readonly Color Sun = Color.Rgb(0xFFD21E), SunBase = Color.Rgb(0xC48A00);
    /// <summary>Turbo, offers, count badges.</summary>
    public static readonly Color Flame = Color.Rgb(0xFF6B2C), FlameBase = Color.Rgb(0xB63C08);
    /// <summary>Relax, buttons inside cards, switches that are on, progress.</summary>
    public static readonly Color Blue = Color.Rgb(0x2F4BFF), BlueBase = Color.Rgb(0x1B2CB0);
    /// <summary>Destructive text, always with an icon.</summary>
    public static readonly Color Red = Color.Rgb(0xD7263D);

    public static readonly Color Diamond = Color.Rgb(0x23B8FF), Coin = Color.Rgb(0xFFB224), Stamina = Color.Rgb(0x12B886);
    /// <summary>Body text of a dialog.</summary>
    public static readonly Color Body = Color.Rgb(0x2A3163);
    /// <summary>Tracks of bars and thin lines on dark, on light.</summary>
    public static readonly Color TrackDark = Color.Rgb(0x39429A), TrackLight = Color.Rgb(0xD5DBF7);
    /// <summary>Switched off, on light ground and on dark.</summary>
    public static readonly Color SwitchOff = Color.Rgb(0xC2CAEC), Off = Color.Rgb(0xC9D0EE), OffText = Color.Rgb(0x59628F),
        OffDark = Color.Rgb(0x1A2168), OffDarkText = Color.Rgb(0x8E9AE0);
    /// <summary>The level and the last regular kick keep the colour that the game gives them.</summary>
    public static readonly Color Level = Color.Rgb(0xFFEB04);
}
