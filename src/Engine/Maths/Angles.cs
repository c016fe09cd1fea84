using System.Numerics;

namespace Verdanova.Engine;

/// <summary>Converts between rotations and angles in degrees.</summary>
public static class Angles
{
    const float Degree = MathF.PI / 180;

    public static Quaternion ToRotation(Vector3 angles) =>
        Quaternion.CreateFromYawPitchRoll(angles.Y * Degree, angles.X * Degree, angles.Z * Degree);

    /// <summary>Returns the angles of a rotation in degrees, each from 0 to 360.</summary>
    public static Vector3 FromRotation(Quaternion q)
    {
        // The terms are elements of the rotation matrix that belongs to the quaternion.
        var sinX = Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1, 1);
        var x = MathF.Asin(sinX);

        float y, z;
        var facesUpOrDown = MathF.Abs(sinX) > 0.99999f;
        if (facesUpOrDown) // y and z rotate around the same axis
        {
            y = 2 * MathF.Atan2(q.Y, q.W);
            z = 0;
        }
        else
        {
            y = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y));
            z = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        }

        return new Vector3(ToPositiveDegrees(x), ToPositiveDegrees(y), ToPositiveDegrees(z));

        static float ToPositiveDegrees(float radians)
        {
            var degrees = radians / Degree;
            if (MathF.Abs(degrees) < 1e-4f) return 0;
            return degrees < 0 ? degrees + 360 : degrees;
        }
    }

    /// <summary>Returns the angle between two rotations, in degrees.</summary>
    public static float Between(Quaternion a, Quaternion b)
    {
        var cosineOfHalf = Math.Min(MathF.Abs(Quaternion.Dot(a, b)), 1);
        var isSame = cosineOfHalf > 0.999999f; // a smaller difference would only be a rounding error
        return isSame ? 0 : 2 * MathF.Acos(cosineOfHalf) / Degree;
    }

    /// <summary>Rotates from one rotation toward another, by an angle of up to <paramref name="maximum"/> degrees.</summary>
    public static Quaternion Towards(Quaternion from, Quaternion to, float maximum)
    {
        var angle = Between(from, to);
        return angle <= maximum ? to : Quaternion.Slerp(from, to, maximum / angle);
    }
}
