using System.Reflection;
using Xunit.Abstractions;
using Xunit.Sdk;

[assembly: TestFramework("Tests.Shares", "Tests")]

namespace Tests;

/// <summary>Each of its cases takes seconds, and may run in a process of its own.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LongAttribute : Attribute;

/// <summary>Scenes are class-wide, so a process runs one test at a time; several share the work. Each takes what nobody has begun yet, and leaves a file named for it in the folder that the variable "SHARES" names: long cases first, one by one, then class by class.</summary>
public sealed class Shares(IMessageSink messages) : XunitTestFramework(messages)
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
        readonly string taken = Environment.GetEnvironmentVariable("SHARES");

        protected override async Task<RunSummary> RunTestCollectionsAsync(IMessageBus bus, CancellationTokenSource cancel)
        {
            var summary = new RunSummary();
            foreach (var piece in TestCases.GroupBy(NameOf).OrderBy(piece => IsLong(piece.First()) ? 0 : 1))
                if (!cancel.IsCancellationRequested && Take(piece.Key))
                    summary.Aggregate(await RunTestCollectionAsync(bus, piece.First().TestMethod.TestClass.TestCollection, piece, cancel));
            return summary;
        }

        static bool IsLong(IXunitTestCase test) => test.TestMethod.TestClass.Class.GetCustomAttributes(typeof(LongAttribute)).Any();

        static string NameOf(IXunitTestCase test) => IsLong(test) ? test.UniqueID : test.TestMethod.TestClass.Class.Name;

        bool Take(string piece)
        {
            if (taken == null) return true;
            try
            {
                using (File.Open(Path.Combine(taken, piece), FileMode.CreateNew)) return true;
            }
            catch (IOException) when (File.Exists(Path.Combine(taken, piece)))
            {
                return false;
            }
        }
    }
}
