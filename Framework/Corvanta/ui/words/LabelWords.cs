namespace DuridaRuvir;

public static class LabelWords
{
    /// <summary>The size a label was laid out with, before a language made its letters bigger or smaller.</summary>
    private sealed class OwnSize : Component
    {
        public float Size;
    }

    extension(Label label)
    {
        /// <summary>What is printed, on the canvas.</summary>
        public float XSizePixels => label.PrintedSize.X * label.Node.LocalScale.X;
        public float YSizePixels => label.PrintedSize.Y * label.Node.LocalScale.Y;
        public bool IsOverflowing(float sizeYOverflowThresh) => label.YSizePixels > sizeYOverflowThresh;

        /// <summary>Sets a text of the player's language, in that language's size.</summary>
        public string textLoc
        {
            set
            {
                label.Text = value;
                float scale = Localization.GetTextScaleF();
                var own = label.Node.Get<OwnSize>();
                if (scale == 1 && own is null) return;
                own ??= label.Node.Add<OwnSize>(static o => o.Size = o.Node.Need<Label>().Size);
                label.Size = own.Size * scale;
            }
        }
    }
}
