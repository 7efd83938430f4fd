using kx.core;
using kx.core.directory;

namespace Zarvo.Tests.core;

public class PathTests
{
    [Fact]
    public void Takes_names_apart()
    {
        (string? text, string? expected)[] cases =
        [
            (StringBuilder.Add(), null),
            (StringBuilder.Add("a"), "a"),
            (StringBuilder.Add("a", null, "b"), "ab"),
            (StringOperation.GetDirectoryName("a/b/c"), "a/b"),
            (StringOperation.GetDirectoryName("a"), null),
            (StringOperation.GetFileName("a/b/"), "b"),
            (StringOperation.GetFileName(""), null),
            (StringOperation.GetName("a.b.c"), "a.b"),
            (StringOperation.GetName("abc"), null),
            (StringOperation.GetName(".profile"), null),
            (StringOperation.CreateNewName("folder/x.png", ".jpg"), "folder/x.jpg"),
            (StringOperation.Replace("abcb", ["x", "b", "a"], "-"), "a-c-"),
            (StringOperation.CreateTime(65), "01:05"),
            (StringOperation.CreateTime(7_199), "99:59"),
            (StringOperation.CreateTime(7_200), "99:00"),
            (PathUtility.ToUnixStylePath(@"a\b"), "a/b"),
        ];
        foreach (var (text, expected) in cases) Assert.Equal(expected, text);
    }

    [Theory]
    [InlineData(-120, new[] { "0", "2", "1", "-" }, 3)]
    [InlineData(0, new[] { "0" }, 0)]
    public void Takes_numbers_apart(int number, string[] expected, int expectedDigits)
    {
        Assert.Equal(expected, StringOperation.GetSeparateNumber(number, out var digits, true));
        Assert.Equal(expectedDigits, digits);
    }

    [Fact]
    public void Lists_folders_that_only_a_list_of_paths_tells()
    {
        var table = new PathTable();
        table.Init(["a/b.txt", "a/c/d.txt", "e.txt", "ab/f.txt"]);
        foreach (var (folder, expected) in new[] { ("", "a e.txt ab"), ("a", "b.txt c"), ("x", "") })
        {
            table.Open(folder);
            table.GetCurrentEntries(out var entries);
            Assert.Equal(expected, string.Join(' ', entries!));
        }
        foreach (var (name, expected) in new[] { ("dir.old/file", FileAttributes.Directory),
            ("name.", FileAttributes.Directory), ("name.txt", FileAttributes.Normal) })
        {
            table.GetFileAttribute(name, out var attribute);
            Assert.Equal(expected, attribute);
        }
    }
}
