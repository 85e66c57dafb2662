import {Environment, KnownVarsValues} from '@/foundation/environment';

export interface BuildInfo {
  /** Release tag. */
  buildTag: string;
  /** Commit. */
  buildSha: string;
  buildDate: string;
  ciJobId: string;
  ciPipelineId: string;
  /** Made by the build system, not at a desk. */
  ci: boolean;
  readable: string;
}

/** A variable that is not set reads as an empty text. */
export const readBuildInfo = (read: (variable: string) => string): BuildInfo => {
  const buildTag = read(KnownVarsValues.buildTag);
  const buildSha = read(KnownVarsValues.buildSHA);
  const buildDate = read(KnownVarsValues.buildDate);
  const ciJobId = read(KnownVarsValues.jobId);
  const ciPipelineId = read(KnownVarsValues.pipelineId);
  const ciText = `${ciJobId && `Job: ${ciJobId}`} ${ciPipelineId && `Pipeline: ${ciPipelineId}`}`.trim();
  const readable = [buildTag || buildSha, buildDate, ciText].join('\n').trim().replace(/ {2,}/g, ' ');
  return {buildTag, buildSha, buildDate, ciJobId, ciPipelineId, ci: ciText !== '', readable};
};

/** The viewer reads it in the settings, where no link may put its own words. */
const ofBuild = new Environment(undefined, {});
export const buildInfo = readBuildInfo(variable => ofBuild.getString(variable));
