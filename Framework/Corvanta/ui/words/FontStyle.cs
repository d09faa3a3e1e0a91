/*
 * Names the four ways bold and italic combine in a font.
 */
namespace DuridaRuvir;

public enum FontStyle { Normal, Bold, Italic, BoldAndItalic }
