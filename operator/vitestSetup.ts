import type {TestProject} from 'vitest/node';
import {startOperator} from './startOperator.ts';

declare module 'vitest' {
  interface ProvidedContext {
    /** Address of an operator for tests that run in the browser; each takes a run of its own: `${url}/run/NAME`. */
    operatorUrl: string;
  }
}

/** As `globalSetup` of a test project: starts an operator on a free port and stops it at the end. */
export default async function setup(project: TestProject) {
  const operator = await startOperator({port: 0});
  project.provide('operatorUrl', operator.url);
  return operator.close;
}
