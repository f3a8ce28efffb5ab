#pragma once

#include "platform/db/pipeline.h"

/// Enters pipelines in the catalogue: static const PipelineEntry entry("p_vemu2k_mdm", [] { ... }). The
/// function runs at each use.
class PipelineEntry {
public:
    PipelineEntry(const QString& name, std::function<Pipeline()> make);
};

/// Runs pipelines by their names, in any letter case. The dialog of the data exchange, if it is open, shows
/// the counts.
class uo_pipe : public PipelineRunner {
public:
    uo_pipe();

    QString DataObject; ///< the name of the next pipeline to run
    /// Runs the pipeline; 1, or a negative code that pipelineError() explains.
    int Start(Transaction& source, Transaction& destination, const Values& arguments);
};
/// What a result of Start() means, for a box that names the pipeline.
QString pipelineError(int code, const QString& pipeline);
