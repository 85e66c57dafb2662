import {GTMEvent} from '@/mw/reporting/tagManager';
import {getSubSteps, isRegistrationConfigurableStage, type RegistrationStage} from './formConfiguration';

/** The names under which the tag manager hears of the steps. */
export const getStepEventNames = (stages: readonly RegistrationStage[], prefix: string): string[] =>
  stages
    .flatMap(stage =>
      isRegistrationConfigurableStage(stage)
        ? getSubSteps(stage.configuration).map(({id}, index) => id || `screen${index + 1}`)
        : [GTMEvent.SelectPackage],
    )
    .map(name => prefix + name);
