#include <benchmark/benchmark.h>

#include <cstdio>
#include <cstdlib>
#include <vector>

#include "base/MemoryReserve.h"

// The start of every benchmark program. A benchmark names its aims with SetLabel, and its figures with
// counters whose names end in their unit.

namespace {

class ListReporter : public benchmark::BenchmarkReporter {
public:
    bool ReportContext(const Context&) override { return true; }

    void ReportRuns(const std::vector<Run>& runs) override {
        for (const Run& run : runs) {
            std::printf("%s %s\n", run.run_name.function_name.c_str(), run.run_name.args.c_str());
            if (!run.report_label.empty()) std::printf("    aim: %s\n", run.report_label.c_str());
            // The length of a scenario that is played once says nothing.
            if (run.iterations > 1 || run.counters.empty())
                Print(std::string("time, ") + benchmark::GetTimeUnitString(run.time_unit),
                      run.GetAdjustedRealTime());
            for (const auto& [name, counter] : run.counters)
                Print(name, counter);
        }
    }

private:
    static void Print(const std::string& name, double value) {
        const bool isWhole = value >= 100 || value == int(value);
        std::printf("    %-40s %12.*f\n", name.c_str(), isWhole ? 0 : 2, value);
    }
};

}  // namespace

int main(int argc, char** argv) {
    MemoryReserve::KeepFreed();  // as for players
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    setenv("ALSOFT_DRIVERS", "null", 0);
    benchmark::Initialize(&argc, argv);
    ListReporter reporter;
    benchmark::RunSpecifiedBenchmarks(&reporter);
}
