import type {TestProject} from 'vitest/node';
import {startOperator} from '@/operator/startOperator';

declare module 'vitest' {
  interface ProvidedContext {
    /** Address of the local operator; `/run/NAME` behind it is a test's own. */
    operatorUrl: string;
  }
}

/** One operator for all browser tests: `inject('operatorUrl')`. */
export default async ({provide}: TestProject) => {
  const operator = await startOperator({port: 0});
  provide('operatorUrl', operator.url);
  return () => operator.close();
};
