namespace DuridaRuvir;

public static class LabelWords
{
    extension(Label label)
    {
        /// <summary>Sets a text of the player's language, in that language's size.</summary>
        public string textLoc { set => label.Text = value; }
    }
}
