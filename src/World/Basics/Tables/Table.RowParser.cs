using System.Reflection;

namespace Verdanova.World;

public static partial class Table
{
    /// <summary>Creates records from the rows of a table. The fields of a record are the parameters of its constructor.</summary>
    sealed class RowParser
    {
        const string DefaultCell = "-";

        readonly string file;
        readonly ConstructorInfo constructor;
        readonly ParameterInfo[] fields;

        /// <summary>The default value of each field. <see cref="DBNull"/> if the field has none.</summary>
        readonly object?[] defaultValues;

        /// <summary>The index of each field's column.</summary>
        readonly int[] columns;

        /// <exception cref="FormatException">The names of the columns aren't those of the record's fields.</exception>
        public RowParser(string file, Type recordType, Row columnNames)
        {
            this.file = file;
            constructor = recordType.GetConstructors()[0];
            fields = constructor.GetParameters();
            defaultValues = Array.ConvertAll(fields, GetDefaultValue);
            columns = Array.ConvertAll(fields, field => FindColumn(field, columnNames.Cells));

            var isFieldMissing = columns.Contains(-1);
            if (isFieldMissing) throw CreateRowError(columnNames);
            CheckCellCount(columnNames);
        }

        /// <summary>Returns the values of all fields, in the order of the constructor's parameters.</summary>
        public object?[] ParseFields(Row row)
        {
            CheckCellCount(row);
            var values = new object?[fields.Length];
            for (var i = 0; i < values.Length; i++)
            {
                try
                {
                    values[i] = ParseField(i, row.Cells);
                }
                catch (Exception error)
                {
                    throw new FormatException($"{file}, line {row.Line}, column '{fields[i].Name}': {error.Message}", error);
                }
            }
            return values;
        }

        public object CreateRecord(object?[] values) => constructor.Invoke(values);

        /// <summary>Returns the index of a field's column, or -1 if there is none.</summary>
        static int FindColumn(ParameterInfo field, string[] columnNames) =>
            Array.FindIndex(columnNames, columnName => IsName(columnName, field.Name!));

        /// <summary>Returns the default value of a field, which is an empty list for lists.</summary>
        static object? GetDefaultValue(ParameterInfo field)
        {
            var elementType = field.ParameterType.GetElementType();
            return elementType == null ? field.DefaultValue : Array.CreateInstance(elementType, length: 0);
        }

        object? ParseField(int field, string[] cells)
        {
            var column = columns[field];
            var cell = column < cells.Length ? cells[column] : DefaultCell;
            if (cell != DefaultCell) return Parse(cell, fields[field].ParameterType);

            var defaultValue = defaultValues[field];
            return defaultValue is DBNull ? throw CreateError("a value", cell) : defaultValue;
        }

        void CheckCellCount(Row row)
        {
            if (row.Cells.Length > fields.Length) throw CreateRowError(row);
        }

        FormatException CreateRowError(Row row) =>
            new($"{file}, line {row.Line}: expected {JoinNames(fields)}, not {string.Join(", ", row.Cells)}.");
    }
}
