using System.Reflection;
using Xunit.Abstractions;
using Xunit.Sdk;

[assembly: TestFramework("Tests.Shares", "Tests")]

namespace Tests;

/// <summary>
/// Several processes share the tests of a whole run. A process that starts in a folder "3-of-8" knows the third part only;
/// any other knows all. When its tests are over, their folders go.
/// </summary>
public sealed class Shares(IMessageSink messages) : XunitTestFramework(messages)
{
    protected override ITestFrameworkDiscoverer CreateDiscoverer(IAssemblyInfo assembly) =>
        new Discoverer(assembly, SourceInformationProvider, DiagnosticMessageSink);

    protected override ITestFrameworkExecutor CreateExecutor(AssemblyName assembly) =>
        new Executor(assembly, SourceInformationProvider, DiagnosticMessageSink);

    private sealed class Discoverer(IAssemblyInfo assembly, ISourceInformationProvider source, IMessageSink messages)
        : XunitTestFrameworkDiscoverer(assembly, source, messages)
    {
        private readonly (uint Share, uint Of) part = Part();

        private static (uint, uint) Part()
        {
            var folder = Path.GetFileName(Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory)).Split("-of-");
            return folder.Length == 2 && uint.TryParse(folder[0], out uint share)
                && uint.TryParse(folder[1], out uint of) ? (share, of) : (1, 1);
        }

        protected override bool FindTestsForMethod(ITestMethod method, bool includeSourceInformation, IMessageBus messages,
            ITestFrameworkDiscoveryOptions options) =>
            !IsMine(method) || base.FindTestsForMethod(method, includeSourceInformation, messages, options);

        /// <summary>Tests of one collection must not run beside each other, so they stay together.</summary>
        private bool IsMine(ITestMethod method)
        {
            var type = method.TestClass.Class;
            string name = type.GetCustomAttributes(typeof(CollectionAttribute)).FirstOrDefault()?.GetConstructorArguments()
                .First() as string
                ?? type.Name + "." + method.Method.Name;
            return name.Aggregate(0u, static (sum, c) => unchecked(sum * 31 + c)) % part.Of == part.Share - 1;
        }
    }

    private sealed class Executor(AssemblyName assembly, ISourceInformationProvider source, IMessageSink messages)
        : XunitTestFrameworkExecutor(assembly, source, messages)
    {
        protected override async void RunTestCases(IEnumerable<IXunitTestCase> cases, IMessageSink sink,
            ITestFrameworkExecutionOptions options)
        {
            using var runner = new Runner(TestAssembly, cases, DiagnosticMessageSink, sink, options);
            await runner.RunAsync();
        }
    }

    private sealed class Runner(ITestAssembly assembly, IEnumerable<IXunitTestCase> cases, IMessageSink messages, IMessageSink sink,
        ITestFrameworkExecutionOptions options) : XunitTestAssemblyRunner(assembly, cases, messages, sink, options)
    {
        // Once the end is told, the process is ended from outside.
        protected override Task BeforeTestAssemblyFinishedAsync()
        {
            Fresh.RemoveFolders();
            return base.BeforeTestAssemblyFinishedAsync();
        }
    }
}
