/*
 * Turns a stage index and a step within the stage into one place in the whole form, and draws from
 * that place. The stage and the Back key both move it through changeStep; the tracker, the owner's
 * callback and the event follow its global part. The stage index belongs to the owner, so leaving
 * a stage is up to the owner too.
 */
import {Fragment, useState} from 'react';
import {createStyles} from '@/components/kit/styling';
import {useZelvoBackCapture} from '@/components/screen/useZelvoBackCapture';
import {ProgressTracker} from '@/components/wizard/ProgressTracker';
import {useChangeEffect, useFunction, useLazyEffect} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import {sendGTMEvent} from '@/mw/reporting/tagManager';
import type {FormConfig, FormStage} from './FormConfig';
import {FormHeadline} from './FormHeadline';

const styles = createStyles({tracker: {marginBottom: dimensions.margins.small}});

const countSteps = (stages: readonly FormStage[]) => stages.reduce((sum, {steps}) => sum + steps, 0);

interface Props {
  formConfig: FormConfig;
  stageIndex: number;
  title?: string | undefined;
  titleUnderline?: boolean | undefined;
  /** Back on the first step of a stage; answers whether it has taken the key. */
  onBackButtonPressed: () => boolean;
  onStepIndexChanged?: (() => void) | undefined;
}

/** Runs the steps of one stage after another under one headline and one progress tracker. */
export function Form({
  formConfig,
  stageIndex,
  title,
  titleUnderline,
  onBackButtonPressed,
  onStepIndexChanged,
}: Props) {
  const {stages, gtmEventNames} = formConfig;
  const stage = stages[stageIndex];
  // Holds the step within the stage and adds the steps of the stages before. With two stages of 3,
  // step 9 of the first gives local 2 and global 2, step 1 of the second gives global 4. A missing
  // stage counts as one step.
  const placeAt = (step: number) => {
    const local = Math.max(0, Math.min(step, (stage?.steps ?? 1) - 1));
    return {stageIndex, local, global: countSteps(stages.slice(0, stageIndex)) + local};
  };
  // A stage that chooses its own first step stands at 0 until it calls changeStep.
  const [place, setPlace] = useState(() => ({
    ...placeAt(0),
    ...(stage?.customInitialization && {global: 0}),
  }));
  const [isBackBlocked, setBackBlocked] = useState(false);

  // While drawing, so that no stage ever sees the step of another.
  const isNewStage = place.stageIndex !== stageIndex;
  // React draws again at once, and the new place ends the loop as it carries the new index. A
  // stage with its own first step keeps the old global place meanwhile, so a step that is not
  // chosen is not reported.
  if (isNewStage) {
    setBackBlocked(false);
    setPlace({...placeAt(0), ...(stage?.customInitialization && {global: place.global})});
  }

  const changeStep = useFunction((step: number) => setPlace(placeAt(step)));
  useChangeEffect(() => onStepIndexChanged?.(), [place.global]);
  // Steps without a name send nothing.
  useLazyEffect(() => {
    const name = gtmEventNames[place.global];
    if (name && !(place.global === 0 && mw.bo.isLoggedIntoAnIncompleteAccount())) sendGTMEvent(name);
  }, [place.global]);

  // True means the key is taken. The block is asked first, so it also holds on the first step,
  // where the owner would decide.
  const handleBack = useFunction(() => {
    if (isBackBlocked) return true;
    if (place.local === 0) return onBackButtonPressed();
    changeStep(place.local - 1);
    return true;
  });
  useZelvoBackCapture(handleBack);

  const total = countSteps(stages);
  const isLastStage = stageIndex === stages.length - 1;
  // The key on the Fragment gives each stage fresh state, even when two of them draw the same
  // component.
  return (
    <>
      {title ? <FormHeadline title={title} titleUnderline={titleUnderline} /> : null}
      {total > 1 && (
        <ProgressTracker currentStep={place.global} numberOfSteps={total} containerStyle={styles.tracker} />
      )}
      <Fragment key={stageIndex}>
        {!isNewStage && stage?.component({stepIndex: place.local, changeStep, isLastStage, setBackBlocked})}
      </Fragment>
    </>
  );
}
