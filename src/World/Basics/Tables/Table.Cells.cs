using System.Globalization;
using System.Reflection;

namespace Verdanova.World;

// Parses the cells of a table. A cell contains a text, "yes" or "no", a number, the name of an enum member, a list ("Ur, Uruk"),
// a small record ("heat -4"), or a value of any type that has a Parse method.
public static partial class Table
{
    static object Parse(string text, Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string)) return text;
        if (type == typeof(bool)) return text == "yes" || (text == "no" ? false : throw Expected("yes or no", text));
        if (type.IsEnum)
        {
            var names = Enum.GetNames(type);
            return Enum.Parse(type, Array.Find(names, name => IsNamed(text, name)) ?? throw Expected(string.Join(", ", names), text));
        }
        if (type.IsPrimitive)
        {
            var (what, style) = type == typeof(int) ? ("a whole number", NumberStyles.None) : ("a number", NumberStyles.AllowDecimalPoint);
            return double.TryParse(text, style | NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number)
                ? Convert.ChangeType(number, type) : throw Expected(what, text);
        }
        if (type.GetElementType() is { } part)
        {
            var values = Array.ConvertAll(text.Split(", "), word => Parse(word, part));
            var list = Array.CreateInstance(part, values.Length);
            values.CopyTo(list, 0);
            return list;
        }
        if (type.GetMethod(nameof(Parse), [typeof(string)]) is { } parse)
            return parse.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [text], null)!;

        // Everything else is a small record. Only its first field can have several words.
        var constructor = type.GetConstructors()[0];
        var fields = constructor.GetParameters();
        var words = text.Split(' ');
        if (words.Length < fields.Length) throw Expected(Names(fields), text);
        var rest = ^(fields.Length - 1);
        string[] cells = [string.Join(' ', words[..rest]), .. words[rest..]];
        return constructor.Invoke([.. fields.Zip(cells, (field, cell) => Parse(cell, field.ParameterType))]);
    }

    static bool IsNamed(string words, string name) => words.Replace(" ", "").Equals(name, StringComparison.OrdinalIgnoreCase);

    static string Names(ParameterInfo[] fields) => string.Join(", ", fields.Select(field => field.Name));

    static FormatException Expected(string what, string text) => new($"expected {what}, not '{text}'.");
}
