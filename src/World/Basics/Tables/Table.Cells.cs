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
        if (type == typeof(bool)) return ParseFlag(text);
        if (type.IsEnum) return ParseEnum(text, type);
        if (type.IsPrimitive) return ParseNumber(text, type);
        if (type.GetElementType() is { } elementType) return ParseList(text, elementType);

        var parseMethod = type.GetMethod(nameof(Parse), [typeof(string)]);
        return parseMethod == null
            ? ParseSmallRecord(text, type)
            : parseMethod.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [text], null)!;
    }

    static bool ParseFlag(string text) => text switch
    {
        "yes" => true,
        "no" => false,
        _ => throw CreateError("yes or no", text),
    };

    static object ParseEnum(string text, Type type)
    {
        var names = Enum.GetNames(type);
        var matchingName = Array.Find(names, name => IsName(text, name)) ?? throw CreateError(string.Join(", ", names), text);
        return Enum.Parse(type, matchingName);
    }

    static object ParseNumber(string text, Type type)
    {
        var isWholeNumber = type == typeof(int);
        var style = NumberStyles.AllowLeadingSign;
        if (!isWholeNumber)
            style |= NumberStyles.AllowDecimalPoint;
        if (double.TryParse(text, style, CultureInfo.InvariantCulture, out var number)) return Convert.ChangeType(number, type);
        throw CreateError(isWholeNumber ? "a whole number" : "a number", text);
    }

    static Array ParseList(string text, Type elementType)
    {
        var elements = Array.ConvertAll(text.Split(", "), element => Parse(element, elementType));
        var list = Array.CreateInstance(elementType, elements.Length);
        elements.CopyTo(list, 0);
        return list;
    }

    /// <summary>Parses a record from the words of a text. Only its first field can have several words.</summary>
    static object ParseSmallRecord(string text, Type type)
    {
        var constructor = type.GetConstructors()[0];
        var fields = constructor.GetParameters();
        var words = text.Split(' ');
        if (words.Length < fields.Length) throw CreateError(JoinNames(fields), text);

        var firstFieldLength = words.Length - (fields.Length - 1); // in words
        var firstCell = string.Join(' ', words[..firstFieldLength]);
        string[] cells = [firstCell, .. words[firstFieldLength..]];
        return constructor.Invoke([.. fields.Zip(cells, static (field, cell) => Parse(cell, field.ParameterType))]);
    }
}
