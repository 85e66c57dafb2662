import {BaseSequencer, type TestSpecification} from 'vitest/node';

/** Journeys that wait more than they do, so that nobody sees it by their size. */
const long = /journeys\/(stranger|refusals|oldTelevision|signOnOutage|start)\.test\.ts$/;

/** Otherwise the last browser still plays when the others have long nothing left to do. */
export class LongestFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]): Promise<TestSpecification[]> {
    const rank = ({project, moduleId}: TestSpecification) =>
      project.name !== 'journeys' ? 0 : long.test(moduleId) ? 1 : 2;
    return (await super.sort(files)).toSorted((a, b) => rank(a) - rank(b));
  }
}
