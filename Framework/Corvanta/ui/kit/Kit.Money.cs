namespace DuridaRuvir;

public static partial class Kit
{
    /// <summary>The fill colour of a currency's bar: coin, diamond or stamina.</summary>
    public static Color ColorOf(string currency) =>
        currency switch { "diamond" => Palette.Diamond, "stamina" => Palette.Stamina, _ => Palette.Coin };

    /// <summary>A currency's plate: icon, amount, and a thin bar that shows how full the account is.</summary>
    /// <param name="plus">Message of a small yellow plus; empty for none.</param>
    public static CurrencyPlate Currency(this Node at, string currency, string plus = "", string click = "")
    {
        CurrencyPlate made = null!;
        at.Add(currency, n =>
        {
            var box = n.Add<Box>(b => (b.Pivot, b.Height, b.Radius, b.Color) = (Pivot.TopLeft, 44, 10, Palette.Plate));
            var row = n.Row(8, Pivot.Left, "Content").At(10, 22);
            row.Icon(currency, 24);
            var amount = row.Write("", 19, Face.ExtraBold, Palette.Chalk, line: 1);
            amount.Node.Name = "Amount";
            if (plus.Length > 0)
            {
                var b = row.Button(ButtonKind.Sun, "", "plus", plus, 28, 28, iconSize: 18, radius: 7);
                b.Node.Name = "Plus";
                var face = b.Node.Need<ButtonFace>();
                face.Base = face.Box.Base = 0;
                b.Height = 28;
                b.Margin = 8;
            }
            n.Add<Hug>(u => (u.Box, u.Content, u.Left, u.Right) = (box, row.Need<Table>(), 10, plus.Length > 0 ? 8 : 12));
            // The bar is the foot of a plate of the same shape, so that it follows the corner.
            var clip = n.Add("Fill", f => f.Add<Panel>());
            var bar = clip.Add("Bar").Add<Box>(b => (b.Pivot, b.Height, b.Radius, b.Color) = (Pivot.TopLeft, 44, 10, ColorOf(currency)));
            if (click.Length > 0) box.Clickable(click);
            made = n.Add<CurrencyPlate>(c => (c.Box, c.Amount, c.Bar, c.Clip) = (box, amount, bar, clip.Need<Panel>()));
        });
        return made;
    }

    /// <summary>A goal to reach and what it pays.</summary>
    public static Node Milestone(this Node at, string goals, string icon, string amount)
    {
        return at.Add("Milestone", n =>
        {
            n.Add<Box>(b => (b.Pivot, b.Width, b.Height, b.Radius, b.Color) = (Pivot.TopLeft, 76, 64, 10, Palette.Plate));
            n.Add("Head", h => h.Add<Box>(b =>
                (b.Pivot, b.Width, b.Height, b.Radius, b.RoundBottom, b.Color) = (Pivot.TopLeft, 76, 26, 10, false, Palette.PlateHigh)));
            var head = n.Row(5, Pivot.Center, "Goals").At(38, 13);
            head.Icon("ball", 15);
            head.Write(goals, 17, Face.ExtraBold, Palette.Chalk, line: 1).Named("Count");
            var pay = n.Row(5, Pivot.Center, "Pays").At(38, 45);
            pay.Icon(icon, 21).Named("Icon");
            pay.Write(amount, 18, Face.ExtraBold, Palette.Chalk, line: 1).Named("Amount");
        });
    }

    /// <summary>"[Space] Stop on the star": the key, pad button or click that does it, after the device used last.</summary>
    public static Node Prompt(this Node at, string text, string key = "Space", Key pad = Key.PadA, string mouse = "Click", float size = 19)
    {
        var row = at.Row(12, Pivot.Center, "Prompt");
        row.KeyCap(key, pad, mouse);
        row.Write(text, size, Face.Bold, InkOf(at), line: 1);
        return row;
    }

    /// <summary>A white key cap that shows the last device's way to press.</summary>
    public static KeyCap KeyCap(this Node at, string key, Key pad, string mouse = "")
    {
        KeyCap made = null!;
        at.Add("Key", n =>
        {
            var box = n.Add<Box>(b => (b.Pivot, b.Width, b.Height, b.Radius, b.Color, b.Base, b.BaseColor) = (Pivot.TopLeft, 30, 30, 7,
                Palette.Chalk, 3, Palette.ChalkBase));
            var row = n.Row(0, Pivot.Left, "Content").At(9, 15);
            var label = row.Write("", 17, Face.ExtraBold, Palette.Ink, line: 1);
            n.Add<Hug>(u => (u.Box, u.Content, u.Left, u.Right, u.Least) = (box, row.Need<Table>(), 9, 9, 30));
            made = n.Add<KeyCap>(k => (k.Label, k.Keyboard, k.Pad, k.Mouse) = (label, key, pad, mouse));
        });
        return made;
    }
}
