import type {ReactNode} from 'react';

export interface FormStageProps {
  /** Within the stage, from 0. */
  stepIndex: number;
  changeStep: (stepIndex: number) => void;
  isLastStage: boolean;
  /** While it is set, the Back key does nothing. */
  setBackBlocked: (blocked: boolean) => void;
}

export interface FormStage {
  steps: number;
  /** Called, not mounted: what it draws keeps its state when the list of stages is built anew. No hooks here. */
  component: (props: FormStageProps) => ReactNode;
  /** The stage chooses its own first step. */
  customInitialization?: boolean | undefined;
}

export interface FormConfig {
  stages: readonly FormStage[];
  /** By the step's place in the whole form; later steps may have none. */
  gtmEventNames: readonly string[];
}
