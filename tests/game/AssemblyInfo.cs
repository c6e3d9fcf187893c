// The engine has one world at a time, on one thread; so has the log.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
