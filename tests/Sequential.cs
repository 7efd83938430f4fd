// Only one app can run in a process, so tests run one after the other.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
[assembly: Zarvo.Tests.FailsOnSwallowedException]
