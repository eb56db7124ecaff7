using System.Numerics;

namespace Harborside.Studio.Sound;

/// <summary>Convolves a sound with an impulse response, such as that of a room, by fast Fourier transforms.</summary>
public sealed class Convolver
{
    private const int Size = 1 << 18;
    private readonly Complex[] _response = new Complex[Size];
    private readonly int _length;

    public Convolver(double[] response)
    {
        _length = response.Length;
        for (var i = 0; i < _length; i++)
            _response[i] = response[i] / Size;
        Fft.Transform(_response);
    }

    /// <summary>Returns the convolved sound, which is longer by the length of the impulse response.</summary>
    public float[] Answer(float[] sound)
    {
        var answer = new float[sound.Length + _length];
        var step = Size - _length;
        Parallel.For(0, (sound.Length + step - 1) / step, block =>
        {
            var start = block * step;
            var data = Transform(sound.AsSpan(start, Math.Min(step, sound.Length - start)));
            lock (answer)
            {
                for (var i = 0; i < Size && start + i < answer.Length; i++)
                    answer[start + i] += (float)data[i].Real;
            }
        });
        return answer;
    }

    private Complex[] Transform(ReadOnlySpan<float> block)
    {
        var data = new Complex[Size];
        for (var i = 0; i < block.Length; i++)
            data[i] = block[i];
        Fft.Transform(data);
        for (var i = 0; i < Size; i++)
            data[i] *= _response[i];
        Fft.Transform(data, inverse: true);
        return data;
    }
}
