/*
 * Checks weighted picking of sounds: weights become items named by their index, and the paths
 * picked over the whole draw range must spell the expected string.
 */
using GameLogic;
using Xunit;

namespace Gravenmoor.Logic.Tests;

public class AudioDataTests
{
    [Theory]
    [InlineData(new[] { 0, 0 }, "")]
    [InlineData(new[] { 1, 1 }, "01")]
    [InlineData(new[] { 2, 0, 3 }, "00222")]
    public void EveryDrawGivesTheItemOfItsWeight(int[] weights, string expected)
    {
        var data = new AudioRandomData { data = new AudioRandomDataItem[weights.Length] };
        for (var i = 0; i < weights.Length; i++)
        {
            data.data[i] = new AudioRandomDataItem { path = i.ToString(), probability = weights[i] };
        }

        var collection = new DataCollection<AudioData>();
        collection.objects.Add(1, data);
        AudioDatabase.Init(collection);
        var got = "";
        // The upper bound is inclusive, so weights 2, 0, 3 give draws 0 to 4 and the zero-weight
        // item gets none.
        for (var draw = 0; draw <= data.RandomDataMaxRange; draw++)
        {
            got += data.Pick(draw).path;
        }

        Assert.Equal(expected, got);
        Assert.Equal(expected.Length == 0, data.GetPlayData().path == null);
    }
}
