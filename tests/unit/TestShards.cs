using System.Reflection;
using Xunit.Abstractions;
using Xunit.Sdk;

[assembly: TestFramework("Tests.TestShards", "Tests")]

namespace Tests;

/// <summary>The test cases of this class take seconds each, and are divided between the processes one by one.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LongRunningAttribute : Attribute;

/// <summary>
/// Divides the tests between several processes, because scenes are static and each process can only run one test at a time.
/// "SHARE" names a part of the classes without long-running cases, such as "0/8": always the same ones in the same order, so that results can be repeated.
/// "SHARES" names a folder: a free process takes the next long-running case, and leaves a file there that is named after it. Without either, one process runs all tests.
/// </summary>
public sealed class TestShards(IMessageSink messages) : XunitTestFramework(messages)
{
    protected override ITestFrameworkExecutor CreateExecutor(AssemblyName assembly) => new Executor(assembly, SourceInformationProvider, DiagnosticMessageSink);

    sealed class Executor(AssemblyName assembly, ISourceInformationProvider source, IMessageSink messages) : XunitTestFrameworkExecutor(assembly, source, messages)
    {
        protected override async void RunTestCases(IEnumerable<IXunitTestCase> cases, IMessageSink results, ITestFrameworkExecutionOptions options)
        {
            using var runner = new Runner(TestAssembly, cases, DiagnosticMessageSink, results, options);
            await runner.RunAsync();
        }
    }

    sealed class Runner(ITestAssembly assembly, IEnumerable<IXunitTestCase> cases, IMessageSink messages, IMessageSink results, ITestFrameworkExecutionOptions options)
        : XunitTestAssemblyRunner(assembly, cases, messages, results, options)
    {
        readonly string claimFolder = Environment.GetEnvironmentVariable("SHARES");
        readonly int[] shard = Environment.GetEnvironmentVariable("SHARE")?.Split('/').Select(int.Parse).ToArray();

        protected override async Task<RunSummary> RunTestCollectionsAsync(IMessageBus bus, CancellationTokenSource cancel)
        {
            var summary = new RunSummary();
            foreach (var testGroup in GetOwnTests())
                if (!cancel.IsCancellationRequested)
                    summary.Aggregate(await RunTestCollectionAsync(bus, testGroup.First().TestMethod.TestClass.TestCollection, testGroup, cancel));
            return summary;
        }

        IEnumerable<IGrouping<string, IXunitTestCase>> GetOwnTests()
        {
            var cases = TestCases.Where(IsLong).GroupBy(test => test.UniqueID);
            var classes = TestCases.Where(test => !IsLong(test)).GroupBy(test => test.TestMethod.TestClass.Class.Name).OrderBy(testGroup => testGroup.Key, StringComparer.Ordinal);
            if (shard != null) return classes.Where((_, i) => i % shard[1] == shard[0]);
            return claimFolder != null ? cases.Where(testGroup => TryClaim(testGroup.Key)) : cases.Concat(classes);
        }

        static bool IsLong(IXunitTestCase test) => test.TestMethod.TestClass.Class.GetCustomAttributes(typeof(LongRunningAttribute)).Any();

        bool TryClaim(string testId)
        {
            try
            {
                using (File.Open(Path.Combine(claimFolder, testId), FileMode.CreateNew)) return true;
            }
            catch (IOException) when (File.Exists(Path.Combine(claimFolder, testId)))
            {
                return false;
            }
        }
    }
}
